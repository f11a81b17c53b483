import { useOtherHomesPayments } from '@app/shared/home/use-other-homes-payments';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { HeaderAction } from '@kit/screen/PageHeader';

/** For the header of a home's own autopay: leads to those of other homes. */
export function OtherAutopays() {
  const { navigateTo } = useZelkNavigation();
  if (!useOtherHomesPayments().payments?.length) return null;
  return (
    <HeaderAction>
      <ButtonLink content="See all" size="small" onPress={() => navigateTo('AutopayList')} />
    </HeaderAction>
  );
}
