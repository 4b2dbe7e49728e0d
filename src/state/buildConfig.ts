import { version } from "../../package.json";

const env = import.meta.env;

// Servers that the build doesn't configure default to the page's origin.
const pageOrigin = location.origin;
const publicWebOrigin = env.VITE_PUBLIC_WEB_ORIGIN || pageOrigin;

const openStreetMapCredit = '© <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a>';

/**
 * Deployment settings, fixed at build time. Each comes from the environment variable `VITE_<name>`
 * or from an untracked ".env.local". URLs have no trailing slash. An empty client id disables that
 * sign-in provider.
 */
export const buildConfig = {
  API_BASE: env.VITE_API_BASE || pageOrigin,
  IDENTITY_PROXY: env.VITE_IDENTITY_PROXY || pageOrigin,

  GOOGLE_CLIENT_ID: env.VITE_GOOGLE_CLIENT_ID ?? "",
  FACEBOOK_APP_ID: env.VITE_FACEBOOK_APP_ID ?? "",
  FACEBOOK_CLIENT_TOKEN: env.VITE_FACEBOOK_CLIENT_TOKEN ?? "",
  TWITTER_CLIENT_ID: env.VITE_TWITTER_CLIENT_ID ?? "",
  /** In the app's own scheme, ending in "oauth/twitter". */
  TWITTER_REDIRECT_URL: env.VITE_TWITTER_REDIRECT_URL ?? "",
  APPLE_CLIENT_ID: env.VITE_APPLE_CLIENT_ID ?? "",
  /** On the identity server, with the path "/api/apple/native-callback". */
  APPLE_REDIRECT_URL: env.VITE_APPLE_REDIRECT_URL ?? "",

  /** The origin of share links; the native app handles deep links to the same host. */
  PUBLIC_WEB_ORIGIN: publicWebOrigin,
  WEB_HOST: new URL(publicWebOrigin).host,
  ANDROID_APP_ID: env.VITE_ANDROID_APP_ID ?? "",
  UPDATE_SERVER: env.VITE_UPDATE_SERVER ?? "",
  /** The Android app's download page, for manual updates. */
  DOWNLOAD_PAGE: env.VITE_DOWNLOAD_PAGE ?? "",
  /** The web page with directions; it takes the query keys "api" and "destination". */
  DIRECTIONS_PAGE: env.VITE_DIRECTIONS_PAGE || "https://www.google.com/maps/dir/",
  /** Fallback map tiles: a URL template with {z}, {x} and {y}, and their attribution as HTML. */
  TILE_URL: env.VITE_TILE_URL || `${pageOrigin}/tiles/{z}/{x}/{y}.png`,
  TILE_ATTRIBUTION:
    env.VITE_TILE_ATTRIBUTION ||
    // The local server draws a map of its own while it can't reach real tiles.
    openStreetMapCredit + (env.VITE_TILE_URL ? " contributors" : ", offline smyšlená mapa"),
  /** The host name on which the app offers its demo account. */
  TEST_HOST: env.VITE_TEST_HOST ?? "",

  OPERATOR_DASHBOARD: env.VITE_OPERATOR_DASHBOARD ?? "",
  SUPPORT_EMAIL: env.VITE_SUPPORT_EMAIL || "podpora@example.com",
  /** The operator named in the legal texts; one variable per field: `VITE_OPERATOR_NAME`, `…_ADDRESS_CS`. */
  OPERATOR: {
    name: env.VITE_OPERATOR_NAME || "Vzorový provozovatel s.r.o.",
    ico: env.VITE_OPERATOR_ICO || "00000000",
    email: env.VITE_OPERATOR_EMAIL || "provozovatel@example.com",
    address: {
      cs: env.VITE_OPERATOR_ADDRESS_CS || "Vzorová 1, 110 00 Praha 1",
      en: env.VITE_OPERATOR_ADDRESS_EN || "Vzorová 1, 110 00 Prague 1",
    },
  },

  APP_VERSION: version.replace(/\.0$/, ""),
} as const;
