import type { Server } from "node:http";
import { people } from "../dev/household.ts";
import { accounts } from "./records/accounts.ts";
import { addDemoSamples } from "./samples.ts";
import { mountServices, optionsFromEnv } from "./services.ts";

/**
 * The services inside Vite's server. They keep a file of their own, apart from that of `npm start`.
 * @public Vite loads it by its path.
 */
export function mountDevServices(server: Server) {
  const options = optionsFromEnv("dev.sqlite");
  const { answer, backend, identity } = mountServices(server, options);
  if (options.samples) addDemoSamples(backend.db);
  const hasJana = () => options.samples && accounts(backend.db).find("userId", people.jana.sub);
  return {
    answer,
    sampleSession: async () => (hasJana() ? identity.sessionOf(people.jana.sub) : null),
  };
}
