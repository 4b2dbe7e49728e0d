import { isNativeApp } from "./platform";

export interface InstalledVersion {
  code: number;
  name: string;
}

export async function getInstalledVersion(): Promise<InstalledVersion> {
  if (!isNativeApp()) throw new Error("Nothing is installed in a browser");
  const { App } = await import("@capacitor/app");
  const { build, version } = await App.getInfo();
  return { code: Number(build), name: version };
}

let buildCode: Promise<number | null> | undefined;

/** Cached. Null in a browser or when the call fails. */
export function getAppBuildCode(): Promise<number | null> {
  buildCode ??= getInstalledVersion().then(
    ({ code }) => code,
    () => null,
  );
  return buildCode;
}
