import { useSessionManagement } from '@app/teams/platform/features/device-sessions/use-session-management';
import { usePasskeyManagement } from '@app/teams/platform/features/passkeys/use-passkey-management';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Page } from '@kit/screen/Page';
import { DeviceSection } from '../parts/DeviceSection';
import { PasskeySection } from '../parts/PasskeySection';

/** How the member gets in, and where they are in. */
export default function SecuritySettings() {
  const passkeys = usePasskeyManagement();
  // Both load at once, though the devices show last.
  const sessions = useSessionManagement();
  // The passkeys would push another device's “Log out” under the finger, or their own “Delete” in place of “Create”.
  const isWaiting = useBriefWait(passkeys.isLoading);
  return (
    <Page testID="security-settings" heading="Security">
      <PasskeySection management={passkeys} isWaiting={isWaiting} />
      {!isWaiting && <DeviceSection management={sessions} />}
    </Page>
  );
}
