import { household, session } from "./household";

// `npm run dev` puts this before the program, so that the first start has something to show.
if (localStorage.getItem("kvelo_v1") === null) {
  localStorage.setItem("kvelo_v1", JSON.stringify(household));
}
sessionStorage.setItem("oidc.default", JSON.stringify(session));
localStorage.setItem("zelvio_gdpr_consent", '"seen"');
