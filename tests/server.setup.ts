import { freshBuild } from "../scripts/build";

/** Builds the app, and the shell around the tests' own small pages. Each test serves them itself. */
export default async function buildForTests(): Promise<void> {
  await Promise.all([freshBuild(), freshBuild("rig")]);
}
