/** Where the device is now. The system asks the user for access when it has to. */
export function getLocation(): Promise<GeolocationPosition> {
  return new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 12_000 });
  });
}
