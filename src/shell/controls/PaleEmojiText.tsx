import "./PaleEmojiText.css";

/** A text that may begin with ⏱ or 🍽, which emoji fonts draw almost white. */
export function PaleEmojiText({ text }: { text: string }) {
  const [emoji = ""] = /^[⏱🍽]/u.exec(text) ?? [];
  return (
    <>
      {emoji && <span className="pale-emoji">{emoji}</span>}
      {text.slice(emoji.length)}
    </>
  );
}
