/** A call timed out; the message names it. */
export class DeadlineError extends Error {
  override name = "DeadlineError";
}

/** Settles like the promise, or rejects on timeout. The call itself is not cancelled. */
export function withDeadline<T>(promise: Promise<T>, ms: number, label: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new DeadlineError(label)), ms);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Rejects only after `ms` without a heartbeat, which the call sends through `isAlive`. */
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
