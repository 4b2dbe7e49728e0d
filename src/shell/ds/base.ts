import { setNonce } from "get-nonce";
import { pageNonce } from "../../utils/pageNonce";
import "./base.css";

// The dialogs' scroll lock writes a style element.
setNonce(pageNonce());
