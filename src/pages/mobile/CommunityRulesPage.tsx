import { Page } from "framework7-react";
import {
  communityRules,
  rulesIntroduction,
  rulesUpdated,
  rulesVersion,
} from "../../community/communityRules";
import "../../legal/LegalPage.css";
import { privacyUpdatedLabel } from "../../legal/legalDocument";
import { renderLegal } from "../../legal/renderLegal";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

export default function CommunityRulesPage() {
  const { up } = useNavigation();
  return (
    <Page name="community-rules">
      <SubHeader title={communityRules.title} subtitle={communityRules.subtitle} onBack={up} />
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: nothing else here takes the focus, which scrolling by keyboard needs */}
      <article className="pane legal-text" tabIndex={0}>
        <p className="legal-updated">
          {privacyUpdatedLabel("cs", rulesUpdated)} · verze {rulesVersion}
        </p>
        <section>
          <p>{rulesIntroduction}</p>
        </section>
        {renderLegal({ doc: communityRules })}
      </article>
    </Page>
  );
}
