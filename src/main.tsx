import { createRoot } from "react-dom/client";
import { AppRoot } from "./shell/frame/AppRoot";
import { boot } from "./shell/frame/start/boot";

boot().finally(() => {
  const root = document.getElementById("root");
  if (root) createRoot(root).render(<AppRoot />);
});
