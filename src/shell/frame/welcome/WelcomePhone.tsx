import { ChevronLeft } from "lucide-react";
import { useState } from "react";
import { isTestHost } from "../../../state/previewMode";
import { BrandName } from "../../controls/BrandName";
import { SignInButtons } from "./SignInButtons";
import { openPreviewLogin, useSignInActions } from "./useSignInActions";
import { WelcomeIllustration } from "./WelcomeIllustration";
import "./WelcomePhone.css";

const chips = [
  ["✓", "Přehledné"],
  ["◐", "Rychlé"],
  ["○", "Zdarma"],
];

const buttonClasses = {
  login: "btn btn--primary btn--wide welcome-main-button",
  register: "btn btn--text btn--wide",
};

/** The welcome screen of the mobile and classic desktop layouts. */
export default function WelcomePhone() {
  const demoHost = isTestHost();
  const [demoFormShown, setDemoFormShown] = useState(demoHost);
  const { busy, run } = useSignInActions();
  return (
    <main className="welcome">
      {demoFormShown ? (
        <DemoAccountForm onBack={() => setDemoFormShown(false)} />
      ) : (
        <div className="welcome-column">
          <BrandName idPrefix="wm" />
          <WelcomeIllustration />
          <h1>
            Uspořádej si <em>vše důležité</em>.
          </h1>
          <p className="welcome-sub">
            Nákupy, úkoly, cesty i drobnosti.
            <br />
            Jeden přehledný prostor pro tvůj den.
          </p>
          <ul className="welcome-chips">
            {chips.map(([sign, label]) => (
              <li key={label}>
                <b aria-hidden>{sign}</b> {label}
              </li>
            ))}
          </ul>
          <SignInButtons
            busy={busy}
            onPress={demoHost ? () => setDemoFormShown(true) : run}
            classNames={buttonClasses}
          />
        </div>
      )}
    </main>
  );
}

const demoFields = [
  { type: "email", label: "E-mail", icon: "✉️" },
  { type: "password", label: "Heslo", icon: "🔒" },
];

function DemoAccountForm({ onBack }: { onBack: () => void }) {
  return (
    <form
      className="welcome-column welcome-demo"
      noValidate
      autoComplete="off"
      onSubmit={openPreviewLogin}
    >
      <button type="button" className="icon-btn icon-btn--plate" aria-label="Zpět" onClick={onBack}>
        <ChevronLeft />
      </button>
      <h1>Přihlášení</h1>
      <p className="welcome-sub">Ukázkový účet — údaje vyplňovat nemusíš.</p>
      {demoFields.map(({ type, label, icon }) => (
        <div key={type} className="welcome-field">
          <span aria-hidden>{icon}</span>
          <input className="field" type={type} placeholder={label} aria-label={label} />
        </div>
      ))}
      <button type="submit" className={buttonClasses.login}>
        Přihlásit
      </button>
    </form>
  );
}
