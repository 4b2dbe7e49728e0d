/** Safari's engine on an iPhone, an iPad, which may call itself a Mac, or a recent Mac. */
export const isAppleBrowser = () => "standalone" in navigator;
