import { guideFlags } from "../state/types";

/** The flags are always written together; older stored states hold only some of them. */
export const guideFlagsSetTo = (value: boolean) =>
  Object.fromEntries(guideFlags.map((flag) => [flag, value]));
