import { Page } from "framework7-react";
import { useState } from "react";
import { useCategories } from "../../catalogue/useCategories";
import { CategoryChips } from "../../lists/home/CategoryChips";
import { allCategories, homeGroups, usedCategories } from "../../lists/home/homeGroups";
import { ListShelves } from "../../lists/home/ListShelves";
import { MoreFeatures } from "../../lists/home/MoreFeatures";
import { useFolders } from "../../lists/useFolders";
import { useLists } from "../../lists/useLists";
import { useSettings } from "../../state/useSettings";

export default function HomePage() {
  const { lists, activeList } = useLists();
  const { folders } = useFolders();
  const { categories } = useCategories();
  const { prefs } = useSettings();
  const [chosen, setChosen] = useState(allCategories);

  const used = usedCategories(lists);
  const category = used.has(chosen) ? chosen : allCategories;
  const groups = homeGroups({ lists, activeList, folders, prefs, category });
  return (
    <Page name="home">
      <ListShelves groups={groups}>
        <CategoryChips
          categories={categories.filter(({ key }) => used.has(key))}
          chosen={category}
          onChoose={setChosen}
        />
      </ListShelves>
      <MoreFeatures />
    </Page>
  );
}
