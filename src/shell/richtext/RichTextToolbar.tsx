import { type MouseEvent, useState } from "react";
import { colorSelection, markdownToolbarTools } from "./editingCommands";
import { richTextColors } from "./richText";

interface RichTextToolbarProps {
  run: (command: (surface: Element) => void) => void;
}

const keepSelection = (event: MouseEvent) => event.preventDefault();

export function RichTextToolbar({ run }: RichTextToolbarProps) {
  const [isColoring, setColoring] = useState(false);
  return (
    <>
      <div role="toolbar" className="md-toolbar" onMouseDown={keepSelection}>
        {markdownToolbarTools.map(({ key, label, title, apply }) => (
          <button
            key={key}
            type="button"
            className={`md-tool md-tool-${key}`}
            title={title}
            aria-label={title}
            onClick={() => run(apply)}
          >
            {label}
          </button>
        ))}
        <button
          type="button"
          className="md-tool"
          title="Barva textu"
          aria-label="Barva textu"
          aria-pressed={isColoring}
          onClick={() => setColoring(!isColoring)}
        >
          🎨
        </button>
      </div>
      {isColoring && (
        <div role="toolbar" className="md-palette" onMouseDown={keepSelection}>
          {richTextColors.map(({ key, label }) => (
            <button
              key={key}
              type="button"
              className={`md-c-${key}`}
              title={label}
              aria-label={label}
              onClick={() => {
                setColoring(false);
                run((surface) => colorSelection(surface, key));
              }}
            />
          ))}
        </div>
      )}
    </>
  );
}
