import { ArrowRight, Check } from "lucide-react";
import { isTestHost } from "../../../state/previewMode";
import "../../ds/buttons";
import { ModalField, modalInputClass } from "../../ds/formParts";
import { SignInButtons } from "./SignInButtons";
import { openPreviewLogin, useSignInActions } from "./useSignInActions";
import { WelcomeAppPreview } from "./WelcomeAppPreview";
import "./WelcomeDesktop.css";

const points = [
  "Košíky a seznamy na počítači i v telefonu",
  "Společné nákupy s rodinou",
  "Recepty, kalendář a rozpočet na jednom místě",
];

const buttonClasses = { login: "ds-button ds-button--primary", register: "ds-button" };

export default function WelcomeDesktop() {
  return (
    <div className="ds welcome-desk">
      <main className="welcome-desk__card">
        <div className="welcome-desk__login">
          <p className="welcome-desk__brand">
            <img src="/brand/logo-mark-on-light.svg" width={28} height={28} alt="" />
            Zelvio
          </p>
          {isTestHost() ? <WelcomeDemoForm /> : <WelcomeLoginPanel />}
          <p className="welcome-desk__note">
            Data se ukládají v zařízení. Po přihlášení se synchronizují mezi tvými zařízeními.
          </p>
        </div>
        <WelcomeAppPreview />
      </main>
    </div>
  );
}

function WelcomeLoginPanel() {
  const { busy, run } = useSignInActions();
  return (
    <div className="welcome-desk__main">
      <h1 className="ds-title">Uspořádej si vše důležité.</h1>
      <p className="welcome-desk__lead">
        Nákupy, úkoly, cesty i drobnosti. Jeden přehledný prostor pro tvůj den.
      </p>
      <SignInButtons busy={busy} onPress={run} classNames={buttonClasses} />
      <ul className="welcome-desk__points">
        {points.map((point) => (
          <li key={point}>
            <Check className="ds-icon" />
            {point}
          </li>
        ))}
      </ul>
    </div>
  );
}

function WelcomeDemoForm() {
  return (
    <form className="welcome-desk__main" noValidate autoComplete="off" onSubmit={openPreviewLogin}>
      <h1 className="ds-title">Přihlášení</h1>
      <p className="welcome-desk__lead">Ukázkový účet — údaje vyplňovat nemusíš.</p>
      <ModalField label="E-mail">
        <input className={modalInputClass} type="email" placeholder="jana@example.cz" />
      </ModalField>
      <ModalField label="Heslo">
        <input className={modalInputClass} type="password" placeholder="••••••••" />
      </ModalField>
      <button type="submit" className={buttonClasses.login}>
        Přihlásit
        <ArrowRight />
      </button>
    </form>
  );
}
