import { setNonce } from "get-nonce";
import { pageNonce } from "../../utils/pageNonce";
import "./base.css";

// Radix's scroll lock injects a style element, which needs the CSP nonce.
setNonce(pageNonce());
