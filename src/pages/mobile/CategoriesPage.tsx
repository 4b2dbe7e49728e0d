import { Page } from "framework7-react";
import { CategoryList } from "../../catalogue/CategoryList";
import { CategoryTasks } from "../../catalogue/CategoryTasks";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function CategoriesPage() {
  const { navigate, up } = useNavigation();
  return (
    <Page name="categories">
      <SubHeader title="Kategorie" subtitle="Jeden seznam pro vše" onBack={up} />
      <CategoryTasks />
      <div className="section-title">
        <h2>Moje kategorie</h2>
        <button type="button" className="btn btn--text" onClick={() => navigate("categoryNew")}>
          + Přidat
        </button>
      </div>
      <CategoryList onEdit={(key) => navigate("categoryEdit", { key })} />
    </Page>
  );
}
