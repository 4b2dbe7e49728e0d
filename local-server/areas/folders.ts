import type { Area } from "../operation.ts";
import { folderModel, folders } from "../records/folders.ts";
import { ownRecords } from "./ownRecords.ts";

// Lists and recipes of a deleted folder need no update: their replies leave an unknown folder out.
export const folderArea: Area = {
  name: "folders",
  operations: ownRecords("Folder", folders, folderModel),
};
