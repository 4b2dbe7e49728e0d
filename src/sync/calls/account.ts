import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

export interface UserNameState {
  /** The name shown in the community; empty while none is set. */
  userName: string;
  /** True from the user's first publication on. */
  isLocked: boolean;
}

export async function getMyUserName(): Promise<UserNameState> {
  return userNameOf(await api.post("/api/account/GetMyUserName", {}), "");
}

export async function updateMyUserName(userName: string): Promise<UserNameState> {
  return userNameOf(await api.post("/api/account/UpdateMyUserName", { userName }), userName);
}

export async function deleteMyAccount(): Promise<void> {
  await api.post("/api/account/DeleteMyAccount", {});
}

function userNameOf(reply: unknown, fallback: string): UserNameState {
  const { userName, isLocked } = isRecord(reply) ? reply : {};
  return {
    userName: typeof userName === "string" ? userName : fallback,
    isLocked: isLocked === true,
  };
}
