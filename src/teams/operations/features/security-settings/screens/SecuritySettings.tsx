import { FormPage } from '@app/teams/platform/features/sign-in/parts/FormPage';
import { DeviceSection } from '../parts/DeviceSection';
import { PasskeySection } from '../parts/PasskeySection';

/** How the member gets in, and where they are in. */
export default function SecuritySettings() {
  return (
    <FormPage testID="security-settings" title="Security">
      <PasskeySection />
      <DeviceSection />
    </FormPage>
  );
}
