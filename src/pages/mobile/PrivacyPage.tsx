import { LegalPage } from "../../legal/LegalPage";
import { PRIVACY_UPDATED_ISO } from "../../legal/legalDocument";
import { privacyPolicy } from "../../legal/privacyPolicy";

export default function PrivacyPage() {
  return <LegalPage name="privacy" translations={privacyPolicy} updated={PRIVACY_UPDATED_ISO} />;
}
