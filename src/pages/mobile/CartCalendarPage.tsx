import { Page } from "framework7-react";
import { CalendarBoard } from "../../calendar/board/CalendarBoard";
import { calendarSubtitle } from "../../calendar/board/calendarSubtitle";
import { useCalendarEntries } from "../../calendar/entries/useCalendarEntries";
import { ListIcon } from "../../lists/parts/ListIcon";
import { ListNotFound } from "../../lists/parts/ListNotFound";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function CartCalendarPage({ id }: { id: string }) {
  const { up } = useNavigation();
  const { list, entries, counts } = useCalendarEntries(id);
  return (
    <Page name="cart-calendar" className="ends-above-dock" pageContent={false}>
      {list ? (
        <>
          <SubHeader
            title={
              <>
                <span className="sr-only">Kalendář košíku </span>
                <span aria-hidden>
                  <ListIcon list={list} />{" "}
                </span>
                {list.name}
              </>
            }
            subtitle={calendarSubtitle(counts)}
            onBack={up}
          />
          <CalendarBoard
            entries={entries}
            listId={list.id}
            emptyTitle="V tomhle košíku nic s termínem"
            emptyHint="Ťukni na den a přidej úkol ve spodním panelu, nebo v detailu položky vyplň datum a čas uskutečnění."
          />
        </>
      ) : (
        <ListNotFound title="Kalendář" />
      )}
    </Page>
  );
}
