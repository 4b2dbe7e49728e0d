import { Page } from "framework7-react";
import { ChevronRight } from "lucide-react";
import { CalendarView } from "../../calendar/desktop/CalendarView";
import { BasketNotFound } from "../../lists/basketView/BasketNotFound";
import { ListIcon } from "../../lists/parts/ListIcon";
import { useList } from "../../lists/useLists";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function CartCalendarPage({ id }: { id: string }) {
  const list = useList(id);
  const { navigate } = useNavigation();
  return (
    <Page name="cart-calendar" className="ds ds-page" pageContent={false}>
      {list ? (
        <CalendarView
          listId={list.id}
          crumb={
            <>
              <button
                type="button"
                className="ds-crumb desk-calendar__crumb"
                onClick={() => navigate("detail", { id })}
              >
                <span className="ds-emoji" aria-hidden>
                  <ListIcon list={list} />
                </span>
                <span className="ds-ellipsis">{list.name}</span>
              </button>
              <ChevronRight className="ds-crumb__mark" />
            </>
          }
        />
      ) : (
        <BasketNotFound />
      )}
    </Page>
  );
}
