/*
 * Checks the purge on stored texts: "kvelo_v1__u1" has "apiKey" only as a value, the broken text
 * can't be parsed, and "kvelo_v1x" lacks the "__" of an account's copy.
 */
import { expect, it } from "vitest";
import { purgeStoredApiKeys } from "./purgeStoredApiKeys";

it("removes the key from the copies of all accounts and touches nothing else", async () => {
  const texts = {
    kvelo_v1: '{"apiKey":"secret","theme":"dark"}',
    kvelo_v1__anon: '{"apiKey":"","lists":[]}',
    kvelo_v1__u1: '{"lists": [{"name": "apiKey"}]}',
    kvelo_v1__broken: '{"apiKey"',
    kvelo_v1x: '{"apiKey":"not ours"}',
  };
  Object.assign(localStorage, texts);
  await purgeStoredApiKeys();
  expect({ ...localStorage }).toEqual({
    ...texts,
    kvelo_v1: '{"theme":"dark"}',
    kvelo_v1__anon: '{"lists":[]}',
  });
});
