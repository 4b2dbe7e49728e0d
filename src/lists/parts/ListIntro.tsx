import { ItemPhotos } from "../../photos/ItemPhotos";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ShoppingList } from "../../state/types";
import { CartDesc } from "./CartDesc";

/** A list's description and photos, shown above its items. */
export function ListIntro({ list }: { list: ShoppingList }) {
  const photos = normalizePhotoRefs(list.photos);
  const ids = photos.map(({ id }) => id);
  const srcById = usePhotoSources(ids, "[DetailPage] načtení fotek košíku selhalo");
  return (
    <>
      <CartDesc text={list.description} />
      {photos.length > 0 && <ItemPhotos photos={photos} srcById={srcById} readOnly />}
    </>
  );
}
