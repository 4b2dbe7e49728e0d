import { App, Page, View } from "framework7-react";
import { useState } from "react";
import { createRoot } from "react-dom/client";
import "../../src/shell/framework7";

/** The baseline for `npm run bench`: the least that a Framework7 page costs. */
function EmptyPage() {
  const [taps, setTaps] = useState(0);
  return (
    <Page>
      <button type="button" onClick={() => setTaps(taps + 1)}>
        {taps}
      </button>
    </Page>
  );
}

// No app can start without reading its data.
JSON.parse(localStorage.getItem("kvelo_v1") ?? "null");

createRoot(document.getElementById("root")!).render(
  <App name="Floor" routes={[{ path: "/", component: EmptyPage }]}>
    <View main url="/" />
  </App>,
);
