import { expect, it } from "vitest";
import { useGreeting } from "./useGreeting";

it.each([
  ["00:30", "Dobré ráno"],
  ["10:59", "Dobré ráno"],
  ["11:00", "Dobré odpoledne"],
  ["17:59", "Dobré odpoledne"],
  ["18:00", "Dobrý večer"],
])("greets at %s", (time, greeting) => {
  expect(useGreeting(new Date(`2026-05-04T${time}`))).toBe(greeting);
});
