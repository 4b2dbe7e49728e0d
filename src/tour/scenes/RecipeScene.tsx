import { ProductIcon } from "../../catalogue/ProductIcon";
import { counted } from "../../utils/counted";
import { Heading, Reveal, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./RecipeScene.css";

const ingredients = ["Lilek", "Rajčata", "Mozzarella", "Rukola"];
const count = ingredients.length;

const initial = { card: false, named: false, meta: false, shown: 0, action: false };
const beats: Beat<typeof initial>[] = [
  { ms: 500, card: true },
  { ms: 700, named: true },
  { ms: 600, meta: true },
  { ms: 450, shown: 1 },
  { ms: 350, shown: 2 },
  { ms: 350, shown: 3 },
  { ms: 350, shown: 4 },
  { ms: 700, action: true },
  { ms: 1800 },
];

export default function RecipeScene({ active }: SceneProps) {
  const { card, named, meta, shown, action } = useSceneState(active, initial, beats);
  return (
    <Scene className="recipe-scene">
      <Reveal on={card} className="recipe-scene-card color-1" data-named={named}>
        <Heading
          icon="🥗"
          name={named ? "Salát s pečeným lilkem" : "…"}
          meta={
            <Reveal on={meta}>
              Oběd · ⏱ 40 min · {counted(count, "ingredience", "ingredience", "ingrediencí")}
            </Reveal>
          }
        />
        <div className="recipe-scene-ingredients">
          {ingredients.slice(0, shown).map((name) => (
            <span key={name} className="scene-pane scene-enter">
              <span className="scene-icon">
                <ProductIcon name={name} />
              </span>
              {name}
            </span>
          ))}
        </div>
      </Reveal>
      <Reveal on={action}>
        <span className="scene-button" data-on>
          <span aria-hidden>🧺</span> Do košíku · {counted(count, "položka", "položky", "položek")}
        </span>
      </Reveal>
    </Scene>
  );
}
