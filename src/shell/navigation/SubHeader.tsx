import { RouterContext } from "framework7-react/shared/router-context.js";
import { useSetAtom } from "jotai";
import { useContext, useLayoutEffect } from "react";
import { type PageHeader, pageHeadersAtom } from "../../state/interfaceAtoms";

/** A page can stand twice for a moment, while it changes. Its header goes with the last one. */
const pageHeaderMounts = new Map<string, number>();

/** Draws nothing: tells the top bar what to show while this page is the current one. */
export function SubHeader(header: PageHeader) {
  const path = useContext(RouterContext).route?.path;
  const setHeaders = useSetAtom(pageHeadersAtom);

  useLayoutEffect(() => {
    if (!path) return;
    pageHeaderMounts.set(path, (pageHeaderMounts.get(path) ?? 0) + 1);
    return () => {
      const left = (pageHeaderMounts.get(path) ?? 1) - 1;
      if (left > 0) {
        pageHeaderMounts.set(path, left);
        return;
      }
      pageHeaderMounts.delete(path);
      setHeaders(({ [path]: _, ...others }) => others);
    };
  }, [path, setHeaders]);

  useLayoutEffect(() => {
    if (path) setHeaders((headers) => ({ ...headers, [path]: header }));
  });

  return null;
}
