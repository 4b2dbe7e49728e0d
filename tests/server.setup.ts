import { freshBuild } from "../scripts/build";

/** Builds the app. Each test serves it itself. */
export default async function buildForTests(): Promise<void> {
  await freshBuild();
}
