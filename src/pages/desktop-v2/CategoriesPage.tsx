import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { ListChecks, Loader, Plus, Sparkles, Tag, Trash } from "lucide-react";
import { useState } from "react";
import { CategoryTableRow } from "../../catalogue/CategoryTableRow";
import { categoryTexts } from "../../catalogue/categoryTexts";
import {
  categoryTaskAtom,
  generateCategoriesFromLists,
  hasItemsAtom,
  itemCountsAtom,
  seedBasicCategories,
} from "../../catalogue/generateCategories";
import { useCategories } from "../../catalogue/useCategories";
import { AnimatePresence } from "../../shell/ds/animation";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { ItemCategory } from "../../state/types";
import "../../shell/controls/SpinnerIcon.css";
import "./CategoriesPage.css";

export default function CategoriesPage() {
  const { navigate } = useNavigation();
  const { categories, remove, replaceAll } = useCategories();
  const itemCounts = useAtomValue(itemCountsAtom);
  const [deleteTarget, setDeleteTarget] = useState<ItemCategory | "all" | null>(null);

  const keep = () => setDeleteTarget(null);
  const confirm = () => {
    if (deleteTarget === "all") replaceAll([]);
    else if (deleteTarget) remove(deleteTarget.key);
    keep();
  };

  return (
    <Page name="categories" className="ds ds-page" pageContent={false}>
      <CategoriesToolbar count={categories.length} onRemoveAll={() => setDeleteTarget("all")} />
      <div className="ds-page__body">
        <div className="ds-column categories-column">
          <h1 className="ds-title ds-title--page">Kategorie</h1>
          <p>Sekce v košíku podle regálů. Nové položky zařadí AI automaticky.</p>
          <p className="ds-muted">{categoryTexts.note}</p>
          {categories.length === 0 ? (
            <div className="ds-empty categories-empty">
              <PulseIcon icon={<Tag />} />
              <b>Zatím žádné kategorie</b>
              <span>Vygeneruj základní nebo přidej vlastní.</span>
            </div>
          ) : (
            <div className="ds-rows categories-table">
              <AnimatePresence initial={false}>
                {categories.map((category) => (
                  <CategoryTableRow
                    key={category.key}
                    category={category}
                    itemCount={itemCounts.get(category.key) ?? 0}
                    onEdit={() => navigate("categoryEdit", { key: category.key })}
                    onRemove={() => setDeleteTarget(category)}
                  />
                ))}
              </AnimatePresence>
            </div>
          )}
        </div>
      </div>
      <Modal open={deleteTarget !== null} onClose={keep} confirming>
        {deleteTarget && (
          <ConfirmDialog
            title={deleteTarget === "all" ? "Smazat všechny kategorie?" : "Smazat kategorii?"}
            text={
              deleteTarget === "all"
                ? "Položky v košících zůstanou, jen ztratí zařazení."
                : categoryTexts.removeConfirmation(deleteTarget.name)
            }
            onCancel={keep}
            onConfirm={confirm}
          />
        )}
      </Modal>
    </Page>
  );
}

interface CategoriesToolbarProps {
  count: number;
  onRemoveAll: () => void;
}

function CategoriesToolbar({ count, onRemoveAll }: CategoriesToolbarProps) {
  const { navigate } = useNavigation();
  const task = useAtomValue(categoryTaskAtom);
  const hasItems = useAtomValue(hasItemsAtom);
  const spinner = <Loader className="btn-spinner" />;
  return (
    <PageToolbar
      right={
        <>
          <ToolbarButton
            icon={task === "seed" ? spinner : <Sparkles />}
            onClick={seedBasicCategories}
          >
            Vygenerovat základní
          </ToolbarButton>
          {hasItems && (
            <ToolbarButton
              icon={task === "generate" ? spinner : <ListChecks />}
              onClick={generateCategoriesFromLists}
            >
              Vygenerovat z košíků
            </ToolbarButton>
          )}
          {count > 0 && (
            <IconButton
              icon={<Trash />}
              label="Odstranit všechny kategorie"
              onClick={() => task === null && onRemoveAll()}
            />
          )}
          <ToolbarButton primary icon={<Plus />} onClick={() => navigate("categoryNew")}>
            Nová kategorie
          </ToolbarButton>
        </>
      }
    >
      <span className="ds-page-toolbar__title">
        Kategorie <span className="ds-muted">{count}</span>
      </span>
    </PageToolbar>
  );
}
