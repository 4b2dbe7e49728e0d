import { fillStorage } from "./fillStorage";
import { household, people } from "./household";

// `npm run dev` runs this before the app, so that the first visit is signed in as Jana.
const session = JSON.parse(document.getElementById("sample-session")?.textContent ?? "null");
if (session) fillStorage({ tree: JSON.stringify(household), owner: people.jana.sub, session });
localStorage.setItem("zelvio_gdpr_consent", '"seen"');
