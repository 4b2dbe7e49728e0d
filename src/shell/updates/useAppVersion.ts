import { useEffect, useState } from "react";
import { getInstalledVersion } from "../../native/installedVersion";
import { buildConfig } from "../../state/buildConfig";

/** The version to display: in the native app the installed APK's, else the build's. */
export function useAppVersion(): string {
  const [name, setName] = useState<string>(buildConfig.APP_VERSION);
  useEffect(() => {
    getInstalledVersion().then(
      (installed) => installed.name && setName(installed.name),
      () => {},
    );
  }, []);
  return name;
}
