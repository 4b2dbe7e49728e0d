import { escapeHtml } from "../../utils/escapeHtml";
import { pageNonce } from "../../utils/pageNonce";

export interface PrintedTable {
  title: string;
  subtitle: readonly (string | null | undefined)[];
  heads: readonly string[];
  /** Cells are name, quantity, category, then any others. */
  rows: readonly { depth: number; done?: boolean; cells: readonly string[] }[];
  /** Shown instead of the table when there are no rows. */
  empty: string;
  day: string;
}

const styles = `
  body { margin: 32px; color: #1c2a33; font: 14px/1.45 system-ui, sans-serif }
  .brand { margin: 0; font-size: 11px; font-weight: 700; letter-spacing: .12em; text-transform: uppercase }
  h1 { margin: 4px 0; font-size: 24px; line-height: 1.2 }
  .subtitle, footer, th { color: #5c6b75 }
  .subtitle { margin: 0 }
  table { width: 100%; margin-top: 20px; border-collapse: collapse }
  th { font-size: 12px; text-align: left }
  th, td { padding: 6px 10px 6px 0; border-bottom: 1px solid #d5dce0; vertical-align: top }
  td { white-space: nowrap }
  td:nth-child(1), td:nth-child(3) { white-space: normal; overflow-wrap: anywhere }
  tr { break-inside: avoid }
  .depth-1 { padding-left: 18px }
  .depth-2 { padding-left: 36px }
  .depth-3 { padding-left: 54px }
  .done { color: #5c6b75; text-decoration: line-through }
  footer { margin-top: 24px; font-size: 12px }
  @media print { body { margin: 0 } }
`;

/** A standalone HTML document with one table, for printing. */
export function printedPage({ title, subtitle, heads, rows, empty, day }: PrintedTable): string {
  const facts = subtitle.filter(Boolean).join(" · ");
  return `<!doctype html>
<html lang="cs">
<head><meta charset="utf-8"><title>${escapeHtml(title)}</title><style nonce="${pageNonce()}">${styles}</style></head>
<body>
<p class="brand">Zelvio</p>
<h1>${escapeHtml(title)}</h1>
${facts && `<p class="subtitle">${escapeHtml(facts)}</p>`}
${rows.length ? tableMarkup(heads, rows) : `<p>${escapeHtml(empty)}</p>`}
<footer>Export ${day}</footer>
</body>
</html>`;
}

function tableMarkup(heads: PrintedTable["heads"], rows: PrintedTable["rows"]): string {
  const head = heads.map((text) => `<th>${escapeHtml(text)}</th>`).join("");
  const body = rows.map(({ depth, done, cells: [name = "", ...others] }) => {
    const classes = `depth-${Math.min(depth, 3)}${done ? " done" : ""}`;
    const otherCells = others.map((text) => `<td>${escapeHtml(text)}</td>`).join("");
    return `<tr><td class="${classes}">${escapeHtml(name)}</td>${otherCells}</tr>`;
  });
  return `<table><thead><tr>${head}</tr></thead><tbody>${body.join("\n")}</tbody></table>`;
}
