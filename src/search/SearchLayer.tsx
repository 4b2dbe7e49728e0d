import { type ReactNode, useEffect, useRef } from "react";
import { SearchLineIcon } from "../shell/icons";
import { keepFocusIn } from "../shell/sheets/sheetFocus";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";
import { useIsDesktop } from "../shell/useIsDesktop";
import "./SearchLayer.css";

interface SearchLayerProps {
  className?: string;
  /** The accessible name of the layer and of its field. */
  label: string;
  placeholder: string;
  query: string;
  onQuery: (query: string) => void;
  onClose: () => void;
  closeOnEscape?: boolean;
  children: ReactNode;
}

/** A search field with its results: full screen on a phone, a palette on a desktop. */
export function SearchLayer(props: SearchLayerProps) {
  const { className = "", label, placeholder, query, onQuery, onClose, children } = props;
  const isDesktop = useIsDesktop();
  useOverlayBackClose(onClose, { closeOnEscape: props.closeOnEscape });
  const layer = useRef<HTMLDivElement>(null);
  useEffect(() => (layer.current ? keepFocusIn(layer.current) : undefined), []);

  return (
    <div
      ref={layer}
      className={`search-overlay ${isDesktop ? "search-overlay--desk" : ""} ${className}`}
    >
      <div className="search-palette">
        <h2 className="sheet-title sr-only">{label}</h2>
        <div className="search-bar">
          <SearchLineIcon />
          <input
            data-autofocus
            aria-label={label}
            autoComplete="off"
            enterKeyHint="search"
            placeholder={placeholder}
            value={query}
            onChange={(event) => onQuery(event.target.value)}
          />
          <button type="button" className="icon-btn" aria-label="Zavřít" onClick={onClose}>
            ✕
          </button>
        </div>
        <div className="search-results">{children}</div>
      </div>
    </div>
  );
}
