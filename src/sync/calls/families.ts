import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

export interface MyFamily {
  id: NonNullable<ServerId>;
  name: string;
  members: { userId?: string | null; name?: string | null; email?: string | null }[];
}

/** The families that the user belongs to. */
export async function getMyFamilies(): Promise<MyFamily[]> {
  const reply = await api.post("/api/families/GetMyFamilies", {});
  const families = isRecord(reply) && (reply.families ?? reply.items);
  if (!Array.isArray(families)) return [];
  return families
    .filter(isRecord)
    .flatMap(({ id, name, members }) =>
      typeof id === "number" || typeof id === "string"
        ? { id, name: String(name ?? ""), members: Array.isArray(members) ? members : [] }
        : [],
    );
}
