import { Page } from "framework7-react";
import { AllListsCalendar } from "../../calendar/board/AllListsCalendar";

export default function CalendarPage() {
  return (
    <Page name="calendar" pageContent={false}>
      <AllListsCalendar emptyHint="Ťukni na den v pohledu Den / Týden / Měsíc a přidej úkol ve spodním panelu, nebo u položky v košíku vyplň datum a čas." />
    </Page>
  );
}
