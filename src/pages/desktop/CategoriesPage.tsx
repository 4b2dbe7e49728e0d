import { Page } from "framework7-react";
import { CategoryList } from "../../catalogue/CategoryList";
import { CategoryTasks } from "../../catalogue/CategoryTasks";
import { useCategories } from "../../catalogue/useCategories";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./CategoriesPage.css";

export default function CategoriesPage() {
  const { navigate, up } = useNavigation();
  const { categories } = useCategories();
  const add = () => navigate("categoryNew");
  return (
    <Page name="categories" className="desk-page desk-page-categories">
      <SubHeader title="Kategorie" subtitle="Jeden seznam pro vše" onBack={up} />
      <div className="desk-categories">
        <aside>
          <div className="section-title">
            <h2>Hromadné akce</h2>
          </div>
          <CategoryTasks onAdd={add} />
        </aside>
        <div>
          <div className="section-title">
            <h2>Moje kategorie ({categories.length})</h2>
            <button type="button" className="btn btn--text" onClick={add}>
              + Přidat
            </button>
          </div>
          <CategoryList onEdit={(key) => navigate("categoryEdit", { key })} />
        </div>
      </div>
    </Page>
  );
}
