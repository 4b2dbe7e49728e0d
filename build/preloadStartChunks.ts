import type { HtmlTagDescriptor, Plugin, Rolldown } from "vite";

/** Lazy modules that the first page waits for, and the media query under which it does. */
const startModules: Record<string, string> = {
  "/desktop-v2/HomePage.tsx": "(min-width: 768px)",
};

/** Fetches those modules and their imports in parallel with the entry chunk, not after it. */
export function preloadStartChunks(): Plugin {
  return {
    name: "preload-start-chunks",
    apply: "build",
    transformIndexHtml: {
      order: "post",
      handler(_html, { bundle = {}, chunk: entry }) {
        const chunks = Object.values(bundle).filter((file) => file.type === "chunk");
        const seen = new Set([entry?.fileName, ...(entry?.imports ?? [])]);
        const tags: HtmlTagDescriptor[] = [];

        function preload(chunk: Rolldown.OutputChunk | undefined, media: string): void {
          if (!chunk || seen.has(chunk.fileName)) return;
          seen.add(chunk.fileName);
          const href = `/${chunk.fileName}`;
          const attrs = { rel: "modulepreload", crossorigin: true, href, media };
          tags.push({ tag: "link", attrs, injectTo: "head" });
          for (const file of chunk.imports) {
            preload(
              chunks.find(({ fileName }) => fileName === file),
              media,
            );
          }
        }

        for (const [module, media] of Object.entries(startModules)) {
          preload(
            chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module))),
            media,
          );
        }
        return tags;
      },
    },
  };
}
