import { useVenmoLinking } from '@app/shared/wallet/use-venmo-linking';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { StackActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useLinkedVenmo } from '../../venmo/use-linked-venmo';
import { VenmoBenefitsList, VenmoToZelkAnimation } from '../parts/linking';

function LinkVenmoAccountScreen({ route }: ScreenProps<'LinkVenmoAccount'>) {
  const { navigation } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { account, isFetching } = useLinkedVenmo();
  const { link, isBusy } = useVenmoLinking();
  const { addPaymentMethod } = useCurrentPaymentHome();

  const finish = useEffectEvent(async () => {
    // Paying works without the home's setting, so its failure doesn't hold the member up.
    await addPaymentMethod('VENMO').catch(() => {});
    if (!navigation.isFocused()) return;
    if (route.params?.source === 'checkout') navigation.dispatch(StackActions.popTo('SelectVenmoRecipient'));
    else goBack();
  });
  const isLinked = Boolean(account);
  // Whoever has gone elsewhere meanwhile is led on when they come back.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isLinked && isFocused) void finish();
  }, [isLinked, isFocused]);

  return (
    <BillPayScreenView
      testID="link-venmo"
      heading="Pay through Venmo"
      description="Link your Venmo account and we’ll send your payment straight to your landlord or association. If you rent, we may ask for a PDF of your lease before your first payment."
      action={{ content: 'Link Venmo', isLoading: isBusy || isFetching || isLinked, onPress: () => void link() }}
    >
      <VenmoToZelkAnimation />
      <VenmoBenefitsList />
    </BillPayScreenView>
  );
}

export default withBillPayHome(LinkVenmoAccountScreen);
