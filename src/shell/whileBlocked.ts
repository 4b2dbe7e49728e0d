import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";
import "./whileBlocked.css";

/** Covers the app with a progress dialog that can't be closed, until the work has settled. */
export function whileBlocked<Result>(title: string, work: Promise<Result>): Promise<Result> {
  const dialog = f7.dialog.create({
    title: escapeHtml(title),
    content: '<div class="blocked-spinner"></div>',
    cssClass: "dialog-preloader",
    destroyOnClose: true,
  });
  let isDone = false;
  // Behind another dialog Framework7 opens it late, and ignores a close before that.
  dialog.on("opened", () => isDone && dialog.close());
  dialog.open();
  return work.finally(() => {
    isDone = true;
    if (dialog.opened) dialog.close();
  });
}
