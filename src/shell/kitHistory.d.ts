/** The kit's own account of the browser's history, which it ships without types. */
declare module "framework7/shared/history.js" {
  import type Framework7 from "framework7";

  const KitHistory: {
    readonly allowChange: boolean;
    handle(this: Framework7, step: PopStateEvent): void;
  };
  export default KitHistory;
}
