import { expect, it } from "vitest";
import { newItemFromUrl } from "./newItemFromUrl";

const read = (query: string) => newItemFromUrl(`/list/a/add${query}`, (code) => code === "bakery");
const place = { name: "", addr: "", lat: 50.1, lng: 14 };

it.each([
  ["", { name: "", addr: "", category: "" }],
  [
    "?name=R%2BB%20m%C3%A9dia+dom%C5%AF&category=ovoce",
    { name: "R+B média domů", addr: "", category: "ovoce" },
  ],
  ["?lat=50.1&lng=14&category=bakery", { ...place, category: "bakery" }],
  ["?lat=50.1&lng=14&category=ovoce", { ...place, category: "pin" }],
  ["?lat=50.1&lng=14&categoryId=lekarna", { ...place, category: "pharmacy" }],
  ["?lat=50.1&lng=", { name: "", addr: "", category: "" }],
])("reads %j", (query, item) => expect(read(query)).toEqual(item));
