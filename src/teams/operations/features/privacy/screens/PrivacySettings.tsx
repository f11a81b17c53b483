import { FormPage } from '@app/teams/platform/features/sign-in/parts/FormPage';
import { AccountManagementBlock } from '../parts/AccountManagementBlock';
import { PrivacyBlock } from '../parts/PrivacyBlock';

/** Links from letters and older messages lead here. */
export default function PrivacySettingsScreen() {
  return (
    <FormPage testID="privacy-settings" title="Privacy settings">
      <PrivacyBlock />
      <AccountManagementBlock />
    </FormPage>
  );
}
