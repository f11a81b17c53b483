import { Redirect } from '@app/navigation/Redirect';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useIsRental } from '@core/features/residence/use-is-rental';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FullscreenSuccess } from '@kit/screen/FullscreenSuccess';

export default function RentCreditSuccessScreen({ route }: ScreenProps<'RentCreditSuccess'>) {
  const { navigation } = useZelkNavigation();
  const { invalidateAvailablePoints } = useLoyalty();
  const isRental = useIsRental();
  if (route.params?.creditValue === undefined) return <Redirect to="RentCredit" />;

  function done() {
    // A second press would close two more screens.
    if (!navigation.isFocused()) return;
    invalidateAvailablePoints();
    // This screen took the review's place; the one that opened the review closes with it.
    navigation.pop(2);
  }

  const amount = toCurrencyString(route.params.creditValue);
  return (
    <FullscreenSuccess
      header={`${isRental ? 'Rent' : 'Payment'} credit issued`}
      body={`Your ${isRental ? 'rent' : 'payment'} credit of ${amount} has been issued and will be automatically applied to your next${isRental ? ' rent' : ''} payment.`}
      onClose={done}
    />
  );
}
