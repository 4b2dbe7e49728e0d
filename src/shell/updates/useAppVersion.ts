import { useEffect, useState } from "react";
import { getInstalledVersion } from "../../native/installedVersion";
import { buildConfig } from "../../state/buildConfig";

/** The version to show: in the phone's app that of the installed app, which can be older than the page. */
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
