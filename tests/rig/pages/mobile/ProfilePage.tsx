// The real page, in the build that has an update server.
export { default } from "../../../../src/pages/mobile/ProfilePage";
