import { Page } from '@kit/screen/Page';
import { AccountManagementBlock } from '../parts/AccountManagementBlock';
import { PrivacyBlock } from '../parts/PrivacyBlock';

/** Links from letters and older messages lead here. */
export default function PrivacySettingsScreen() {
  return (
    <Page testID="privacy-settings" heading="Privacy settings">
      <PrivacyBlock />
      <AccountManagementBlock />
    </Page>
  );
}
