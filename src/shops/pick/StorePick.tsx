import { useEffect, useMemo, useState } from "react";
import { todayHoursText } from "../../briefs/hours";
import { poiEmoji } from "../../map/foundPlaces";
import { resultPin, usePins } from "../../map/leaflet/pins";
import { MapPlaceCard } from "../../map/page/MapPlaceCard";
import { useMapPage, useMapTaps } from "../../map/page/mapPage";
import { hapticTap } from "../../native/hapticTap";
import { navigation } from "../../shell/navigation/useNavigation";
import { useBusy } from "../../state/busy";
import { showToast } from "../../state/toast";
import { counted } from "../../utils/counted";
import { formatCoordinates, formatDistance, isPoint, type Point } from "../../utils/geo";
import { fillStoreDetails } from "../storeDetails";
import { useStores } from "../useStores";
import { findNearbyShops, type NearbyShop, storeOfNearby } from "./nearbyShops";
import "./StorePick.css";

/** The map's layer in which every tap lists the shops around it. */
export function StorePick() {
  const { selection, selectionKey, selectPoint, moveMapQuietly } = useMapPage();
  const pickStoresAt = ({ lat, lng }: Point) => {
    const address = formatCoordinates({ lat, lng });
    selectPoint({ name: "Okolní obchody", address, lat, lng, type: "pick-origin" });
  };
  useMapTaps("storePick", {
    onMap(point) {
      pickStoresAt(point);
      moveMapQuietly((map) => map.panTo([point.lat, point.lng]));
    },
    onPlace: pickStoresAt,
  });
  return selection && <ShopsAround key={selectionKey} lat={selection.lat} lng={selection.lng} />;
}

/** One search, with its pins and its card. */
function ShopsAround({ lat, lng }: Point) {
  const { map, clearSelection } = useMapPage();
  const { shops, searching, isSaved, hasSavedAny, saveOne, saveAll } = useNearbyShops(lat, lng);
  useBusy(searching);
  const pins = useMemo(
    () =>
      shops.map((shop) => {
        const { name, lat, lng } = shop;
        return { ...resultPin, lat, lng, content: poiEmoji(shop), tooltip: name };
      }),
    [shops],
  );
  usePins(map, pins);

  function subtitle(): string {
    if (searching) return "Potraviny, drogerie, nákupní centra…";
    if (shops.length) return `Seřazeno podle vzdálenosti · ${shops.length}`;
    return hasSavedAny ? "Všechny z okolí jsou v Obchodech" : "Nic v okolí";
  }
  const unsaved = shops.filter((shop) => !isSaved(shop)).length;
  const isDone = hasSavedAny && unsaved === 0;
  const saveLabel = unsaved ? `Zapamatovat všechny (${unsaved})` : "Zapamatovat obchody";

  return (
    <MapPlaceCard
      variant="view"
      className="store-pick"
      ariaLabel="Okolní obchody"
      title={searching ? "Hledám obchody…" : "Okolní obchody"}
      address={subtitle()}
      closeLabel="Zrušit výběr"
      onClose={clearSelection}
      footer={
        <button
          type="button"
          className="btn btn--primary"
          disabled={!isDone && unsaved === 0}
          data-once
          onClick={isDone ? () => navigation.jump("stores") : saveAll}
        >
          {isDone ? "Otevřít Obchody" : saveLabel}
        </button>
      }
    >
      {shops.length > 0 && (
        <ul aria-label="Okolní prodejny">
          {shops.map((shop) => (
            <li key={shop.key} className="set-head">
              <span className="set-icon" aria-hidden>
                {poiEmoji(shop)}
              </span>
              <span className="set-text">
                <span className="set-label">{shop.name}</span>
                <span className="set-hint">
                  {[formatDistance(shop.meters), todayHoursText(shop)].filter(Boolean).join(" · ")}
                </span>
              </span>
              {isSaved(shop) ? (
                <span className="store-pick-saved">uloženo</span>
              ) : (
                <button
                  type="button"
                  className="btn btn--text"
                  aria-label={`Zapamatovat ${shop.name}`}
                  onClick={({ currentTarget }) => {
                    focusNextButton(currentTarget);
                    saveOne(shop);
                  }}
                >
                  Přesunout
                </button>
              )}
            </li>
          ))}
        </ul>
      )}
    </MapPlaceCard>
  );
}

/** Keeps the focus in the card when a row is about to be removed with its button. */
function focusNextButton(button: HTMLButtonElement): void {
  const buttons = [...(button.closest("[role=dialog]")?.querySelectorAll("button") ?? [])];
  buttons[buttons.indexOf(button) + 1]?.focus();
}

function useNearbyShops(lat: number, lng: number) {
  const { stores, addStore, updateStore } = useStores();
  const [found, setFound] = useState<NearbyShop[] | null>(null);
  // Shops are identified by their coordinates.
  const [savedHere, setSavedHere] = useState<string[]>([]);

  useEffect(() => {
    const search = new AbortController();
    const finish = (shops: NearbyShop[], toastWithout: string) => {
      if (search.signal.aborted) return;
      setFound(shops);
      if (!shops.length) showToast(toastWithout);
    };
    findNearbyShops({ lat, lng }, search.signal).then(
      (shops) => finish(shops, "V okolí žádné prodejny — zkus jiné místo."),
      () => finish([], "Hledání obchodů se nepodařilo. Zkus to znovu."),
    );
    return () => search.abort();
  }, [lat, lng]);

  const shops = useMemo(
    () => (found ?? []).filter((shop) => !savedHere.includes(formatCoordinates(shop))),
    [found, savedHere],
  );
  const savedPoints = new Set(stores.filter(isPoint).map(formatCoordinates));

  /** Returns the new shop's id, or null for one that is saved already. */
  function saveNearbyShop(shop: NearbyShop): string | null {
    const point = formatCoordinates(shop);
    if (savedPoints.has(point)) return null;
    savedPoints.add(point);
    setSavedHere((points) => [...points, point]);
    return addStore(storeOfNearby(shop, shops.indexOf(shop)));
  }

  return {
    shops,
    searching: found === null,
    hasSavedAny: savedHere.length > 0,
    isSaved: (shop: NearbyShop) => savedPoints.has(formatCoordinates(shop)),

    saveOne(shop: NearbyShop): void {
      const id = saveNearbyShop(shop);
      showToast(id ? `„${shop.name}" zapamatován ✓` : "Tenhle obchod už máš uložený");
      if (!id) return;
      hapticTap();
      fillStoreDetails(id).then((patch) => patch && updateStore(id, patch));
    },

    /** Offered only while some listed shop is unsaved. */
    saveAll(): void {
      const added = shops.map(saveNearbyShop).filter(Boolean).length;
      const skipped = shops.length - added;
      hapticTap();
      showToast(
        skipped
          ? `Zapamatováno ${added} · ${skipped} už bylo uloženo ✓`
          : `Zapamatováno ${counted(added, "obchod", "obchody", "obchodů")} ✓`,
      );
    },
  };
}
