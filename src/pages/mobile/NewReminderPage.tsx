import { useNavigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";

export default function NewReminderPage() {
  const { navigate } = useNavigation();
  return (
    <RoutedSheet variant="popup" pinKey="reminder-new">
      {({ close }) => (
        <>
          <SheetPopupHeader title="Termín u košíku nebo receptu" onClose={close} />
          <p>
            Připomínka patří ke konkrétnímu košíku nebo receptu — nastavíš ji v úpravě (tři tečky →
            Upravit): datum, čas, opakování a push. U receptu jde push jen tobě, u košíku můžeš
            zvolit i rodinu.
          </p>
          <div className="sheet-foot">
            <button type="button" className="btn" onClick={close}>
              Zavřít
            </button>
            <button
              type="button"
              className="btn btn--primary"
              onClick={() => navigate("reminders")}
            >
              Na připomínky
            </button>
          </div>
        </>
      )}
    </RoutedSheet>
  );
}
