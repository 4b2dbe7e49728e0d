import { Page } from "framework7-react";
import { memo, useDeferredValue, useState } from "react";
import { useCategories } from "../../catalogue/useCategories";
import { CategoryChips } from "../../lists/home/CategoryChips";
import { allCategories, homeGroups, usedCategories } from "../../lists/home/homeGroups";
import { ListShelves } from "../../lists/home/ListShelves";
import { MoreFeatures } from "../../lists/home/MoreFeatures";
import { useFolders } from "../../lists/useFolders";
import { useLists } from "../../lists/useLists";
import { useCurrentRoute } from "../../shell/useCurrentRoute";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";

export default function HomePage() {
  const { lists, activeList } = useLists();
  const isCovered = useCurrentRoute()?.path !== "/";
  // The page above is drawn first.
  const laterLists = useDeferredValue(lists);
  const laterActiveList = useDeferredValue(activeList);
  return (
    <Page name="home">
      <HomeLists
        lists={isCovered ? laterLists : lists}
        activeList={isCovered ? laterActiveList : activeList}
      />
      <MoreFeatures />
    </Page>
  );
}

interface HomeListsProps {
  lists: readonly ShoppingList[];
  activeList: ShoppingList | null;
}

const HomeLists = memo(function HomeLists({ lists, activeList }: HomeListsProps) {
  const { folders } = useFolders();
  const { categories } = useCategories();
  const { prefs } = useSettings();
  const [chosen, setChosen] = useState(allCategories);

  const used = usedCategories(lists);
  const category = used.has(chosen) ? chosen : allCategories;
  const groups = homeGroups({ lists, activeList, folders, prefs, category });
  return (
    <ListShelves lists={lists} groups={groups}>
      <CategoryChips
        categories={categories.filter(({ key }) => used.has(key))}
        chosen={category}
        onChoose={setChosen}
      />
    </ListShelves>
  );
});
