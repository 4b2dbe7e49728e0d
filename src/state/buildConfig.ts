import { version } from "../../package.json";

const env = import.meta.env;

// What the build doesn't name stands on the server that delivers the page.
const pageOrigin = location.origin;
const publicWebOrigin = env.VITE_PUBLIC_WEB_ORIGIN || pageOrigin;

/**
 * The deployment's settings, fixed when the app is built. The build takes each from a variable of
 * its environment, or from an ".env.local" that stays out of the repository: `VITE_` and the name
 * below. Addresses end without a slash. An empty client id leaves that way of signing in out.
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

  /** Where share links lead; the phone's app answers links to the same host. */
  PUBLIC_WEB_ORIGIN: publicWebOrigin,
  WEB_HOST: new URL(publicWebOrigin).host,
  ANDROID_APP_ID: env.VITE_ANDROID_APP_ID ?? "",
  UPDATE_SERVER: env.VITE_UPDATE_SERVER ?? "",
  /** The page with the Android app, for updates by hand. */
  DOWNLOAD_PAGE: env.VITE_DOWNLOAD_PAGE ?? "",
  /** The web page with directions; it takes the query keys "api" and "destination". */
  DIRECTIONS_PAGE: env.VITE_DIRECTIONS_PAGE || "https://www.google.com/maps/dir/",
  /** The map tiles used without the map service, with {z}, {x} and {y}; and their credit, as HTML. */
  TILE_URL: env.VITE_TILE_URL || `${pageOrigin}/tiles/{z}/{x}/{y}.png`,
  TILE_ATTRIBUTION:
    env.VITE_TILE_ATTRIBUTION ||
    '© <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a> contributors',
  /** The host name on which the app offers its demo account. */
  TEST_HOST: env.VITE_TEST_HOST ?? "",

  OPERATOR_DASHBOARD: env.VITE_OPERATOR_DASHBOARD ?? "",
  SUPPORT_EMAIL: env.VITE_SUPPORT_EMAIL || "podpora@example.com",
  /** Who the legal texts name; each part is a variable: `VITE_OPERATOR_NAME`, `…_ADDRESS_CS`. */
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
