/** Other tabs see a localStorage write a moment late; they must not walk the old queue. */
const handOverMs = 150;

/** Runs the task while no other tab runs one. Without Web Locks it just runs. */
export function withTabLock<Result>(task: () => Promise<Result>): Promise<Result> {
  if (!navigator.locks) return task();
  return new Promise((resolve, reject) => {
    navigator.locks
      .request("zelvio_sync_walk", async () => {
        await task().then(resolve, reject);
        await new Promise((handOver) => setTimeout(handOver, handOverMs));
      })
      .catch(reject);
  });
}
