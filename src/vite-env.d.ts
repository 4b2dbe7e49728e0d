interface ViteTypeOptions {
  strictImportMetaEnv: unknown;
}

/** The settings of a build; `src/state/buildConfig.ts` says what they are. */
interface ImportMetaEnv {
  /** The folder of the pictures of goods; the build puts it in. */
  readonly PICTURES: string;
  readonly VITE_API_BASE?: string;
  readonly VITE_IDENTITY_PROXY?: string;
  readonly VITE_GOOGLE_CLIENT_ID?: string;
  readonly VITE_FACEBOOK_APP_ID?: string;
  readonly VITE_FACEBOOK_CLIENT_TOKEN?: string;
  readonly VITE_TWITTER_CLIENT_ID?: string;
  readonly VITE_TWITTER_REDIRECT_URL?: string;
  readonly VITE_APPLE_CLIENT_ID?: string;
  readonly VITE_APPLE_REDIRECT_URL?: string;
  readonly VITE_PUBLIC_WEB_ORIGIN?: string;
  readonly VITE_ANDROID_APP_ID?: string;
  readonly VITE_UPDATE_SERVER?: string;
  readonly VITE_DOWNLOAD_PAGE?: string;
  readonly VITE_DIRECTIONS_PAGE?: string;
  readonly VITE_TILE_URL?: string;
  readonly VITE_TILE_ATTRIBUTION?: string;
  readonly VITE_TEST_HOST?: string;
  readonly VITE_OPERATOR_DASHBOARD?: string;
  readonly VITE_SUPPORT_EMAIL?: string;
  readonly VITE_OPERATOR_NAME?: string;
  readonly VITE_OPERATOR_ICO?: string;
  readonly VITE_OPERATOR_EMAIL?: string;
  readonly VITE_OPERATOR_ADDRESS_CS?: string;
  readonly VITE_OPERATOR_ADDRESS_EN?: string;
}
