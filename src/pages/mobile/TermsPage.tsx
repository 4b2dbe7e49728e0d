import { LegalPage } from "../../legal/LegalPage";
import { TERMS_UPDATED_ISO } from "../../legal/legalDocument";
import { termsOfUse } from "../../legal/termsOfUse";

export default function TermsPage() {
  return <LegalPage name="terms" translations={termsOfUse} updated={TERMS_UPDATED_ISO} />;
}
