/**
 * Calls `onReply` or `onFailure` once the request settles. The returned function cancels that, so an
 * effect can return it as its cleanup.
 */
export function cancellableThen<Reply>(
  request: Promise<Reply>,
  onReply: (reply: Reply) => void,
  onFailure: (error: unknown) => void = () => {},
): () => void {
  let isCancelled = false;
  request.then(
    (reply) => isCancelled || onReply(reply),
    (error) => isCancelled || onFailure(error),
  );
  return () => {
    isCancelled = true;
  };
}
