// @vitest-environment node
import { createHash } from "node:crypto";
import { once } from "node:events";
import { mkdtemp, readdir, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { expect, it, onTestFinished, vi } from "vitest";
import { WebSocket } from "ws";
import { createBackend } from "./backend";
import { register, signIn } from "./identity/signIn";
import { addSamples } from "./samples";
import { type ServerOptions, startServer } from "./server";

const verifier = "v".repeat(43);
const eva = { name: "Eva Malá", email: "Eva@example.cz", password: "dlouhé heslo" };

async function start(options: Partial<ServerOptions> = {}) {
  const server = await startServer({ root: "public", samples: true, ...options });
  let closed: Promise<void> | undefined;
  const close = () => (closed ??= server.close());
  onTestFinished(close);
  addSamples(server.backend.db);

  // No connection is kept for a server that may be restarted.
  const send = (path: string, init: RequestInit = {}) =>
    fetch(new URL(path, server.origin), {
      redirect: "manual",
      ...init,
      headers: { connection: "close", ...init.headers },
    });
  const redirect_uri = `${server.origin}/authentication/callback`;
  const postForm = (path: string, fields: Record<string, string>) =>
    send(path, {
      method: "POST",
      body: new URLSearchParams({ client_id: "zelvio.client", ...fields }),
    });

  /** Goes through the sign-in page as a browser would; gives the code, or the page that refused. */
  async function authorize(form: Record<string, string>, params: Record<string, string> = {}) {
    const query = new URLSearchParams({
      client_id: "zelvio.client",
      response_type: "code",
      scope: "openid profile offline_access",
      prompt: "login",
      redirect_uri,
      code_challenge: createHash("sha256").update(verifier).digest("base64url"),
      code_challenge_method: "S256",
      ...params,
    });
    const started = await send(`/connect/authorize?${query}`);
    const next = (response: Response) => response.headers.get("location");
    if (!next(started)?.startsWith("/connect/")) return { page: await started.text() };
    const cookie = started.headers.getSetCookie().map((text) => text.split(";")[0]);
    const headers = { cookie: cookie.join("; ") };
    const body = new URLSearchParams(form);
    const sent = await send(String(next(started)), { method: "POST", headers, body });
    expect(sent.status).toBe(303);
    const resumed = await send(String(next(sent)), { headers });
    if (!next(resumed)) return { page: await resumed.text() };
    return { code: String(new URL(String(next(resumed))).searchParams.get("code")) };
  }

  const exchange = (code = "", code_verifier = verifier) =>
    postForm("/connect/token", {
      grant_type: "authorization_code",
      code,
      code_verifier,
      redirect_uri,
    });

  return {
    ...server,
    close,
    send,
    postForm,
    authorize,
    exchange,
    signIn: async (...form: Parameters<typeof authorize>) =>
      (await exchange((await authorize(...form)).code)).json(),
    refresh: (refresh_token: string) =>
      postForm("/connect/token", { grant_type: "refresh_token", refresh_token }),
    api: (token: string, operation: string, body = "{}") =>
      send(`/api/${operation}`, {
        method: "POST",
        headers: { authorization: `Bearer ${token}` },
        body,
      }),
  };
}

it("registers, and keeps the account, its records and its tokens over a restart", async () => {
  const folder = await mkdtemp(join(tmpdir(), "zelvio-"));
  onTestFinished(() => rm(folder, { recursive: true }));
  const file = join(folder, "zelvio.sqlite");
  const first = await start({ file });
  const tokens = await first.signIn(eva, { acr_values: "register" });
  await first.api(tokens.access_token, "folders/CreateFolder", '{"model":{"name":"Chata"}}');
  await first.close();

  const second = await start({ file, port: Number(new URL(first.origin).port) });
  const folders = await second.api(tokens.access_token, "folders/GetFolders");
  expect((await folders.json()).items).toMatchObject([{ name: "Chata" }]);
  expect((await second.refresh(tokens.refresh_token)).status).toBe(200);
  const again = await second.signIn(eva);
  const headers = { authorization: `Bearer ${again.access_token}` };
  expect(await (await second.send("/connect/userinfo", { headers })).json()).toMatchObject({
    given_name: "Eva",
    family_name: "Malá",
    email: "eva@example.cz",
  });
  for (const name of await readdir(folder)) {
    expect(await readFile(join(folder, name), "utf8")).not.toContain(eva.password);
  }
});

it("names the file of a damaged database", async () => {
  const file = join(await mkdtemp(join(tmpdir(), "zelvio-")), "zelvio.sqlite");
  onTestFinished(() => rm(dirname(file), { recursive: true }));
  await writeFile(file, "not a database".repeat(100));
  expect(() => createBackend({ file })).toThrow(`${file} can't be used: file is not a database.`);
});

it.each<[Record<string, string>, Record<string, string>, string]>([
  [eva, {}, "Nesprávný e-mail nebo heslo."],
  [{ email: "jana@example.cz", password: "" }, {}, "Nesprávný e-mail nebo heslo."],
  [{ ...eva, email: "jana@example.cz" }, { acr_values: "register" }, "už existuje"],
  [{ ...eva, password: "krátké" }, { acr_values: "register" }, "Heslo musí mít aspoň 8 znaků."],
  [{ ...eva, email: '"><b>' }, { acr_values: "register" }, 'value="&#34;&#62;&#60;b&#62;"'],
  [{ sample: "u1" }, { redirect_uri: "https://example.com/" }, "Přihlášení se nepovedlo"],
  [{ sample: "u1" }, { client_id: "other" }, "Přihlášení se nepovedlo"],
])("refuses the sign-in %j %j", async (form, params, text) => {
  expect((await (await start()).authorize(form, params)).page).toContain(text);
});

it("gives a registered account only to its password", async () => {
  const server = await start();
  await server.signIn(eva, { acr_values: "register" });
  const userId = (await server.identity.accountOf((await server.signIn(eva)).access_token))?.userId;
  expect(userId).toBeDefined();
  const wrong = { ...eva, password: "jiné heslo" };
  for (const form of [wrong, { ...eva, password: "", sample: String(userId) }]) {
    expect((await server.authorize(form)).page).toContain("Nesprávný e-mail nebo heslo.");
  }
  // A second press of the button sends the registration again.
  const again = await server.signIn(eva, { acr_values: "register" });
  expect((await server.identity.accountOf(again.access_token))?.userId).toBe(userId);
  const refused = await server.authorize(wrong, { acr_values: "register" });
  expect(refused.page).toContain("už existuje");
});

it("pauses sign-in for an address after ten wrong passwords, each time for longer", async () => {
  const { backend } = await start();
  const tryWith = (password: string) =>
    signIn(backend.db, new URLSearchParams({ ...eva, password })).then(
      ({ name }) => name,
      ({ message }) => message,
    );
  await register(backend.db, new URLSearchParams(eva));
  vi.useFakeTimers({ toFake: ["Date"] });
  onTestFinished(() => void vi.useRealTimers());

  await Promise.all(Array.from({ length: 10 }, () => tryWith("špatné heslo")));
  expect(await tryWith(eva.password)).toContain("za 1 min.");
  vi.advanceTimersByTime(60_000);
  expect(await tryWith("špatné heslo")).toContain("Nesprávný");
  expect(await tryWith(eva.password)).toContain("za 2 min.");
  vi.advanceTimersByTime(120_000);
  expect(await tryWith(eva.password)).toBe(eva.name);
});

it("takes a code once and with its verifier, and a refresh token until it is revoked", async () => {
  const server = await start();
  const newCode = async () => (await server.authorize({ sample: "u2" })).code;
  expect((await server.exchange(await newCode(), "w".repeat(43))).status).toBe(400);
  const code = await newCode();
  expect([(await server.exchange(code)).status, (await server.exchange(code)).status]).toEqual([
    200, 400,
  ]);

  const tokens = await server.signIn({ sample: "u2" });
  expect((await server.api(tokens.id_token, "folders/GetFolders")).status).toBe(401);
  for (const token of [tokens.access_token, tokens.refresh_token]) {
    expect((await server.postForm("/connect/revocation", { token })).status).toBe(200);
  }
  expect((await server.refresh(tokens.refresh_token)).status).toBe(400);
});

it("accepts a social network's token only when a test has named it", async () => {
  const server = await start();
  const exchange = () =>
    server.postForm("/connect/token", { grant_type: "google_token", id_token: "g" });
  expect((await exchange()).status).toBe(400);
  server.backend.switches.socialTokens = { g: "novy@example.cz" };
  expect((await exchange()).status).toBe(200);
});

it.each([true, false])("offers stored samples only while they are on (%s)", async (samples) => {
  const server = await start({ samples });
  const { code } = await server.authorize({ sample: "u1" });
  const preview = (await server.send("/nahled")).headers.get("location");
  expect([Boolean(code), /^\/p\/\w{32}$/.test(String(preview))]).toEqual([samples, samples]);
});

it("answers bad requests with a message", async () => {
  const server = await start();
  const { access_token: token } = await server.signIn({ sample: "u1" });
  for (const [status, response] of [
    [400, server.api(token, "folders/GetFolders", "{")],
    [413, server.api(token, "folders/GetFolders", " ".repeat(17 * 2 ** 20))],
    [413, server.api("", "folders/GetFolders", " ".repeat(100_000))],
    [404, server.api(token, "folders/constructor")],
    [401, server.api(`${token}x`, "folders/GetFolders")],
    [405, server.send("/api/folders/GetFolders")],
    [401, server.send("/hubs/list/negotiate", { method: "POST" })],
  ] as const) {
    const reply = await response;
    expect([reply.status, await reply.json()]).toEqual([status, { message: expect.any(String) }]);
  }
});

it("sends hub events to signed-in users, and outlives malformed frames", async () => {
  const server = await start();
  const { access_token } = await server.signIn({ sample: "u2" });
  const handshake = '{"protocol":"json","version":1}\u001e';
  async function connect(token = access_token) {
    const socket = new WebSocket(
      `${server.origin.replace("http", "ws")}/hubs/list?access_token=${token}`,
    );
    await once(socket, "open");
    return socket;
  }
  await expect(connect("forged")).rejects.toThrow("401");
  for (const frame of [
    "{",
    "null\u001e",
    "{}\u001e",
    `${handshake}null\u001e`,
    " ".repeat(100_000),
  ]) {
    const socket = await connect();
    socket.send(frame);
    await once(socket, "close");
  }

  const socket = await connect();
  socket.send(handshake);
  await once(socket, "message");
  const tick = { id: 101, model: { isChecked: true } };
  server.backend.call({ userId: "u1" }, "/api/shopping-list-items/UpdateShoppingListItem", tick);
  const [message] = await once(socket, "message");
  expect(JSON.parse(String(message).slice(0, -1))).toMatchObject({
    target: "item.updated",
    arguments: [{ sourceUserKey: "u1", item: { id: 101, isChecked: true } }],
  });
});

it("closes while a hub connection is being opened", async () => {
  const server = await start();
  const { access_token } = await server.signIn({ sample: "u2" });
  const { accountOf } = server.identity;
  const closing = new Promise<void>((resolve) => {
    vi.spyOn(server.identity, "accountOf").mockImplementation((token) => {
      resolve(server.close());
      return accountOf(token);
    });
  });
  const address = `${server.origin.replace("http", "ws")}/hubs/list?access_token=${access_token}`;
  new WebSocket(address).on("error", () => {});
  await closing;
});
