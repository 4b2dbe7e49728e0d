import { householdOn } from "../dev/household";
import { addDemoSamples } from "../local-server/samples";
import { startServer } from "../local-server/server";
import { optionsFromEnv } from "../local-server/services";
import { SetupError } from "../local-server/setupError";
import { freshBuild } from "./build";

// No fallback port: browser storage is per origin, and the tokens name it as their issuer.
const port = Number(process.env.PORT || 4170);
const options = optionsFromEnv("zelvio.sqlite");

try {
  const root = await freshBuild();
  const { origin, backend } = await startServer({ root, port, ...options });
  if (options.samples) {
    // Only a device knows what the money went on, so a new one couldn't account for any spending.
    const household = householdOn(new Date());
    addDemoSamples(backend.db, { ...household, budget: { ...household.budget, spent: 0 } });
  }
  console.log(`Kvelo: ${origin}`);
} catch (error) {
  if ((error as NodeJS.ErrnoException).code === "EADDRINUSE") {
    console.error(`Port ${port} is taken. Stop the program that uses it, or name another in PORT.`);
  } else if (error instanceof SetupError) console.error(error.message);
  else throw error;
  process.exit(1);
}
