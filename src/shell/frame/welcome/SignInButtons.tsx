import { ArrowRight } from "lucide-react";
import { SpinnerIcon } from "../../controls/SpinnerIcon";
import type { SignInAction } from "./useSignInActions";

interface SignInButtonsProps {
  busy: SignInAction | null;
  onPress: (action: SignInAction) => void;
  classNames: Record<SignInAction, string>;
}

export function SignInButtons({ busy, onPress, classNames }: SignInButtonsProps) {
  const props = (action: SignInAction) => ({
    className: classNames[action],
    disabled: busy !== null,
    "aria-busy": busy === action,
    onClick: () => onPress(action),
  });
  return (
    <>
      <button type="button" {...props("login")}>
        {busy === "login" ? "Otevírám přihlášení…" : "Přihlásit se"}
        {busy === "login" ? <SpinnerIcon /> : <ArrowRight />}
      </button>
      <button type="button" {...props("register")}>
        {busy === "register" && <SpinnerIcon />}
        {busy === "register" ? "Otevírám registraci…" : "Vytvořit účet zdarma"}
      </button>
    </>
  );
}
