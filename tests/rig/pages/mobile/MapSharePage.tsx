export { AddressSheet as default } from "../../AddressPage";
