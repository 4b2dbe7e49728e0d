import { Page } from "framework7-react";
import { useLocale } from "../shell/appearance/useLocale";
import { SubHeader } from "../shell/navigation/SubHeader";
import { useNavigation } from "../shell/navigation/useNavigation";
import { type LegalTranslations, privacyUpdatedLabel } from "./legalDocument";
import { renderLegal } from "./renderLegal";
import "./LegalPage.css";

interface LegalPageProps {
  name: string;
  translations: LegalTranslations;
  /** YYYY-MM-DD */
  updated: string;
}

export function LegalPage({ name, translations, updated }: LegalPageProps) {
  const { up } = useNavigation();
  const { locale } = useLocale();
  const doc = translations[locale === "en" ? "en" : "cs"];
  return (
    <Page name={name}>
      <SubHeader title={doc.title} subtitle={doc.subtitle} onBack={up} />
      <article className="pane legal-text">
        <p className="legal-updated">{privacyUpdatedLabel(locale, updated)}</p>
        {renderLegal({ doc, locale })}
      </article>
    </Page>
  );
}
