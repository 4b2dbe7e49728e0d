let installed = false;

/**
 * Page translators and browser extensions move text nodes. React then tries to remove a node from
 * the wrong parent, and the exception would unmount the whole app.
 */
export function domGuard(): void {
  if (installed || typeof Node !== "function") return;
  installed = true;
  const { removeChild, insertBefore } = Node.prototype;

  Node.prototype.removeChild = function <T extends Node>(this: Node, child: T): T {
    if (child.parentNode === this) {
      removeChild.call(this, child);
    } else {
      warn("removeChild", child, this);
      child.parentNode?.removeChild(child);
    }
    return child;
  };

  Node.prototype.insertBefore = function <T extends Node>(
    this: Node,
    node: T,
    reference: Node | null,
  ): T {
    const misplaced = reference && reference.parentNode !== this;
    if (misplaced) warn("insertBefore", reference, this);
    insertBefore.call(this, node, misplaced ? null : reference);
    return node;
  };
}

function warn(operation: string, node: Node, parent: Node): void {
  console.warn(`domGuard: ${operation} — uzel není dítě rodiče`, {
    url: location.href,
    node,
    parent,
  });
}
