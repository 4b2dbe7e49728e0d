import type { MapyCategory } from "../../sync/calls/mapy";
import type { PlaceSearch } from "./usePlaceSearch";

const defaultMaxCategories = 6;

interface CategoryTilesProps {
  categories: readonly MapyCategory[];
  maxCategories: number;
  search: PlaceSearch;
}

export function CategoryTiles({ categories, maxCategories, search }: CategoryTilesProps) {
  const { chosen, setChosen } = search;
  const limit = maxCategories > 0 ? maxCategories : defaultMaxCategories;
  const isFull = chosen.length >= limit;
  const groups = [...new Set(categories.map(({ group }) => group))];

  function tile(category: MapyCategory) {
    const isChosen = chosen.includes(category);
    const others = chosen.filter((other) => other !== category);
    return (
      <button
        key={category.id}
        type="button"
        aria-pressed={isChosen}
        disabled={isFull && !isChosen}
        onClick={() => setChosen(isChosen ? others : [...others, category])}
      >
        <i aria-hidden>{category.icon}</i>
        {category.name}
      </button>
    );
  }

  return (
    <>
      <div className="map-search-types">
        {!groups.length && (
          <p className="map-search-status">
            Typy míst teď nejsou k dispozici — zkus napsat název nebo adresu.
          </p>
        )}
        {groups.map((name) => (
          <section key={name}>
            {name && <h2 className="map-search-title">{name}</h2>}
            <div className="map-search-tiles">
              {categories.filter(({ group }) => group === name).map(tile)}
            </div>
          </section>
        ))}
      </div>
      {chosen.length > 0 && (
        <div className="map-search-actions">
          {isFull && <p role="status">Víc než {limit} oblastí naráz nejde.</p>}
          <button type="button" className="btn" onClick={() => setChosen([])}>
            Zrušit výběr
          </button>
          <button
            type="button"
            className="btn btn--primary"
            disabled={search.loading}
            onClick={search.searchCategories}
          >
            Hledat ({chosen.length})
          </button>
        </div>
      )}
    </>
  );
}
