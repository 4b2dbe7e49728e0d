import { CapacitorHttp, type HttpResponseType } from "@capacitor/core";
import { isNativeApp } from "./platform";

/** A GET through the native HTTP client, which is not subject to CORS. */
export async function nativeHttpGet(
  url: string,
  ms: number,
  responseType: HttpResponseType,
): Promise<{ status: number; data: unknown }> {
  if (!isNativeApp()) throw new Error("Only the phone's app has an HTTP client of its own");
  return CapacitorHttp.get({ url, connectTimeout: ms, readTimeout: ms, responseType });
}
