import { useFlashKey } from "../../state/remoteFlash";
import type { SharedUser } from "../../state/types";
import { initialsOf } from "../../utils/initialsOf";
import { Avatar } from "./Avatar";
import "./AvatarStack.css";

const mostShown = 4;

interface AvatarStackProps {
  users: readonly SharedUser[];
  /** Who has just changed something, and when. */
  flash?: { at?: number; by?: string | null };
}

export function AvatarStack({ users, flash }: AvatarStackProps) {
  const flashKey = useFlashKey(flash?.at);
  if (!users.length) return null;
  const names = users.flatMap(({ name }) => name || []).join(", ");
  return (
    <span className="avatar-stack" role="img" title={names} aria-label={`Sdíleno s: ${names}`}>
      {users.slice(0, mostShown).map(({ userId, name, avatar }) => {
        const isActor = flashKey && flash?.by === userId;
        return (
          <Avatar
            key={isActor ? `${userId}:${flashKey}` : userId}
            as="span"
            className={isActor ? "remote-actor" : ""}
            avatar={avatar}
            initials={initialsOf(name || "?")}
          />
        );
      })}
      {users.length > mostShown && <small>+{users.length - mostShown}</small>}
    </span>
  );
}
