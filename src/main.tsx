import { createRoot } from "react-dom/client";
import { AppRoot } from "./shell/frame/AppRoot";
import { boot } from "./shell/frame/start/boot";
// Most starts show this page; inside the entry chunk it needs no further requests.
import "./pages/mobile/HomePage";

boot().finally(() => {
  const root = document.getElementById("root");
  if (root) createRoot(root).render(<AppRoot />);
});
