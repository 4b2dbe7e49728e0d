import { isRecord } from "../utils/isRecord";

export interface PositionFix {
  coords: { latitude: number; longitude: number; accuracy: number | null };
}

type Reason = "permission" | "off" | "nofix" | null;

/** Shaped like `GeolocationPositionError`, plus a `reason`. */
class LocationFailure extends Error {
  readonly PERMISSION_DENIED = 1;
  readonly POSITION_UNAVAILABLE = 2;
  readonly TIMEOUT = 3;
  code: 1 | 2 | 3 = 2;
  reason: Reason = null;
}

export function positionError(code: 1 | 2 | 3, message: string, reason: Reason = null) {
  return Object.assign(new LocationFailure(message), { code, reason });
}

export const unavailable = () => positionError(2, "Position unavailable");

export function isPermissionDenied(failure: unknown): boolean {
  return isRecord(failure) && (failure.code === 1 || failure.reason === "permission");
}

export const webGeolocation = (): Geolocation | null => navigator.geolocation ?? null;

/** The permission state, read without prompting; null if unknown. */
export async function geolocationPermission(): Promise<PermissionState | null> {
  try {
    return (await navigator.permissions.query({ name: "geolocation" })).state;
  } catch {
    return null;
  }
}

interface Attempt {
  found(fix: PositionFix): void;
  fail(error: unknown): void;
  failAfter(ms: number, error: unknown): void;
  /** Only a refusal ends the attempt: after any other error the watch may still deliver. */
  watch(options: PositionOptions): void;
}

/** Settles once, with the first usable fix, and then releases its timers and its watch. */
function firstFix(
  service: Geolocation | null,
  timeoutMs: number,
  start: (service: Geolocation, attempt: Attempt) => void,
): Promise<PositionFix> {
  if (!service?.getCurrentPosition) {
    return Promise.reject(positionError(2, "Geolocation is not supported"));
  }
  const cleanups: (() => void)[] = [];
  let settled = false;
  return new Promise<PositionFix>((resolve, reject) => {
    const attempt: Attempt = {
      found(fix) {
        const { latitude, longitude } = fix?.coords ?? {};
        if (Number.isFinite(latitude) && Number.isFinite(longitude)) resolve(fix);
      },
      fail: (error) => reject(error ?? unavailable()),
      failAfter(ms, error) {
        if (settled) return;
        const timer = setTimeout(attempt.fail, ms, error);
        cleanups.push(() => clearTimeout(timer));
      },
      watch(options) {
        const onError = (error: unknown) => isPermissionDenied(error) && attempt.fail(error);
        const id = service.watchPosition(attempt.found, onError, options);
        cleanups.push(() => service.clearWatch(id));
      },
    };
    attempt.failAfter(timeoutMs, positionError(3, "Position request timed out"));
    start(service, attempt);
  }).finally(() => {
    settled = true;
    for (const cleanup of cleanups) cleanup();
  });
}

/** Races a quick coarse request against a precise watch. */
export function raceCurrentPosition(
  geolocation = webGeolocation(),
  { overallMs = 12_000, coarseMaxAgeMs = 120_000, graceAfterCoarseMs = 4000 } = {},
): Promise<PositionFix> {
  return firstFix(geolocation, overallMs, (service, { found, fail, failAfter, watch }) => {
    try {
      watch({ enableHighAccuracy: true, timeout: overallMs, maximumAge: 0 });
    } catch {
      // The coarse request may work without it.
    }
    service.getCurrentPosition(
      found,
      (error) => (isPermissionDenied(error) ? fail(error) : failAfter(graceAfterCoarseMs, error)),
      { enableHighAccuracy: false, timeout: Math.min(8000, overallMs), maximumAge: coarseMaxAgeMs },
    );
  });
}

export function watchPositionOnce({ enableHighAccuracy = true, timeout = 20_000 } = {}) {
  return firstFix(webGeolocation(), timeout, (_, { watch }) =>
    watch({ enableHighAccuracy, timeout, maximumAge: 0 }),
  );
}
