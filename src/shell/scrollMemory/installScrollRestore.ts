import type { Router } from "framework7/types";
import { f7ready } from "framework7-react";
import { pathWithoutQuery } from "../routes/pathWithoutQuery";
import { enterPage, leavePage } from "./scrollMemory";

type PageEvent = (page: Router.Page) => void;

const enter: PageEvent = ({ el, route }) => {
  const path = pathWithoutQuery(route?.url || route?.path || "");
  if (path) enterPage(el, path);
};
const leave: PageEvent = ({ el }) => leavePage(el);

/** Saves and restores the scroll position of every page. Returns the cleanup function. */
export function installScrollRestore(): () => void {
  let remove = () => {};
  let stopped = false;
  f7ready((app) => {
    if (stopped) return;
    const listeners = [
      // Not "pageInit": the router also mounts the previous page, hidden, long before it shows.
      ["pageBeforeIn", enter],
      ["pageAfterIn", enter],
      ["pageBeforeOut", leave],
      ["pageBeforeRemove", leave],
    ] as const;
    for (const [event, listener] of listeners) app.on(event, listener);
    remove = () => {
      for (const [event, listener] of listeners) app.off(event, listener);
    };
  });
  return () => {
    stopped = true;
    remove();
  };
}
