import { shareMapLink, useMapShare } from "../../map/places/useMapShare";
import { askToConfirm } from "../../shell/askToConfirm";
import { SettingsRow, SwitchRow } from "../../shell/controls/SettingsRow";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { apiErrorText } from "../../sync/apiErrors";
import { useMyFamilies } from "../../sync/useMyFamilies";
import "./MapSharePage.css";

export default function MapSharePage() {
  const { impact } = useHaptics();
  const { share, sharedToMe, loading, ...sharing } = useMapShare();
  const { status, families } = useMyFamilies();
  const error = sharing.error ?? (status === "failed" && apiErrorText(null, navigator.onLine));
  // A switch that is off before the answer would make a shared map look private.
  const isKnown = share !== null && status === "loaded";

  const askToRemove = async (userId: string, name: string) => {
    const text = `${name} tvoji mapu už neuvidí. Jeho vlastní místa mu zůstanou.`;
    if (!(await askToConfirm({ title: "Odebrat ze sdílení", text, deletes: true }))) return;
    impact();
    sharing.removeMapShareUser(userId, name);
  };
  const askToStop = async () => {
    const text =
      "Mapu nikdo z přizvaných neuvidí a dosavadní odkaz přestane platit. Tvoje označená místa zůstanou.";
    if (!(await askToConfirm({ title: "Zrušit sdílení mapy", text, deletes: true }))) return;
    impact();
    sharing.stopMapShare();
  };

  return (
    <RoutedSheet className="map-share" pinKey="map-share">
      {({ closeRoute }) => (
        <>
          <h2 className="sheet-title">Sdílet mapu</h2>
          <p className="sheet-sub">
            Pouští se celá tvoje mapa označených míst. Kdo ji vidí, může místa odškrtnout,
            přejmenovat i smazat.
          </p>
          <div className="pane row-group" aria-busy={loading}>
            <SettingsRow
              icon="🔗"
              label="Sdílet odkazem"
              hint={share?.hasLink && "odkaz už máš"}
              arrow
              onClick={() => {
                closeRoute();
                shareMapLink();
              }}
            />
            {isKnown &&
              families.map((family) => (
                <SwitchRow
                  key={family.id}
                  icon="👪"
                  label={`Sdílet s ${family.name}`}
                  on={share.familyIds.includes(String(family.id))}
                  onToggle={(on) => sharing.setMapSharedWithFamily(family, on)}
                />
              ))}
            {isKnown && !families.length && (
              <SettingsRow icon="👪" label="Sdílet s rodinou" hint="nejdřív si založ rodinu" />
            )}
          </div>
          {error && (
            <p className="field-error" role="alert">
              {error}
            </p>
          )}
          {share && share.users.length > 0 && (
            <>
              <h3 className="field-label">Tvou mapu vidí</h3>
              <div className="pane row-group">
                {share.users.map(({ userId, name }) =>
                  share.memberUserIds.includes(userId) ? (
                    <EndRow
                      key={userId}
                      icon="👤"
                      label={name}
                      note="Odebrat"
                      onEnd={() => askToRemove(userId, name)}
                    />
                  ) : (
                    <EndRow key={userId} icon="👤" label={name} note="přes rodinu" />
                  ),
                )}
              </div>
            </>
          )}
          {(share?.isShared || share?.hasLink) && (
            <button type="button" className="btn btn--danger btn--wide" onClick={askToStop}>
              Zrušit sdílení mapy
            </button>
          )}
          {sharedToMe.length > 0 && status !== "loading" && (
            <>
              <h3 className="field-label">Mapy nasdílené mně</h3>
              <div className="pane row-group">
                {sharedToMe.map(({ ownerUserId, ownerName, familyIds }) => {
                  const label = `Mapa od ${ownerName || "rodiny"}`;
                  return families.some(({ id }) => familyIds.includes(String(id))) ? (
                    <EndRow key={ownerUserId} icon="🗺️" label={label} note="sdílí rodina" />
                  ) : (
                    <EndRow
                      key={ownerUserId}
                      icon="🗺️"
                      label={label}
                      note="Opustit"
                      onEnd={() => sharing.leaveMapShare(ownerUserId)}
                    />
                  );
                })}
              </div>
            </>
          )}
        </>
      )}
    </RoutedSheet>
  );
}

interface EndRowProps {
  icon: string;
  label: string;
  /** Names the action, or says why there is none. */
  note: string;
  onEnd?: () => void;
}

/** One share, which may be ended here. */
function EndRow({ icon, label, note, onEnd }: EndRowProps) {
  const control = onEnd ? (
    <button
      type="button"
      className="btn btn--text"
      aria-label={`${note}: ${label}`}
      onClick={onEnd}
    >
      {note}
    </button>
  ) : (
    <span className="set-hint">{note}</span>
  );
  return <SettingsRow icon={icon} label={label} control={control} />;
}
