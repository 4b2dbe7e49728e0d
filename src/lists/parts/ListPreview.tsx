import { Page } from "framework7-react";
import type { ReactNode } from "react";
import { askForText } from "../../shell/askForText";
import { AvatarStack } from "../../shell/controls/AvatarStack";
import { FabSatellite } from "../../shell/controls/FabSatellite";
import { StarRating } from "../../shell/controls/StarRating";
import { FolderPlusIcon, PersonLineIcon, PlusIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import type { ListItem, SharedUser, ShoppingList } from "../../state/types";
import { ItemsBoard } from "../board/ItemsBoard";
import { pasteLines } from "../quickAddField";
import { ListSummary, ListTitle } from "./ListHeading";
import { ListIntro } from "./ListIntro";
import "./ListPreview.css";

/** A list opened through a share link, with the actions that the guest is allowed. */
export interface SharePreviewView {
  /** Undefined while loading and after an error. */
  list?: ShoppingList;
  /** Users for author names. */
  users?: readonly SharedUser[];
  owner?: SharedUser;
  /** Shown while there is no list. */
  placeholder?: ReactNode;
  subtitle?: string;
  /** Undefined when the guest may not tick. */
  onToggleItem?: (item: ListItem) => void;
  /** Adds each line of a pasted list, and calls `onAdded` with the lines that are still to be saved. */
  onAddItem?: (text: string, onAdded?: (rest: string) => void) => void;
  /** An error banner. */
  notice?: ReactNode;
  /** Opens the sign-in. */
  onUser: () => void;
}

/** The list page for guests. */
export function ListPreview({ list, onUser, ...view }: SharePreviewView) {
  const signIn = { action: onUser, actionLabel: "Přihlásit se", actionIcon: <PersonLineIcon /> };
  if (!list) {
    return (
      <Page name="share-preview">
        <SubHeader title="Sdílený košík" subtitle={view.subtitle} {...signIn} />
        {view.placeholder}
      </Page>
    );
  }

  const { locked, rating } = list;
  // Guests aren't told how the list is shared.
  const unshared = { ...list, isShared: false, hasShareLink: false, sharedBy: null };
  const heading = { list: unshared, inTrash: false };
  return (
    <Page name="share-preview" className="list-preview" pageContent={false}>
      <SubHeader
        title={<ListTitle {...heading} />}
        subtitle={
          <>
            <ListSummary {...heading} />
            {(rating || !locked) && (
              <div>
                <StarRating size="sm" ariaLabel="Hodnocení košíku" value={rating} readOnly />
              </div>
            )}
          </>
        }
        {...signIn}
      />
      <ItemsBoard
        list={list}
        readOnly
        onTogglePreviewItem={view.onToggleItem}
        previewUsers={view.users}
        before={
          <>
            {view.owner && (
              <p className="list-preview__owner">
                <AvatarStack users={[view.owner]} />
                <span>
                  Košík sdílí <b>{view.owner.name}</b>
                </span>
              </p>
            )}
            <ListIntro list={list} />
            {view.notice}
          </>
        }
      />
      {!locked && <GuestActions onAddItem={view.onAddItem} />}
    </Page>
  );
}

function GuestActions({ onAddItem }: Pick<SharePreviewView, "onAddItem">) {
  const askForName = async () => {
    const text = await askForText({
      title: "Přidat položku",
      text: "Název položky",
      onPaste: pasteLines,
    });
    if (text) onAddItem?.(text);
  };
  return (
    <div className="list-preview__actions">
      <FabSatellite show disabled aria-label="Přidat kategorii">
        <FolderPlusIcon />
      </FabSatellite>
      <FabSatellite show disabled={!onAddItem} aria-label="Přidat položku" onClick={askForName}>
        <PlusIcon />
      </FabSatellite>
    </div>
  );
}
