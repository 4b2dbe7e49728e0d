export interface ShareRequest {
  title: string;
  text: string;
  url: string;
}

/** Opens the phone's share sheet. Rejects when the user cancels it. */
export async function openShareSheet(request: ShareRequest): Promise<void> {
  const { Share } = await import("@capacitor/share");
  await Share.share(request);
}
