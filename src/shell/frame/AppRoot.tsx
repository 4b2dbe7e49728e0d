// First, so that Framework7's styles come before ours.
import "../framework7";

import { Provider } from "jotai";
import { pendingSocialProvider } from "../../auth/social/pendingSocialProvider";
import { dataNoticeOpenAtom } from "../../legal/consent";
import { PlaceParts } from "../../lists/placeParts";
import { type ParseLine, QuickAddParser } from "../../lists/quickAddParser";
import { whatsHereOpenAtom } from "../../map/whatsHereOpenAtom";
import { isNativeApp } from "../../native/platform";
import { SearchOverlay } from "../../search/SearchOverlay";
import { avatarCameraOpenAtom, avatarPhotoEditAtom } from "../../settings/avatar/avatarAtoms";
import { appStore } from "../../state/appState";
import { explorerAtom } from "../../state/explorer";
import { OnboardingCarousel } from "../../tour/OnboardingCarousel";
import { AfterFirstPage, framePart, onDemandPart } from "../framePart";
import { IntlRoot } from "../locale/LocaleProvider";
import { BusyGlow } from "./BusyGlow";
import { ErrorBoundary } from "./ErrorBoundary";
import { LayoutRoot } from "./LayoutRoot";
import { Splash } from "./splash/Splash";
import { useIsAuthCallbackPath } from "./start/authCallbackPath";

const SignInCallback = framePart("SignInCallback", () => import("../../auth/SignInCallback"));
const NativeSocialSignInTrap = framePart(
  "NativeSocialSignInTrap",
  () => import("../../auth/social/NativeSocialSignInTrap"),
);
const socialSignInAsked = isNativeApp() && pendingSocialProvider() !== null;
const CameraOverlay = onDemandPart(
  "CameraOverlay",
  avatarCameraOpenAtom,
  () => import("../../settings/avatar/CameraOverlay"),
);
const PhotoEditor = onDemandPart(
  "PhotoEditor",
  avatarPhotoEditAtom,
  () => import("../../settings/avatar/PhotoEditor"),
);
const ConsentBanner = onDemandPart(
  "ConsentBanner",
  dataNoticeOpenAtom,
  () => import("../../legal/ConsentBanner"),
);
const WhatsHereOverlay = onDemandPart(
  "WhatsHereOverlay",
  whatsHereOpenAtom,
  () => import("../../map/WhatsHereOverlay"),
);
const Explorer = onDemandPart("Explorer", explorerAtom, () => import("../../explorer/Explorer"));
const UpdateModal = framePart("UpdateModal", () => import("../updates/UpdateModal"));

const placeParts = {
  ItemPlacePicker: framePart("ItemPlacePicker", () => import("../../map/places/ItemPlacePicker")),
};

const parseQuickAdd: ParseLine = async (text, signal) =>
  (await import("../../voice/dictation/parseQuickAdd")).parseQuickAdd(text, signal);

/** The root component. On a sign-in callback URL it renders only the splash and the callback. */
export function AppRoot() {
  const signingIn = useIsAuthCallbackPath();
  return (
    <Provider store={appStore}>
      <BusyGlow />
      {!signingIn && socialSignInAsked && <NativeSocialSignInTrap />}
      {signingIn ? (
        <>
          <Splash />
          <SignInCallback />
        </>
      ) : (
        <IntlRoot>
          <ErrorBoundary>
            <QuickAddParser value={parseQuickAdd}>
              <PlaceParts value={placeParts}>
                <LayoutRoot />
              </PlaceParts>
            </QuickAddParser>
            <CameraOverlay />
            <PhotoEditor />
            <WhatsHereOverlay />
            <Explorer />
            <ConsentBanner />
            <OnboardingCarousel />
            <SearchOverlay />
            <AfterFirstPage>
              <UpdateModal />
            </AfterFirstPage>
          </ErrorBoundary>
        </IntlRoot>
      )}
    </Provider>
  );
}
