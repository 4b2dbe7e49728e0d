import { Page } from "framework7-react";
import { AllListsCalendar } from "../../calendar/board/AllListsCalendar";

export default function CalendarPage() {
  return (
    <Page name="calendar" className="ends-above-dock" pageContent={false}>
      <AllListsCalendar emptyHint="Vyber den a přidej úkol, nebo u položky v košíku vyplň datum a čas." />
    </Page>
  );
}
