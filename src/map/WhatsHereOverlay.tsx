import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { LoadingStatus } from "../briefs/LoadingStatus";
import { BriefFailure, PlaceBriefPanel } from "../briefs/PlaceBriefPanel";
import { getLocation, locationErrorText } from "../native/location";
import { isNativeApp } from "../native/platform";
import { ModalDialog } from "../shell/sheets/ModalDialog";
import { SheetPopupHeader } from "../shell/sheets/SheetPopupHeader";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";
import { cancellableThen } from "../utils/cancellableThen";
import { formatCoordinates } from "../utils/geo";
import type { MapSelection } from "./selection";
import { whatsHereOpenAtom } from "./whatsHereOpenAtom";
import "./WhatsHereOverlay.css";
import { lookUpPoint } from "./whatsHerePlace";

type Lookup =
  | { phase: "locating" }
  | { phase: "error"; error: string }
  | { phase: "resolving" | "ready"; place: MapSelection };

export default function WhatsHereOverlay() {
  const [isOpen, setOpen] = useAtom(whatsHereOpenAtom);
  const [attempt, setAttempt] = useState(0);
  const close = () => setOpen(false);
  useOverlayBackClose(close, { enabled: isOpen });
  if (!isOpen) return null;
  return (
    <ModalDialog className="whats-here" aria-label="Co je tu?" onDismiss={close}>
      <SheetPopupHeader
        title={
          <>
            <span className="whats-here-badge" aria-hidden>
              ?
            </span>
            Co je tu?
          </>
        }
        onClose={close}
      />
      <PlaceHere key={attempt} onRetry={() => setAttempt(attempt + 1)} />
    </ModalDialog>
  );
}

/** One lookup; unmounting discards its result. */
function PlaceHere({ onRetry }: { onRetry: () => void }) {
  const [lookup, setLookup] = useState<Lookup>({ phase: "locating" });
  useEffect(() => {
    return cancellableThen(
      getLocation(),
      async ({ coords }) => {
        const point = { lat: coords.latitude, lng: coords.longitude };
        const address = formatCoordinates(point);
        const place = { ...point, name: "Zjišťuji místo…", address, type: "coords" };
        setLookup({ phase: "resolving", place });
        setLookup({ phase: "ready", place: await lookUpPoint(point) });
      },
      (failure) => {
        setLookup({ phase: "error", error: locationErrorText(failure, { native: isNativeApp() }) });
      },
    );
  }, []);

  if (lookup.phase === "locating") return <LoadingStatus note="Zjišťuji polohu…" />;
  if (lookup.phase === "error") {
    return (
      <div className="brief-panel">
        <BriefFailure error={lookup.error} onRetry={onRetry} />
      </div>
    );
  }
  const { name, label, address } = lookup.place;
  return (
    <>
      <div className="pane whats-here-place">
        <h3>{name}</h3>
        {label && <p className="whats-here-kind">{label}</p>}
        {address && <p>{address}</p>}
      </div>
      {lookup.phase === "ready" ? (
        <PlaceBriefPanel place={lookup.place} staged autoHours />
      ) : (
        <LoadingStatus note="Hledám, co tu je…" />
      )}
    </>
  );
}
