import { afterEach, expect, it, vi } from "vitest";
import { markRegisterIntent } from "../../auth/registerIntent";
import { anonOwner, getSandboxOwner, setSandboxOwner } from "../../auth/sandboxOwner";
import { startAccount, tree } from "../testAccount";
import { watchAccountSandbox } from "./accountSwitch";

afterEach(() => vi.useRealTimers());

it("asks again when the server fails during the check of a new account", async () => {
  vi.useFakeTimers();
  let isDown = true;
  startAccount({ migrationDone: true }, [], () => (isDown ? 503 : undefined));
  setSandboxOwner(anonOwner);
  markRegisterIntent();
  const stop = watchAccountSandbox();
  await vi.advanceTimersByTimeAsync(29_000);
  isDown = false;
  expect(getSandboxOwner()).toBe(anonOwner);
  await vi.advanceTimersByTimeAsync(1000);
  expect([getSandboxOwner(), tree().migrationDone]).toEqual(["u1", false]);
  stop();
});
