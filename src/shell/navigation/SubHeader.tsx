import { RouterContext } from "framework7-react/shared/router-context.js";
import { useSetAtom } from "jotai";
import { useContext, useLayoutEffect } from "react";
import { type PageHeader, pageHeadersAtom } from "./pageHeaders";

/**
 * A page can be mounted twice during a transition. Its header is removed with the last instance.
 */
const pageHeaderMounts = new Map<string, number>();

/** Publishes the page's header to the top bar. Renders nothing. */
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
