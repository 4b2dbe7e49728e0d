import type { PlayUpdateInfo, PlayUpdateType } from "../../native/appUpdate";
import { isRecord } from "../../utils/isRecord";

export type UpdateChannel = "play" | "sideload";

/** The content of the update server's "latest.json". */
export interface ApkRelease {
  channel?: undefined;
  versionCode: number;
  versionName: string;
  minSupportedVersionCode: number;
  apkUrl: string;
  notes: string;
}

/** An update from Google Play. */
export interface PlayRelease {
  channel: "play";
  versionCode: number;
  versionName: string;
  mandatory: boolean;
  type: PlayUpdateType;
  updatePriority: number;
  downloaded: boolean;
  notes: "";
  apkUrl: null;
}

export type UpdateRelease = ApkRelease | PlayRelease;
export type ApkOffer = ApkRelease & { mandatory: boolean };
export type UpdateOffer = ApkOffer | PlayRelease;

/** The version that the user postponed, and when, in ms. */
export interface UpdatePostponement {
  versionCode: number;
  at: number;
}

const postponementMs = 24 * 60 * 60 * 1000;
const mandatoryPriority = 4;

export const versionNameOf = (code: number) => `1.${code}`;

export function parseLatestJson(manifest: unknown): ApkRelease {
  const given: unknown = typeof manifest === "string" ? JSON.parse(manifest) : manifest;
  const fields = isRecord(given) ? given : {};
  const versionCode = numberOf(fields.versionCode);
  const apkUrl = String(fields.apkUrl ?? "");
  if (!Number.isFinite(versionCode) || !apkUrl) {
    throw new Error("latest.json nemá versionCode nebo apkUrl");
  }
  return {
    versionCode,
    versionName: String(fields.versionName ?? ""),
    minSupportedVersionCode: numberOf(fields.minSupportedVersionCode) || 0,
    apkUrl,
    notes: typeof fields.notes === "string" ? fields.notes : "",
  };
}

/** Like `Number`, but a blank string is NaN rather than 0. */
function numberOf(value: unknown): number {
  if (typeof value === "string" && value.trim()) return Number(value);
  return typeof value === "number" ? value : Number.NaN;
}

export function updateOffer(
  release: ApkRelease | null,
  installedCode: number | null,
): ApkOffer | null {
  if (!release || !isKnown(installedCode) || !(installedCode < release.versionCode)) return null;
  return { ...release, mandatory: installedCode < release.minSupportedVersionCode };
}

export function playOffer(
  { available, downloaded = false, versionCode, type, updatePriority }: PlayUpdateInfo,
  installedCode: number | null,
): PlayRelease | null {
  if (!available && !downloaded) return null;
  const code = Number(versionCode);
  if (!Number.isFinite(code)) return null;
  if (!downloaded && isKnown(installedCode) && installedCode >= code) return null;
  const priority = Number.isFinite(updatePriority) ? Number(updatePriority) : 0;
  return {
    channel: "play",
    versionCode: code,
    versionName: versionNameOf(code),
    mandatory: type === "immediate" || priority >= mandatoryPriority,
    type: type ?? "flexible",
    updatePriority: priority,
    downloaded,
    notes: "",
    apkUrl: null,
  };
}

/** The offer that the stored release makes to the installed version. */
export function currentOffer(
  release: UpdateRelease | null,
  channel: UpdateChannel | null,
  installedCode: number | null,
): UpdateOffer | null {
  if (!release || !channel || !isKnown(installedCode)) return null;
  if (release.channel !== "play") {
    return channel === "sideload" ? updateOffer(release, installedCode) : null;
  }
  const isWanted = release.downloaded || release.versionCode > installedCode;
  return channel === "play" && isWanted ? release : null;
}

export function isPostponed(
  { mandatory, versionCode }: UpdateOffer,
  postponed: UpdatePostponement | null,
  now: number,
): boolean {
  return (
    !mandatory && postponed?.versionCode === versionCode && now - postponed.at < postponementMs
  );
}

const isKnown = (code: number | null): code is number => Number.isFinite(code);
