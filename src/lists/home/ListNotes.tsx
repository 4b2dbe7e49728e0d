import { useAtomValue } from "jotai";
import { MapPinOff, Pause } from "lucide-react";
import { AvatarStack } from "../../shell/controls/AvatarStack";
import { CommunityIcon, GlobeIcon } from "../../shell/icons";
import {
  explorerAlertAtom,
  explorerAlertShortText,
  explorerListIdAtom,
  explorerPausedAtom,
} from "../../state/explorer";
import { useRemoteFlash } from "../../state/remoteFlash";
import type { ShoppingList } from "../../state/types";
import { useSharedUsers } from "../../state/useSharedUsers";

// Status lines of a list's card: sharing, publication and the explorer.

export function SharedWith({ list, children }: { list: ShoppingList; children: string | null }) {
  const users = useSharedUsers(list);
  const flash = useRemoteFlash(list.id);
  return (
    <>
      {users.length ? <AvatarStack users={users} flash={flash} /> : <CommunityIcon />}
      {children}
    </>
  );
}

export function PublishedNote() {
  return (
    <>
      <GlobeIcon aria-hidden /> <span title="Zveřejněno v Komunitě">V Komunitě</span>
    </>
  );
}

/** The explorer's status if this is its list, else null. */
export function useExplorerNote(listId: string): string | null {
  const isExplorers = useAtomValue(explorerListIdAtom) === listId;
  const paused = useAtomValue(explorerPausedAtom);
  const alert = useAtomValue(explorerAlertAtom);
  if (!isExplorers) return null;
  if (paused) return "Objevitel pozastaven";
  return explorerAlertShortText(alert) ?? "Objevitel nahrává";
}

/** Marks the status of an explorer that isn't recording. */
export function ExplorerMark() {
  const paused = useAtomValue(explorerPausedAtom);
  const alert = useAtomValue(explorerAlertAtom);
  if (paused) return <Pause />;
  return alert && <MapPinOff />;
}
