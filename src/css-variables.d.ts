import "react";

declare module "react" {
  /** Style attributes may set custom properties. */
  interface CSSProperties {
    [variable: `--${string}`]: string | number | undefined;
  }
}
