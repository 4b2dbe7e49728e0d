/** What the kit's components tell each other, shipped without types. */
declare module "framework7-react/shared/f7.js" {
  export const f7events: { off(event: string): void };
}
