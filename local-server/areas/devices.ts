import { z } from "zod";
import { text } from "../fields.ts";
import { type Area, operation } from "../operation.ts";

export const devices: Area = {
  name: "devices",
  operations: {
    // This server sends no push messages, so it has no use for the token.
    RegisterDeviceToken: operation({ model: z.object({ token: text, platform: text }) }, () => {}),
  },
};
