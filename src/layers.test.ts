import { readdirSync, readFileSync } from "node:fs";
import { join, posix } from "node:path";
import { expect, it } from "vitest";

/** From the top. Each folder imports only from those after it; see docs/architecture.md. */
const layers = [
  "shell/frame",
  "pages",
  "tour",
  "settings",
  "reminders",
  "explorer",
  "community",
  "shops",
  "voice",
  "search",
  "legal",
  "calendar",
  "cycle",
  "map",
  "recipes",
  "sharing",
  "lists",
  "briefs",
  "insights",
  "photos",
  "notifications",
  "catalogue",
  "sync",
  "auth",
  "shell",
  "state",
  "native",
  "utils",
];

const source = import.meta.dirname;
const importedPath = /(?:\bfrom|\bimport)\s*\(?\s*"(\.[^"]+)"/g;

const layerOf = (file: string) =>
  file.startsWith("shell/frame/") ? "shell/frame" : posix.dirname(file).split("/")[0]!;

it("imports only from lower folders", () => {
  const files = readdirSync(source, { recursive: true, encoding: "utf8" }).filter(
    (file) => file.includes("/") && /(?<!\.test)\.tsx?$/.test(file),
  );
  const upward = files.flatMap((file) => {
    const layer = layers.indexOf(layerOf(file));
    if (layer < 0) return [`${file}: its folder is missing in the list of layers`];
    return [...readFileSync(join(source, file), "utf8").matchAll(importedPath)]
      .map(([, path]) => posix.join(posix.dirname(file), path!))
      .filter((path) => !path.startsWith("..") && layers.indexOf(layerOf(path)) < layer)
      .map((path) => `${file} imports ${path}`);
  });
  expect(files.length).toBeGreaterThan(0);
  expect(upward).toEqual([]);
});
