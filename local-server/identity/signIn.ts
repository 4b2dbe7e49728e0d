import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from "node:crypto";
import { promisify } from "node:util";
import { z } from "zod";
import type { Database } from "../database.ts";
import { type Account, accounts, addAccount } from "../records/accounts.ts";
import { Refusal } from "../refusal.ts";

export const minPasswordLength = 8;

const derive = promisify<string, string, number, ScryptOptions, Buffer>(scrypt);

/** One of the settings that OWASP recommends: 16 MB of memory for each hash. */
const hash = (password: string, salt: string) =>
  derive(password.normalize(), salt, 32, { N: 2 ** 14, r: 8, p: 5 });

const registration = z.object({
  name: z.string().trim().min(1, "Vyplň své jméno.").max(100, "Jméno je příliš dlouhé."),
  email: z.email("Tohle nevypadá jako e-mail."),
  password: z.string().min(minPasswordLength, `Heslo musí mít aspoň ${minPasswordLength} znaků.`),
});

function fieldsOf(form: URLSearchParams) {
  const field = (name: string) => form.get(name) ?? "";
  const email = field("email").trim().toLowerCase();
  return { name: field("name"), email, password: field("password") };
}

export async function register(db: Database, form: URLSearchParams): Promise<Account> {
  const { data, error } = registration.safeParse(fieldsOf(form));
  if (!data) throw new Refusal(400, error.issues[0]?.message ?? "");
  const salt = randomBytes(16).toString("hex");
  const passwordHash = `${salt}:${(await hash(data.password, salt)).toString("hex")}`;
  if (accounts(db).has("email", data.email)) {
    // A second press of the button comes with the right password.
    return signIn(db, form).catch(() => {
      throw new Refusal(400, "Účet s tímto e-mailem už existuje.");
    });
  }
  return addAccount(db, { name: data.name, email: data.email, passwordHash });
}

type Tries = Map<string, { count: number; pausedUntil: number }>;

const freeTries = 10;
const longestPauseMinutes = 16;

/** Wrong passwords in a row, by e-mail address, whether or not it has an account. */
const triesByServer = new WeakMap<Database, Tries>();

function triesOf(db: Database): Tries {
  const tries = triesByServer.get(db) ?? new Map();
  triesByServer.set(db, tries);
  return tries;
}

/** Counts a try before its password is checked, so that parallel ones don't escape the pause. */
function countTry(tries: Tries, email: string): void {
  const { count, pausedUntil } = tries.get(email) ?? { count: 0, pausedUntil: 0 };
  const minutesLeft = Math.ceil((pausedUntil - Date.now()) / 60_000);
  if (minutesLeft > 0) {
    throw new Refusal(429, `Příliš mnoho pokusů. Zkus to znovu za ${minutesLeft} min.`);
  }
  const pause = Math.min(2 ** (count + 1 - freeTries), longestPauseMinutes);
  tries.set(email, {
    count: count + 1,
    pausedUntil: count + 1 < freeTries ? 0 : Date.now() + pause * 60_000,
  });
}

export async function signIn(db: Database, form: URLSearchParams): Promise<Account> {
  const { email, password } = fieldsOf(form);
  const tries = triesOf(db);
  countTry(tries, email);
  const account = accounts(db).find("email", email);
  const [salt = "", kept] = account?.passwordHash?.split(":") ?? [];
  // Hashed for an unknown e-mail too, so that both refusals take equally long.
  const given = await hash(password, salt);
  if (account && kept && timingSafeEqual(given, Buffer.from(kept, "hex"))) {
    tries.delete(email);
    return account;
  }
  throw new Refusal(400, "Nesprávný e-mail nebo heslo.");
}
