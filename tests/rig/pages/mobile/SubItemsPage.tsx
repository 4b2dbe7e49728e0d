export { AddressPage as default } from "../../AddressPage";
