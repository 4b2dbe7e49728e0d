import { build, type Plugin, type ResolvedConfig } from "vite";

const place = "<!-- page script -->";

/** Inlines a script into index.html, so that it runs before anything else has loaded. */
export function pageScript(entry: string): Plugin {
  let config: ResolvedConfig;
  return {
    name: "page-script",
    configResolved(resolved) {
      config = resolved;
    },
    transformIndexHtml: {
      order: "pre",
      async handler(html) {
        const code = await bundle(entry, config);
        return html.replace(place, () => `<script>${code}</script>`);
      },
    },
    handleHotUpdate({ file, server }) {
      if (file === entry) server.ws.send({ type: "full-reload" });
    },
  };
}

async function bundle(entry: string, { root, mode }: ResolvedConfig): Promise<string> {
  const result = await build({
    root,
    mode,
    configFile: false,
    publicDir: false,
    logLevel: "error",
    build: {
      write: false,
      target: "es2022",
      rolldownOptions: { input: entry, output: { format: "iife" } },
    },
  });
  const output =
    "output" in result ? result.output : Array.isArray(result) ? result[0]?.output : [];
  return output?.[0]?.code.trim() ?? "";
}
