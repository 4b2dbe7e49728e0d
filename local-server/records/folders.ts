import { z } from "zod";
import { ofAccount, table } from "../database.ts";
import { optionalText, text } from "../fields.ts";

export const folderModel = z.object({ name: text, emoji: optionalText });

export const folders = table<z.output<typeof folderModel> & { ownerUserId: string }>()("folders", {
  ownerUserId: ofAccount,
});
