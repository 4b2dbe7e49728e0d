/*
 * Checks that `sortByName` uses Czech collation, where "Ch" is a letter of its own after "H", and
 * breaks ties by comparing server ids as numbers, whether stored as 3 or "2".
 */
import { expect, it } from "vitest";
import { sortByName } from "./nameOrder";

it("follows the Czech alphabet, then the server id", () => {
  const names = ["Dobroty", "Čaje", "Chleba", "Cukrárna", "Hračky"];
  const rows = [
    ...names.map((name) => ({ name, serverId: 3 })),
    { name: "Čaje", serverId: "2" },
    {},
  ];
  expect(sortByName(rows).map(({ name, serverId }) => `${name} ${serverId}`)).toEqual([
    "undefined undefined",
    "Cukrárna 3",
    "Čaje 2",
    "Čaje 3",
    "Dobroty 3",
    "Hračky 3",
    "Chleba 3",
  ]);
});
