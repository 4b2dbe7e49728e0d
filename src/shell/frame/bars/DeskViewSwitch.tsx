import { recipeTabAtom } from "../../../state/interfaceAtoms";
import "./DeskViewSwitch.css";
import { useViewSwitch, ViewSwitch } from "../../controls/ViewSwitch";
import { deskViews } from "../../navigation/views";
import { useForcedAtomValue } from "./useForcedAtomValue";
import { usePageContext } from "./usePageContext";

/** The view switch above the page in the desktop layouts. */
export default function DeskViewSwitch() {
  const page = usePageContext();
  const views = useViewSwitch(page && deskViews(page));
  useForcedAtomValue(recipeTabAtom, "ingredients", page !== null && !page.recipeId);
  return (
    views && (
      <div className="desk-cart-switch desk-cart-switch--float">
        <ViewSwitch {...views} />
      </div>
    )
  );
}
