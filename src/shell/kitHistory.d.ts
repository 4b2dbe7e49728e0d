/** The kit's own account of the browser's history, which it ships without types. */
declare module "framework7/shared/history.js" {
  const KitHistory: { readonly allowChange: boolean };
  export default KitHistory;
}
