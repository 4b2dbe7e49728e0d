import { Page } from "framework7-react";
import { memo, useMemo, useState } from "react";
import { useCategories, useCategoryMap } from "../../catalogue/useCategories";
import { CategoryChips } from "../../lists/home/CategoryChips";
import { CountdownWidgets } from "../../lists/home/CountdownWidgets";
import { allCategories, homeGroups, usedCategories } from "../../lists/home/homeGroups";
import { ListShelves } from "../../lists/home/ListShelves";
import { MoreFeaturesGrid } from "../../lists/home/MoreFeaturesGrid";
import { useFolders } from "../../lists/useFolders";
import { useLists } from "../../lists/useLists";
import { HomeRecipes } from "../../recipes/overview/HomeRecipes";
import { PullToRefresh } from "../../shell/controls/PullToRefresh";
import { useDebouncedWhileCovered } from "../../shell/useDebouncedWhileCovered";
import { useFirstPaintDone } from "../../shell/useFirstPaintDone";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { usePullToRefresh } from "../../sync/usePullToRefresh";
import { GuideReplayCard } from "../../tour/GuideReplayCard";
import { LazyTips } from "../../tour/tips/LazyTips";

export default function HomePage() {
  const { homeView } = useSettings().prefs;
  const refresh = usePullToRefresh();
  const isPastStart = useFirstPaintDone();
  return (
    <Page name="home">
      <PullToRefresh onRefresh={refresh} wheel />
      <HomeView key={homeView} prefersRecipes={homeView === "recipes"} />
      {isPastStart && <BelowLists />}
    </Page>
  );
}

/** Below a start's first screen, so it renders after the lists. */
function BelowLists() {
  return (
    <>
      <MoreFeaturesGrid />
      <div className="section-title">
        <h2>Doporučené</h2>
      </div>
      <LazyTips />
      <div className="section-title">
        <h2>Průvodce</h2>
      </div>
      <GuideReplayCard />
    </>
  );
}

function HomeView({ prefersRecipes }: { prefersRecipes: boolean }) {
  const [showsRecipes, setShowsRecipes] = useState(prefersRecipes);
  const toLists = (
    <button type="button" className="btn btn--text" onClick={() => setShowsRecipes(false)}>
      Zobrazit košíky
    </button>
  );
  return (
    <>
      {showsRecipes && <HomeRecipes action={toLists} />}
      <CountdownWidgets />
      {!showsRecipes && <HomeLists />}
    </>
  );
}

function HomeLists() {
  const { lists, activeList } = useLists();
  const current = useMemo(() => ({ lists, activeList }), [lists, activeList]);
  return <ListOverview {...useDebouncedWhileCovered(current, "/")} />;
}

interface ListOverviewProps {
  lists: readonly ShoppingList[];
  activeList: ShoppingList | null;
}

const ListOverview = memo(function ListOverview({ lists, activeList }: ListOverviewProps) {
  const { folders } = useFolders();
  const { categories } = useCategories();
  const categoryMap = useCategoryMap();
  const { prefs } = useSettings();
  const [category, setCategory] = useState(allCategories);

  const used = usedCategories(lists, categoryMap);
  if (category !== allCategories && !used.has(category)) setCategory(allCategories);
  const groups = homeGroups({
    lists,
    activeList,
    folders,
    prefs,
    categories: categoryMap,
    category,
  });
  return (
    <ListShelves lists={lists} groups={groups}>
      <CategoryChips
        categories={categories.filter(({ key }) => used.has(key))}
        chosen={category}
        onChoose={setCategory}
      />
    </ListShelves>
  );
});
