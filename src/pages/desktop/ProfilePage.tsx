import { Page } from "framework7-react";
import { ProfileGroups, SessionButton } from "../../settings/profile/ProfileGroups";
import {
  ProfileHeader,
  ProfileSummary,
  ProfileVersion,
} from "../../settings/profile/ProfileSummary";

export default function ProfilePage() {
  return (
    <Page name="profile" className="desk-page">
      <ProfileHeader />
      <div className="settings-columns">
        <div className="settings-columns-side">
          <ProfileSummary />
          <ProfileVersion />
        </div>
        <div className="settings-columns-main">
          <ProfileGroups desktop />
          <SessionButton />
        </div>
      </div>
    </Page>
  );
}
