import { api } from "../api";

/* The operator's calls. Their bodies are flat, and any field of a reply may be missing. */

export interface AiChoice {
  id: string;
  label?: string;
  /** The length of a prompt. */
  characters?: number;
}

export interface AiSetting {
  options?: AiChoice[];
  selectedId?: string;
}

export interface AiCost {
  calls?: number;
  costCzk?: number | string;
}

export interface AiUsageSlice extends AiCost {
  operation?: string;
  promptVersion?: string | null;
}

export interface AiUsageReport extends AiCost {
  periodLabel?: string;
  users?: (AiCost & { userId: number | string; label?: string; slices?: AiUsageSlice[] })[];
}

const call = <Reply>(operation: string, body = {}) =>
  api.post(`/api/admin/${operation}`, body) as Promise<Reply | null>;

export async function getAdminAccess(): Promise<boolean> {
  return (await call<{ isAdmin?: unknown }>("GetAdminAccess"))?.isAdmin === true;
}

async function modelCall(operation: string, body?: object): Promise<AiSetting> {
  const reply = await call<{ models?: AiChoice[]; selectedModelId?: string }>(operation, body);
  return { options: reply?.models, selectedId: reply?.selectedModelId };
}

async function promptCall(operation: string, body?: object): Promise<AiSetting> {
  const reply = await call<{ prompts?: AiChoice[]; selectedPromptId?: string }>(operation, body);
  return { options: reply?.prompts, selectedId: reply?.selectedPromptId };
}

export const getAiModelSettings = () => modelCall("GetAiModelSettings");
export const setAiModel = (modelId: string) => modelCall("SetAiModel", { modelId });
export const getParsePromptSettings = () => promptCall("GetParsePromptSettings");
export const setParsePrompt = (promptId: string) => promptCall("SetParsePrompt", { promptId });
export const getAiUsage = () => call<AiUsageReport>("GetAiUsage");
