/** Longer than any request takes. iOS suspends hidden tabs together with the locks that they hold. */
const takeOverMs = 120_000;

/**
 * Waits for a Web Lock, and takes it from a tab that doesn't release it, unless a `mode` is given.
 * Resolves to the function that releases it; rejects once `signal` aborts.
 */
export function acquireLock(
  name: string,
  signal?: AbortSignal,
  mode?: LockMode,
): Promise<() => void> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGranted = false;
    const hold = async () => {
      clearTimeout(timer);
      // The other request may be granted, too.
      if (isGranted) return;
      isGranted = true;
      await new Promise<void>((release) => resolve(release));
    };
    const fail = (error: unknown) => {
      clearTimeout(timer);
      reject(error);
    };
    const takeOver = () => navigator.locks.request(name, { steal: true }, hold).catch(fail);
    if (!mode) timer = setTimeout(takeOver, takeOverMs);
    navigator.locks.request(name, { signal, mode }, hold).catch(fail);
  });
}
