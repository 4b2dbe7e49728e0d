import { loadEnv } from "vite";
import { SetupError } from "../local-server/setupError.ts";

/** Paths are appended to these. */
const origins = [
  "VITE_API_BASE",
  "VITE_IDENTITY_PROXY",
  "VITE_PUBLIC_WEB_ORIGIN",
  "VITE_UPDATE_SERVER",
];

/** The `VITE_` settings from the environment and the ".env" files. */
export function buildSettings(mode: string, folder: string): Record<string, string> {
  const settings = loadEnv(mode, folder);
  for (const name of origins) {
    const value = settings[name];
    if (value && !/^https?:\/\/.*[^/]$/.test(value)) {
      throw new SetupError(
        `${name} is "${value}", but must be like "https://api.example.com", without a slash at the end.`,
      );
    }
  }
  return settings;
}
