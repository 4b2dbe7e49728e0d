import { createHash } from "node:crypto";
import { icons } from "@iconify-json/fluent-emoji-flat";
import type { Plugin } from "vite";
import { iconRegistryNames, productPictureNames } from "../src/catalogue/pictureNames.ts";

/** Substitutes for icons that the set lacks. */
const standIns: Record<string, string> = {
  cake: "shortcake",
  "roasted-coffee-bean": "hot-beverage",
  pills: "pill",
  "bed-linen": "bed",
  "washing-machine": "t-shirt",
};

/** Colours that would vanish on the dark theme, and the set's own lighter tone in their place. */
const tooDark: Record<string, string> = { "paw-prints": "#321b41", "electric-plug": "#533566" };
const lighter = "#8d65c5";

/** Emits one SVG file for each catalogue image, so that a page loads only those it shows. */
export function pictures(): Plugin {
  const files = new Map(
    [...iconRegistryNames, ...productPictureNames].map((name) => [`${name}.svg`, svg(name)]),
  );
  const hash = createHash("sha256")
    .update([...files.values()].join())
    .digest("hex")
    .slice(0, 8);
  const folder = `assets/pictures-${hash}`;
  return {
    name: "pictures",
    config: () => ({ define: { "import.meta.env.PICTURES": JSON.stringify(`/${folder}`) } }),
    generateBundle() {
      for (const [file, source] of files) {
        this.emitFile({ type: "asset", fileName: `${folder}/${file}`, source });
      }
    },
    configureServer({ middlewares }) {
      middlewares.use(`/${folder}`, (request, response, next) => {
        const source = files.get(request.url?.slice(1) ?? "");
        if (source) response.setHeader("Content-Type", "image/svg+xml").end(source);
        else next();
      });
    },
  };
}

function svg(name: string): string {
  const icon = icons.icons[standIns[name] ?? name];
  if (!icon) throw new Error(`The icon set has no picture "${name}"`);
  const { width = 32, height = 32 } = icons;
  const body = icon.body.replaceAll(tooDark[name] ?? lighter, lighter);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`;
}
