import { expect, it } from "vitest";
import type { AuthState } from "../state/types";
import { authWithoutSession, authWithProfile } from "./authState";

const nobody: AuthState = { mode: "none", user: null };
const avatar = { kind: "emoji", emoji: "🦊" } as const;
const jana = { sub: "jana", name: "Janička", avatar };

it.each([
  [
    { given_name: "Jana", family_name: "Nováková", name: "jn", gender: " Female" },
    { name: "Jana Nováková", initials: "JN", email: "", gender: "female" },
  ],
  [
    { name: "Jan Petr Malý", email: "jan@example.cz", gender: "other" },
    { name: "Jan Petr Malý", initials: "JP", email: "jan@example.cz" },
  ],
  [{ preferred_username: "eva" }, { name: "eva", initials: "E", email: "eva" }],
  [{}, { name: "", initials: "?", email: "" }],
])("maps the profile %o", (profile, user) => {
  expect(authWithProfile(nobody, { sub: "s", ...profile })).toEqual({
    mode: "logged",
    user: { sub: "s", ...user },
  });
});

it("keeps local fields for the same subject only", () => {
  const logged: AuthState = { mode: "logged", user: jana };
  const profile = { sub: "jana", name: "Jana" };
  expect(authWithProfile(logged, profile)).toBe(logged);
  const expired = authWithoutSession(logged);
  expect(expired).toEqual({ mode: "none", user: jana });
  expect(authWithProfile(expired, profile).user).toMatchObject({ name: "Jana", avatar });
  expect(authWithProfile(logged, { sub: "petr" }).user).not.toHaveProperty("avatar");
});

it("ends the legacy anonymous mode and leaves a preview alone", () => {
  expect(authWithoutSession({ mode: "anon", user: jana })).toEqual(nobody);
  const preview: AuthState = { mode: "preview", user: null };
  expect(authWithoutSession(preview)).toBe(preview);
  expect(authWithProfile(preview, { sub: "jana" })).toBe(preview);
});
