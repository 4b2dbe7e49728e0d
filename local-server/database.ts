import Sqlite from "libsql";
import { found } from "./refusal.ts";
import { SetupError } from "./setupError.ts";

export type Database = Sqlite.Database;
export type Stored<Row> = Row & { id: number };

/** How a key is indexed. A row is deleted together with the row that its key references. */
type Index = "index" | "unique" | { references: string };

/** Rows of this key go when their account is deleted. */
export const ofAccount = { references: "accounts (userId)" };

export interface Table<Row, Key extends keyof Row = never> {
  get(id: number): Stored<Row> | undefined;
  /** The first row with this value of an indexed key. */
  find(key: Key, value: string | number): Stored<Row> | undefined;
  /** Unlike `find`, this reads no row, and an account with a photo has hundreds of kB. */
  has(key: Key, value: string | number): boolean;
  /** Rows come in the order of their ids, here and from `all`. */
  where(key: Key, value: string | number): Stored<Row>[];
  all(): Stored<Row>[];
  add(row: Row, id?: number): Stored<Row>;
  update(id: number, changes: Partial<Row>): Stored<Row>;
  remove(id: number): void;
}

const schema = new Map<string, Record<string, Index>>();

/**
 * Declares a table of JSON rows; `openDatabase` creates it. The row type is given first, so that the
 * keys are inferred: `const notes = table<Note>()("notes", { userId: ofAccount })`, then
 * `notes(db).where("userId", userId)`.
 */
export function table<Row>() {
  return <Key extends keyof Row & string = never>(name: string, keys: Record<Key, Index>) => {
    schema.set(name, keys);
    return (db: Database): Table<Row, Key> => {
      const rows = (sql: string, ...values: (string | number | null)[]) =>
        query<{ id: number; data: string }>(db, sql, ...values).map(
          ({ id, data }): Stored<Row> => ({ ...JSON.parse(data), id }),
        );
      const select = `SELECT id, data FROM ${name}`;
      const get = (id: number) => rows(`${select} WHERE id = ?`, id)[0];
      const where = (key: Key, value: string | number) =>
        rows(`${select} WHERE ${key} = ? ORDER BY id`, value);
      return {
        get,
        where,
        find: (key, value) => where(key, value)[0],
        has: (key, value) => query(db, `SELECT 1 FROM ${name} WHERE ${key} = ?`, value).length > 0,
        all: () => rows(`${select} ORDER BY id`),
        add(row, id) {
          const insert = `INSERT INTO ${name} (id, data) VALUES (?, ?) RETURNING id, data`;
          return found(rows(insert, id ?? null, JSON.stringify(row))[0]);
        },
        update(id, changes) {
          const row = { ...found(get(id)), ...changes };
          query(db, `UPDATE ${name} SET data = ? WHERE id = ?`, JSON.stringify(row), id);
          return row;
        },
        remove: (id) => void query(db, `DELETE FROM ${name} WHERE id = ?`, id),
      };
    };
  };
}

/** Replaces the given fields of the row with this key, or adds the row. */
export function upsert<Row, Key extends keyof Row>(
  rows: Table<Row, Key>,
  key: Key,
  row: NoInfer<Row>,
): Stored<Row> {
  const known = rows.find(key, row[key] as string | number);
  return known ? rows.update(known.id, row) : rows.add(row);
}

const statements = new WeakMap<Database, Map<string, Sqlite.Statement<unknown[]>>>();

/** Runs a cached prepared statement. Binding a boolean would abort the process, hence the types. */
export function query<Row>(
  db: Database,
  sql: string,
  ...values: (string | number | null)[]
): Row[] {
  const cache = statements.get(db) ?? new Map<string, Sqlite.Statement<unknown[]>>();
  const statement = cache.get(sql) ?? db.prepare(sql);
  statements.set(db, cache.set(sql, statement));
  return statement.all(values) as Row[];
}

/** SQLite's own errors, such as that of a full disk, don't name the file. */
function withFile(error: unknown, file: string): unknown {
  if (!(error instanceof Sqlite.SqliteError)) return error;
  return new SetupError(`The database ${file} can't be used: ${error.message}.`, { cause: error });
}

/** Opens or creates the file (":memory:" for none) with every table declared so far. */
export function openDatabase(file: string): Database {
  try {
    const db = new Sqlite(file);
    db.name = file;
    db.exec("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
    for (const [name, keys] of schema) migrate(db, name, keys);
    return db;
  } catch (error) {
    throw withFile(error, file);
  }
}

/** libsql's own `transaction` fails to roll back after a full disk, as SQLite has done so by itself. */
export function inTransaction<Result>(db: Database, work: () => Result): Result {
  db.exec("BEGIN");
  try {
    const result = work();
    db.exec("COMMIT");
    return result;
  } catch (error) {
    if (db.inTransaction) db.exec("ROLLBACK");
    throw withFile(error, db.name);
  }
}

/** Keys are generated columns, so a file of an older version gets new ones without a rewrite. */
function migrate(db: Database, name: string, keys: Record<string, Index>): void {
  // Without AUTOINCREMENT a new row would get the id of the last deleted one.
  db.exec(`CREATE TABLE IF NOT EXISTS ${name} (id INTEGER PRIMARY KEY AUTOINCREMENT, data TEXT)`);
  const columns = query<{ name: string }>(db, "SELECT name FROM pragma_table_xinfo(?)", name);
  for (const [key, index] of Object.entries(keys)) {
    if (columns.some((column) => column.name === key)) continue;
    const reference =
      typeof index === "object" ? `REFERENCES ${index.references} ON DELETE CASCADE` : "";
    db.exec(`BEGIN;
      ALTER TABLE ${name} ADD COLUMN ${key} AS (data ->> '${key}') ${reference};
      CREATE ${index === "unique" ? "UNIQUE" : ""} INDEX ${name}_${key} ON ${name} (${key});
      COMMIT`);
  }
}
