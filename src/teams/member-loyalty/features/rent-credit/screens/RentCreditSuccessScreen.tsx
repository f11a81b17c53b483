import { Redirect } from '@app/navigation/Redirect';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useProperty } from '@core/features/residence/use-property';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';

export default function RentCreditSuccessScreen({ route }: ScreenProps<'RentCreditSuccess'>) {
  const { navigation } = useZelkNavigation();
  const { invalidateAvailablePoints } = useLoyalty();
  const { isRental } = useProperty();
  if (route.params?.creditValue === undefined) return <Redirect to="RentCredit" />;

  function done() {
    invalidateAvailablePoints();
    navigation.pop(3);
  }

  const amount = toCurrencyString(route.params.creditValue);
  return (
    <ResultPage
      status="success"
      title={`${isRental ? 'Rent' : 'Payment'} credit issued`}
      text={`Your ${isRental ? 'rent' : 'payment'} credit of ${amount} has been issued and will be automatically applied to your next${isRental ? ' rent' : ''} payment.`}
      onDone={done}
    />
  );
}
