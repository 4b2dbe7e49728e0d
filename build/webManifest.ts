import type { ManifestOptions } from "vite-plugin-pwa";

/** The web app manifest. On Android it points to the Play store. */
export function webManifest(androidAppId: string): Partial<ManifestOptions> {
  return {
    name: "Zelvio — Nákupní seznam",
    short_name: "Zelvio",
    description: "Chytrý nákupní seznam s AI hlasovým asistentem a sdílením s rodinou.",
    start_url: "/",
    scope: "/",
    display: "standalone",
    orientation: "portrait",
    lang: "cs",
    background_color: "#FBF7F2",
    theme_color: "#EAF1E7",
    categories: ["lifestyle", "productivity", "shopping"],
    icons: [
      { src: "/icon-192.png", sizes: "192x192", type: "image/png" },
      { src: "/icon-512.png", sizes: "512x512", type: "image/png" },
      { src: "/icon-512-maskable.png", sizes: "512x512", type: "image/png", purpose: "maskable" },
    ],
    prefer_related_applications: androidAppId !== "",
    related_applications: androidAppId ? [playStoreApp(androidAppId)] : [],
  };
}

function playStoreApp(id: string) {
  return { platform: "play", id, url: `https://play.google.com/store/apps/details?id=${id}` };
}
