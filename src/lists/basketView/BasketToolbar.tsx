import { ChevronRight, Ellipsis, Lock, LockOpen, Pencil, Share2, Star } from "lucide-react";
import { IconButton } from "../../shell/ds/buttons";
import { Chip } from "../../shell/ds/chips";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { routeIsBuilt } from "../../shell/routes/appRoutes";
import { useDialogs } from "../../shell/useDialogs";
import type { ShoppingList } from "../../state/types";
import { ListIcon } from "../ListIcon";
import { useLists } from "../useLists";

interface BasketToolbarProps {
  list: ShoppingList;
  inTrash: boolean;
  isBasket: boolean;
}

export function BasketToolbar({ list, inTrash, isBasket }: BasketToolbarProps) {
  const { toggleListFavorite, setListLocked } = useLists();
  const { navigate } = useNavigation();
  const { editBasket } = useDialogs();
  const { id, fav = false, locked = false, sharedBy } = list;
  const edit =
    editBasket && !isBasket && !locked && !inTrash ? () => editBasket({ listId: id }) : undefined;
  const isShared = !inTrash && !sharedBy && (list.isShared || list.hasShareLink);

  const title = (
    <>
      <span className="ds-emoji" aria-hidden>
        <ListIcon list={list} />
      </span>
      <span className="ds-ellipsis">{list.name}</span>
    </>
  );
  const titleClass = "ds-page-toolbar__title ds-page-toolbar__title--long";
  return (
    <PageToolbar
      right={
        !inTrash && (
          <>
            <IconButton
              icon={locked ? <Lock /> : <LockOpen />}
              label={locked ? "Odemknout košík" : "Zamknout košík"}
              active={locked}
              // Only the owner of a list takes its lock off.
              disabled={Boolean(sharedBy)}
              onClick={() => setListLocked(id, !locked)}
            />
            {edit && <IconButton icon={<Pencil />} label="Upravit košík" onClick={edit} />}
            {routeIsBuilt("listMenu") && (
              <IconButton
                icon={<Ellipsis />}
                label="Menu"
                onClick={() => navigate("listMenu", { id })}
              />
            )}
          </>
        )
      }
    >
      {!isBasket && <BasketCrumb inTrash={inTrash} />}
      {edit ? (
        <button type="button" className={titleClass} title="Upravit košík" onClick={edit}>
          {title}
        </button>
      ) : (
        <span className={titleClass}>{title}</span>
      )}
      {!isBasket && !inTrash && (
        <IconButton
          className={fav ? "basket-star is-on" : "basket-star"}
          icon={<Star />}
          label={fav ? "Odebrat z oblíbených" : "Přidat do oblíbených"}
          onClick={() => toggleListFavorite(id)}
        />
      )}
      {inTrash && <Chip>V koši</Chip>}
      {isShared && (
        <Chip>
          <Share2 />
          Sdíleno
        </Chip>
      )}
    </PageToolbar>
  );
}

/** The way up, as soon as there is a page to go to. */
export function BasketCrumb({ inTrash }: { inTrash: boolean }) {
  const { navigate } = useNavigation();
  const route = inTrash ? "trash" : "baskets";
  if (!routeIsBuilt(route)) return null;
  return (
    <>
      <button type="button" className="basket-crumb" onClick={() => navigate(route)}>
        {inTrash ? "Koš" : "Košíky"}
      </button>
      <ChevronRight className="basket-crumb__mark" />
    </>
  );
}
