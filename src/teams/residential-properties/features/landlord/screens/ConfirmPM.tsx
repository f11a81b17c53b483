import { CheckPayableSvg } from '@app/shared/payee/check-drawings';
import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { useFinishStep } from '../../add-home/use-finish-step';

const MAILING =
  'Add your landlord’s name and mailing address, and we can send them your rent by check. If you own your home, skip this step.';
const MAILING_NEEDS_CARD =
  'We can mail your rent by check if you have a Zelk Card. If you pay online or own your home, skip this step.';

export default function ConfirmPMScreen() {
  const { navigateTo } = useZelkNavigation();
  const finish = useFinishStep();
  const skip = () => finish('AddressAdded');
  return (
    <Page
      testID="confirm-pm"
      leave="close"
      onLeave={skip}
      heading="Who do you pay rent to?"
      description={useLacksZelkCard() ? MAILING_NEEDS_CARD : MAILING}
      footer={
        <>
          <Button content="Add my landlord" size="large" behavior="fill" onPress={() => navigateTo('PaymentPayable')} />
          <Button content="I’ll do this later" treatment="ghost" size="large" behavior="fill" onPress={skip} />
        </>
      }
    >
      <CheckPayableSvg payee="Your landlord" memo="Rent" />
    </Page>
  );
}
