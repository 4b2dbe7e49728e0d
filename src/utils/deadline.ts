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

/** Fails only when the time passes without a sign of life, which the call gives by `isAlive`. */
export function untilStalled<T>(
  call: (isAlive: () => void) => Promise<T>,
  ms: number,
  label: string,
): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => reject(new DeadlineError(label)), ms);
    };
    wait();
    call(wait)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}
