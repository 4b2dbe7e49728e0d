import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

export interface FamilyName {
  id: NonNullable<ServerId>;
  name: string;
}

/** The families that the user belongs to. */
export async function getMyFamilies(): Promise<FamilyName[]> {
  const reply = await api.post("/api/families/GetMyFamilies", {});
  const families = isRecord(reply) && (reply.families ?? reply.items);
  if (!Array.isArray(families)) return [];
  return families
    .filter(isRecord)
    .flatMap(({ id, name }) =>
      typeof id === "number" || typeof id === "string" ? { id, name: String(name ?? "") } : [],
    );
}
