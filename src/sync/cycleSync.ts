import { currentState } from "../state/appState";
import { getMyMenstrualCycle } from "./calls/accountData";
import { cycleLogFromDto, cycleSettingsFromDto } from "./mappers";
import { cycleSettingsPayload } from "./payloads/cycle";
import { cycleLogOp } from "./recordOps";
import type { SyncOp } from "./syncOp";

const diaryFields = ["isPeriod", "painLevel", "mood", "note"];

/**
 * The server replaces the settings, or a day of the diary, as a whole. Returns the operation with the
 * fields that it doesn't change as the server has them: another device may have changed those.
 */
export async function rebaseCycleOp(op: SyncOp): Promise<SyncOp> {
  const { payload } = op;
  const changed = diaryFields.filter((field) => field in payload);
  const isWholeDay = !changed.length || changed.length === diaryFields.length;
  if (op.entity === "cycleLog" && isWholeDay) return op;

  const { settings, logs } = await getMyMenstrualCycle();
  if (op.entity === "cycleSettings") {
    const current = settings ? cycleSettingsFromDto(settings) : currentState().cycleSettings;
    return { ...op, payload: { ...cycleSettingsPayload(current), ...payload } };
  }
  const log = (logs ?? []).map(cycleLogFromDto).find(({ date }) => date === payload.date);
  const day = { ...cycleLogOp(log ?? { date: String(payload.date) }).payload, ...payload };
  const isEmpty = diaryFields.every((field) => (day[field] ?? "") === "");
  return { ...op, payload: { ...day, action: isEmpty ? "remove" : "upsert" } };
}
