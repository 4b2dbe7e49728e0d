import type { ComponentProps, ElementType, ReactNode } from "react";
import type { UserAvatar } from "../../state/types";
import "./Avatar.css";

type AvatarProps<Element extends ElementType> = Omit<ComponentProps<Element>, "children"> & {
  avatar?: UserAvatar | null;
  /** Shown when there is neither a photo nor an emoji. */
  initials: ReactNode;
  className?: string;
  as?: Element;
};

export function Avatar<Element extends ElementType = "div">({
  avatar,
  initials,
  className = "",
  as,
  ...rest
}: AvatarProps<Element>) {
  const Tag: ElementType = as ?? "div";
  const variant = avatar?.kind === "emoji" ? `av-${avatar.variant ?? 1}` : "";
  return (
    <Tag {...rest} className={`avatar ${variant} ${className}`}>
      {avatar?.kind === "photo" ? (
        <img src={avatar.dataUrl} alt="" />
      ) : avatar?.kind === "emoji" ? (
        <span className="ua-emoji">{avatar.emoji}</span>
      ) : (
        initials
      )}
    </Tag>
  );
}
