// Leaflet takes every string as HTML, and names come from other people.

export function textElement(text: string, className = ""): HTMLElement {
  return Object.assign(document.createElement("span"), { textContent: text, className });
}

export function safeColor(color: string | null | undefined, fallback: string): string {
  return color && /^#[0-9a-f]{6}$/i.test(color) ? color : fallback;
}

function cleanNodes(node: Node): (Node | string)[] {
  if (node.nodeType === Node.TEXT_NODE) return [node.textContent ?? ""];
  if (node.nodeName === "SCRIPT" || node.nodeName === "STYLE") return [];
  const href = node.nodeName === "A" ? (node as Element).getAttribute("href") : null;
  if (!href?.startsWith("https://")) return [...node.childNodes].flatMap(cleanNodes);
  const link = { href, textContent: node.textContent, target: "_blank", rel: "noopener" };
  return [Object.assign(document.createElement("a"), link)];
}

/** Keeps the text and its https links. */
export function safeAttribution(html: string): string {
  const clean = document.createElement("span");
  clean.append(...cleanNodes(new DOMParser().parseFromString(html, "text/html").body));
  return clean.innerHTML;
}
