import { useId, useRef, useState } from "react";
import { communityRuleSummary } from "../../community/communityRules";
import { PublishChecklist } from "../../community/publish/PublishChecklist";
import {
  isModerationUnavailable,
  moderationProblems,
  publishChecklist,
} from "../../community/publish/publishRules";
import { useCommunityPublish } from "../../community/publish/useCommunityPublish";
import { useList } from "../../lists/useLists";
import { askToConfirm } from "../../shell/askToConfirm";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { navigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useAppState } from "../../state/useAppState";
import type { ModerationResult } from "../../sync/calls/community";
import { isDomainLocal } from "../../sync/deviceOnly";
import "./ListPublishPage.css";

const reveal = (element: Element | null) => element?.scrollIntoView({ block: "center" });

export default function ListPublishPage({ id }: { id: string }) {
  const list = useList(id);
  const publishing = useCommunityPublish(list);
  const { busy, isPublished, isOutdated, hasAcceptedRules } = publishing;
  const keepsPhotos = useAppState((state) => isDomainLocal(state.prefs, "photos"));
  const [ticked, setTicked] = useState<boolean | null>(null);
  const hasConsent = ticked ?? hasAcceptedRules;
  const [warned, setWarned] = useState(false);
  const [refusal, setRefusal] = useState<ModerationResult | null>(null);
  const consent = useRef<HTMLInputElement>(null);
  const consentTextId = useId();
  const dialogOpen = useRef(false);

  const rows = publishChecklist({
    ...publishing,
    isInTrash: Boolean(list?.deletedAt),
    listName: list?.name ?? "",
  });
  const isCurrent = isPublished && !isOutdated;

  async function publish(closeRoute: () => void): Promise<void> {
    setWarned(!hasConsent);
    if (!hasConsent) {
      consent.current?.focus();
      reveal(consent.current);
      return;
    }
    setRefusal(null);
    const result = await publishing.publish();
    if (result?.isApproved) closeRoute();
    else setRefusal(result);
  }

  async function withdraw(closeRoute: () => void): Promise<void> {
    dialogOpen.current = true;
    const confirmed = await askToConfirm({
      title: "Stáhnout z Komunity",
      text: list
        ? `Opravdu stáhnout košík „${list.name}“ z Komunity? Ostatní ho přestanou vidět, hodnocení u něj zůstanou. Ještě týden tam zůstane dohledatelný s poznámkou, že jsi ho stáhl.`
        : "Opravdu stáhnout košík z Komunity?",
      confirm: "Stáhnout",
    });
    dialogOpen.current = false;
    if (!confirmed) return;
    await publishing.unpublish();
    closeRoute();
  }

  const action = (label: string, className: string, onClick: () => void, enabled = true) => (
    <button
      type="button"
      className={`btn ${className}`}
      aria-label={label}
      disabled={busy || !enabled}
      onClick={onClick}
    >
      {busy ? <SpinnerIcon /> : label}
    </button>
  );

  return (
    <RoutedSheet
      variant="popup"
      className="publish-sheet"
      pinKey={`list-publish-${id}`}
      canClose={() => !busy && !dialogOpen.current}
    >
      {({ close, closeRoute }) => (
        <>
          <SheetPopupHeader title="Zveřejnit v Komunitě" onClose={close} />
          <p className="sheet-sub">
            {list
              ? `„${list.name}" — ven půjde snapshot míst. Úpravy košíku se v katalogu neprojeví, dokud nepublikuješ znovu.`
              : "Ven půjde snapshot míst z košíku."}
          </p>
          <p className="sheet-sub publish-scope">
            {isCurrent
              ? "Veřejné jsou i poznámky u míst a fotky, které šly ven s nimi. Zůstanou tam, i když je tu smažeš, dokud košík nestáhneš a nepublikuješ znovu."
              : publicationText(keepsPhotos, isPublished)}
          </p>

          <h3 className="field-label">Než to půjde ven</h3>
          <PublishChecklist listId={id} rows={rows} closeSheet={close} />

          <h3 className="field-label">Po odeslání zkontroluje AI</h3>
          <ul className="publish-points">
            {communityRuleSummary.map((rule) => (
              <li key={rule}>{rule}</li>
            ))}
          </ul>

          <label className="pane publish-consent">
            <input
              ref={consent}
              type="checkbox"
              checked={hasConsent}
              disabled={busy}
              aria-labelledby={consentTextId}
              aria-invalid={warned && !hasConsent}
              onChange={(event) => {
                setTicked(event.target.checked);
                setWarned(false);
              }}
            />
            <span id={consentTextId}>
              Souhlasím s{" "}
              <button
                type="button"
                disabled={busy}
                onClick={() => navigation.navigate("communityRules")}
              >
                pravidly Komunity
              </button>
            </span>
          </label>

          <div role="status">
            {refusal && !isCurrent && <Refusal moderation={refusal} isPublished={isPublished} />}
          </div>

          <div className="sheet-foot">
            {isPublished && isOutdated ? (
              action("Stáhnout", "btn--danger", () => withdraw(closeRoute))
            ) : (
              <button type="button" className="btn" disabled={busy} onClick={close}>
                {isCurrent ? "Zavřít" : "Zrušit"}
              </button>
            )}
            {isCurrent
              ? action("Stáhnout z Komunity", "btn--danger", () => withdraw(closeRoute))
              : action(
                  isPublished ? "Publikovat znovu" : "Publikovat",
                  "btn--primary",
                  () => publish(closeRoute),
                  rows.every(({ ok }) => ok),
                )}
          </div>
        </>
      )}
    </RoutedSheet>
  );
}

/** What a publication makes public beside the places. Its photos replace those of the last one. */
function publicationText(keepsPhotos: boolean, isRepeated: boolean): string {
  const [scope, change] = keepsPhotos
    ? [
        "Veřejné budou i poznámky u míst. Fotky zůstanou jen v tomto zařízení.",
        "Ty, které jsou v Komunitě teď, z ní zmizí.",
      ]
    : [
        "Veřejné budou i poznámky u míst a jejich fotky z tohoto zařízení.",
        "Nahradí fotky, které jsou v Komunitě teď.",
      ];
  return isRepeated ? `${scope} ${change}` : scope;
}

interface RefusalProps {
  moderation: ModerationResult;
  /** Whether an older version is public, and stays so. */
  isPublished: boolean;
}

function Refusal({ moderation, isPublished }: RefusalProps) {
  const isUnavailable = isModerationUnavailable(moderation);
  return (
    <div ref={reveal} className="publish-refusal" data-soft={isUnavailable}>
      <h3>{isUnavailable ? "Kontrola teď neběží" : "Komunita košík nepřijala"}</h3>
      <ul className="publish-points">
        {moderationProblems(moderation).map((problem, index) => (
          <li key={index}>{problem}</li>
        ))}
      </ul>
      {!isUnavailable && (
        <p>
          {isPublished
            ? "Dokud to neopravíš, zůstane v Komunitě dosavadní verze. Stáhneš ji tlačítkem dole."
            : "Dokud to neopravíš, košík v Komunitě nebude."}{" "}
          Po úpravě publikaci zkus znovu.
        </p>
      )}
    </div>
  );
}
