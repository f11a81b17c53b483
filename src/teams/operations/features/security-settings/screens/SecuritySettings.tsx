import { Page } from '@kit/screen/Page';
import { DeviceSection } from '../parts/DeviceSection';
import { PasskeySection } from '../parts/PasskeySection';

/** How the member gets in, and where they are in. */
export default function SecuritySettings() {
  return (
    <Page testID="security-settings" heading="Security">
      <PasskeySection />
      <DeviceSection />
    </Page>
  );
}
