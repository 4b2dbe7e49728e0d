/** Waits for a Web Lock. Resolves to the function that releases it; rejects once `signal` aborts. */
export function acquireLock(
  name: string,
  signal?: AbortSignal,
  mode?: LockMode,
): Promise<() => void> {
  return new Promise((resolve, reject) => {
    const hold = () => new Promise<void>((release) => resolve(release));
    navigator.locks.request(name, { signal, mode }, hold).catch(reject);
  });
}
