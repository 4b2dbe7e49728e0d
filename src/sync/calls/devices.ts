import { api } from "../api";

/** Lets the server send push messages to this phone. */
export async function registerDeviceToken(token: string, platform: string): Promise<void> {
  await api.post("/api/devices/RegisterDeviceToken", { model: { token, platform } });
}
