import "./DeskFabDock.css";
import { deskOffersImport, hasDock } from "../../navigation/pageContext";
import { quickActions } from "./quickActions";
import { Satellites } from "./Satellites";
import { usePageContext } from "./usePageContext";
import { VoiceButton } from "./VoiceButton";

/** Left to right; the last one is in the corner. */
const places = [
  "add-cat",
  "new-list",
  "add-cart-cat",
  "add-item",
  "import",
  "explore",
  "whats-here",
  "share",
];

const dockActions = places.flatMap((place) =>
  quickActions.filter((action) => action.place === place),
);

/** The current page's quick actions in the desktop layouts. */
export default function DeskFabDock() {
  const page = usePageContext();
  return (
    page &&
    hasDock(page) && (
      <div className="desk-dock" role="group" aria-label="Rychlé akce">
        <div className="desk-fab-voice">
          <VoiceButton page={page} />
        </div>
        <Satellites
          page={page}
          actions={dockActions}
          offersImport={deskOffersImport(page)}
          classes="desk-fab-sat desk-fab-"
        />
      </div>
    )
  );
}
