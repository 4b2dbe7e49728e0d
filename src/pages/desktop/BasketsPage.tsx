export { default } from "../mobile/BasketsPage";
