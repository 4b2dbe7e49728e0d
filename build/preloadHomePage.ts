import type { HtmlTagDescriptor, Plugin } from "vite";

/** Which folder's home page a window of this width starts with, unless the entry chunk has it. */
const homePages = {
  "/desktop-v2/HomePage.tsx": "(min-width: 768px)",
};

/** Fetches the first page beside the program instead of after it. */
export function preloadHomePage(): Plugin {
  return {
    name: "preload-home-page",
    apply: "build",
    transformIndexHtml: {
      order: "post",
      handler(_html, { bundle = {} }) {
        const chunks = Object.values(bundle).filter((file) => file.type === "chunk");
        return Object.entries(homePages).flatMap(([page, media]): HtmlTagDescriptor[] => {
          const chunk = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith(page));
          if (!chunk) return [];
          const attrs = {
            rel: "modulepreload",
            crossorigin: true,
            href: `/${chunk.fileName}`,
            media,
          };
          return [{ tag: "link", attrs, injectTo: "head" }];
        });
      },
    },
  };
}
