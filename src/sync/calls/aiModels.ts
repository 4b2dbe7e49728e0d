import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

export const aiTierQuality = "quality";
export const aiTierEconomy = "economy";
export type AiTier = typeof aiTierQuality | typeof aiTierEconomy;

export interface AiTiers {
  /** For transcribing recordings and parsing text. */
  audioTier: AiTier;
  /** For reading photos. */
  visionTier: AiTier;
}

export interface AiModels extends AiTiers {
  canChooseAudio: boolean;
  canChooseVision: boolean;
}

export async function getMyAiModels(): Promise<AiModels | null> {
  return aiModelsOf(await api.post("/api/account/GetMyAiModels", {}));
}

export async function updateMyAiModels(model: AiTiers): Promise<AiModels | null> {
  return aiModelsOf(await api.post("/api/account/UpdateMyAiModels", { model }));
}

function aiModelsOf(reply: unknown): AiModels | null {
  if (!isRecord(reply) || !isRecord(reply.aiModels)) return null;
  const { audioTier, visionTier, canChooseAudio, canChooseVision } = reply.aiModels;
  const tierOf = (tier: unknown) => (tier === aiTierEconomy ? aiTierEconomy : aiTierQuality);
  return {
    audioTier: tierOf(audioTier),
    visionTier: tierOf(visionTier),
    canChooseAudio: canChooseAudio === true,
    canChooseVision: canChooseVision === true,
  };
}
