import { Page } from "framework7-react";
import { ToolbarButton } from "../../shell/ds/buttons";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { liveItemById } from "../../state/listModel/itemTree";
import type { SharePreviewView } from "../parts/ListPreview";
import { AddLine } from "./AddLine";
import { BasketBody } from "./BasketBody";
import "./BasketListView.css";
import { BasketToolbar } from "./BasketToolbar";

const noUsers: SharePreviewView["users"] = [];

/** The desktop-v2 list page for guests. */
export function BasketPreview({ list, users = noUsers, onUser, ...view }: SharePreviewView) {
  const { onToggleItem, onAddItem } = view;
  if (!list) {
    return (
      <Page name="share-preview" className="ds ds-page" pageContent={false}>
        <PageToolbar right={<ToolbarButton onClick={onUser}>Přihlásit se</ToolbarButton>}>
          <span className="ds-page-toolbar__title">Sdílený košík</span>
          <span className="ds-muted">{view.subtitle}</span>
        </PageToolbar>
        <div className="ds-page__body">{view.placeholder}</div>
      </Page>
    );
  }

  const toggle = (itemId: string) => {
    const item = liveItemById(list.items, itemId);
    if (item) onToggleItem?.(item);
    // The new state isn't known until the server replies.
    return false;
  };
  return (
    <Page name="share-preview" className="ds ds-page" pageContent={false}>
      <BasketToolbar list={list} inTrash={false} guest={{ owner: view.owner, onUser }} />
      <BasketBody
        list={list}
        inTrash={false}
        authors={users}
        forGuest
        before={
          <>
            {!list.locked && <AddLine onAdd={onAddItem} />}
            {view.notice}
          </>
        }
        onToggle={onToggleItem && toggle}
      />
    </Page>
  );
}
