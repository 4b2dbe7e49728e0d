import { createRoot } from "react-dom/client";
import { AppRoot } from "./shell/AppRoot";
import { boot } from "./shell/start/boot";

boot().finally(() => {
  const root = document.getElementById("root");
  if (root) createRoot(root).render(<AppRoot />);
});
