import { Page } from "framework7-react";
import { CalendarView } from "../../calendar/desktop/CalendarView";

export default function CalendarPage() {
  return (
    <Page name="calendar" className="ds ds-page" pageContent={false}>
      <CalendarView />
    </Page>
  );
}
