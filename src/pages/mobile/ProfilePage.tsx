import { Page } from "framework7-react";
import { ProfileGroups, SessionButton } from "../../settings/profile/ProfileGroups";
import {
  ProfileHeader,
  ProfileSummary,
  ProfileVersion,
} from "../../settings/profile/ProfileSummary";

export default function ProfilePage() {
  return (
    <Page name="profile">
      <ProfileHeader />
      <ProfileSummary />
      <ProfileGroups />
      <ProfileVersion />
      <SessionButton />
    </Page>
  );
}
