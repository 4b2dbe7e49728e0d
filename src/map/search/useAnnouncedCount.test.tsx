import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, onTestFinished, vi } from "vitest";
import { suggestMapyPlaces } from "../../sync/calls/mapy";
import { useSuggestions } from "./usePlaceSearch";

vi.mock("../../sync/calls/mapy");

function Search({ query }: { query: string }) {
  useSuggestions(query, { enabled: true, getNear: () => null });
  return null;
}

it("announces how many places were found once, after the typing pauses", async () => {
  vi.useFakeTimers();
  vi.mocked(suggestMapyPlaces).mockImplementation(async (query) =>
    Array(9 - query.length).fill({}),
  );
  const root = createRoot(document.createElement("div"));
  onTestFinished(() => {
    act(() => root.unmount());
    vi.useRealTimers();
  });

  for (const query of ["pe", "pek", "peka"]) {
    act(() => root.render(<Search query={query} />));
    await act(() => vi.advanceTimersByTimeAsync(600));
  }
  expect(document.body.textContent).toBe("");
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(document.body.textContent).toBe("5 míst");
});
