/**
 * Sign-in, merge, sync and hub, in their order. A lazy chunk that mounts at once, because the splash
 * waits for the merge. It remounts with the layout, so its hooks keep their memory in their modules.
 */
export default function Account() {
  return null;
}
