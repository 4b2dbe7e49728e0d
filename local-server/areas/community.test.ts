// @vitest-environment node
import { beforeEach, expect, it, vi } from "vitest";
import { household, tripList } from "../../dev/household";
import { type Backend, createBackend } from "../backend";
import { addSamples } from "../samples";

const [jana, tomas, petr] = ["u1", "u2", "u3"] as const;
const trip = { shoppingListId: 80 };
const photo = { dataUrl: "data:image/png;base64,AAAA" };

let backend: Backend;

function call(userId: string, operation: string, body: object = {}) {
  const path = operation.includes("/") ? operation : `community/${operation}`;
  // biome-ignore lint/suspicious/noExplicitAny: each test knows the reply that it asks for
  return backend.call({ userId }, `/api/${path}`, body) as { status: number; body: any };
}

const publish = (more = {}) =>
  call(jana, "PublishShoppingList", { ...trip, acceptRules: true, ...more });
const state = () => call(jana, "GetCommunityPublishState", trip).body.state;
const changeItem = (model: object) =>
  call(jana, "shopping-list-items/UpdateShoppingListItem", { id: 8000, model });
const find = (body: object) => call(petr, "GetCommunityLists", body).body;
function opened(userId: string) {
  const [{ id = 999 } = {}] = find({ search: "jana_z" }).lists;
  return call(userId, "GetCommunityListById", { id }).body.list;
}

beforeEach(() => {
  backend = createBackend();
  addSamples(backend.db, { ...household, lists: [tripList] });
  return () => {
    vi.useRealTimers();
    backend.close();
  };
});

it("pages, sorts and searches the catalogue, and counts an area whatever the search", () => {
  expect(find({})).toMatchObject({ lists: { length: 20 }, hasMore: true });
  expect(find({ skip: 40 })).toMatchObject({ lists: { length: 5 }, hasMore: false });
  const scores: number[] = find({ sort: "topRated" }).lists.map(
    (list: { likeCount: number; dislikeCount: number }) => list.likeCount - list.dislikeCount,
  );
  expect(scores).toEqual([...scores].sort((a, b) => b - a));
  expect(find({ search: "PRAZIRNA" }).lists).toHaveLength(5);

  const brno = { lat: 49.1948, lng: 16.6086, radiusKm: 10 };
  const { lists, placesInArea } = find(brno);
  expect(lists).toHaveLength(18);
  expect(find({ ...brno, search: "nic takového" })).toEqual({
    lists: [],
    hasMore: false,
    placesInArea,
  });
});

it("publishes a snapshot under the user name only, and locks that name", () => {
  const placePhotos = [{ itemId: 8000, photos: [photo] }];
  expect(publish({ placePhotos, customSymbols: { swim: "🐟" } }).body.moderation.isApproved).toBe(
    true,
  );
  const list = opened(petr);
  expect(list).toMatchObject({ shoppingListId: null, isMine: false, viewCount: 1 });
  expect(list.places).toMatchObject([{ photos: [photo] }, { symbol: "emoji:🐟" }, { photos: [] }]);
  expect(JSON.stringify(list)).not.toMatch(/Nováková|@|u1|itemId/);
  expect([opened(petr), opened(jana)]).toMatchObject([{ viewCount: 1 }, { ...trip, viewCount: 1 }]);
  expect(call(jana, "account/GetMyUserName").body.isLocked).toBe(true);
});

it.each([
  ["an SVG", [{ dataUrl: "data:image/svg+xml;base64,AAAA" }]],
  ["another host", [{ dataUrl: "https://example.com/a.png" }]],
  ["five photos", Array(5).fill(photo)],
])("refuses photos: %s", (_, photos) => {
  expect(publish({ placePhotos: [{ itemId: 8000, photos }] }).status).toBe(400);
});

it("keeps the snapshot through a refusal, and ids and votes through a new publication", () => {
  publish();
  const { id: communityListId, places } = opened(petr);
  const ratePlace = (userId: string, vote: number) =>
    call(userId, "RateCommunityListPlace", { communityListPlaceId: places[0].id, vote });
  expect(ratePlace(jana, 1).status).toBe(403);
  expect(ratePlace(petr, 1).body.list).toMatchObject({ likeCount: 1, myVote: null });
  expect([ratePlace(tomas, 1), ratePlace(tomas, -1), ratePlace(tomas, -1)]).toMatchObject(
    [2, 1, 1].map((likeCount, n) => ({ body: { list: { likeCount, dislikeCount: n % 2 } } })),
  );

  changeItem({ isChecked: true });
  expect(state().isOutdated).toBe(false);
  changeItem({ name: "U babičky" });
  expect(publish().body).toMatchObject({
    state: { isPublished: true, isOutdated: true },
    moderation: { isApproved: false, reasons: [{ code: "PRIVATE_PLACE", place: "U babičky" }] },
  });
  expect(opened(petr).places[0].name).toBe("Hřiště U Draka");

  changeItem({ name: "Dračí hřiště" });
  expect(publish().body.state.isOutdated).toBe(false);
  expect(opened(petr)).toMatchObject({
    id: communityListId,
    places: [{ name: "Dračí hřiště", myVote: 1 }, {}, {}],
  });
});

it("withdraws a deleted list, which stays readable for a week", () => {
  publish();
  call(jana, "shopping-lists/DeleteShoppingList", { id: 80 });
  expect(state()).toMatchObject({ isPublished: false, isWithdrawn: true });
  call(jana, "shopping-lists/PermanentlyDeleteShoppingList", { id: 80 });
  const { id, isWithdrawn } = opened(petr);
  expect(isWithdrawn).toBe(true);
  vi.useFakeTimers({ now: Date.now() + 7 * 24 * 3_600_000 });
  expect(call(petr, "GetCommunityListById", { id }).body).toEqual({ list: null });
});

it("removes a deleted account's publications and votes at once", () => {
  publish();
  const { id } = opened(petr);
  const { likeCount } = call(jana, "RateCommunityList", { communityListId: 1, vote: 1 }).body.list;
  call(jana, "account/DeleteMyAccount");
  expect(call(petr, "GetCommunityListById", { id }).body.list).toBeNull();
  expect(call(petr, "GetCommunityListById", { id: 1 }).body.list.likeCount).toBe(likeCount - 1);
});
