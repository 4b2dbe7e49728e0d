/** Longer than any request takes. iOS suspends hidden tabs together with the locks that they hold. */
const takeOverMs = 120_000;

/**
 * Waits for a Web Lock, and takes it from a tab that doesn't release it. Resolves to the function that
 * releases it.
 */
export function acquireLock(name: string): Promise<() => void> {
  return new Promise((resolve, reject) => {
    let isGranted = false;
    const hold = async () => {
      clearTimeout(timer);
      // The other request may be granted, too.
      if (isGranted) return;
      isGranted = true;
      await new Promise<void>((release) => resolve(release));
    };
    const takeOver = () => navigator.locks.request(name, { steal: true }, hold).catch(reject);
    const timer = setTimeout(takeOver, takeOverMs);
    navigator.locks.request(name, { mode: "exclusive" }, hold).catch(reject);
  });
}
