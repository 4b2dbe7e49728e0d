import { generateKeyPairSync, randomBytes } from "node:crypto";
import type { JWK } from "jose";
import type { Adapter, AdapterPayload } from "oidc-provider";
import { type Database, query, table, upsert } from "../database.ts";

interface Artifact {
  /** Its kind and id: "RefreshToken:…". */
  name: string;
  grantId?: string;
  payload: AdapterPayload;
}

const artifacts = table<Artifact>()("oidcArtifacts", { name: "unique", grantId: "index" });

/** Keeps the provider's codes, grants and refresh tokens. The provider checks their expiry itself. */
export function adapterFor(db: Database, kind: string): Adapter {
  const rows = artifacts(db);
  const find = (id: string) => rows.find("name", `${kind}:${id}`);
  return {
    async upsert(id, payload) {
      // Without sessions every sign-in asks again, and a second account in the same browser doesn't
      // sign the first one out.
      if (kind === "Session") return;
      upsert(rows, "name", { name: `${kind}:${id}`, grantId: payload.grantId, payload });
    },
    find: async (id) => find(id)?.payload,
    findByUid: async () => undefined,
    findByUserCode: async () => undefined,
    async consume(id) {
      const row = find(id);
      const consumed = Math.floor(Date.now() / 1000);
      if (row) rows.update(row.id, { payload: { ...row.payload, consumed } });
    },
    async destroy(id) {
      const row = find(id);
      if (row) rows.remove(row.id);
    },
    async revokeByGrantId(grantId) {
      for (const row of rows.where("grantId", grantId)) rows.remove(row.id);
    },
  };
}

export function removeExpired(db: Database): void {
  query(db, "DELETE FROM oidcArtifacts WHERE data ->> '$.payload.exp' < unixepoch()");
}

const secrets = table<{ signingKey: JWK; cookieKey: string }>()("secrets", {});

/** Made at the first start, and kept so that a restart signs nobody out. */
export function keptSecrets(db: Database) {
  const [kept] = secrets(db).all();
  if (kept) return kept;
  const { privateKey } = generateKeyPairSync("ec", { namedCurve: "P-256" });
  return secrets(db).add({
    signingKey: privateKey.export({ format: "jwk" }),
    cookieKey: randomBytes(32).toString("hex"),
  });
}
