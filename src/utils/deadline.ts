/** An outside call took too long; the message names the call. */
export class DeadlineError extends Error {
  override name = "DeadlineError";
}

/** Settles like the promise, or fails when the time passes first. The call itself goes on. */
export function withDeadline<T>(promise: Promise<T>, ms: number, label: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new DeadlineError(label)), ms);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
