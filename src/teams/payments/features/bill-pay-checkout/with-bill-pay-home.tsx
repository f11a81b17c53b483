import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { ResidentUnit } from '@core/features/residence/types';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getOpenAttempts, isNews } from '@core/services/submission/open-attempts';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { type ComponentType, useEffect, useEffectEvent } from 'react';
import { useRentSubmission } from '../housing-checkout/submission/rent-submission';
import { useKeptPayment } from '../payment-method/use-kept-payment';

/** A reload during a payment lands on its form. The Rent tab is where the member learns what became of it. */
function useLeaveAfterReload(hasHome: boolean) {
  const { navigation } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const submission = useRentSubmission();
  const leave = useEffectEvent(() => {
    const tabs = navigation.getState()?.routes.find(({ name }) => name === 'HomeTabs');
    const isFromRent = tabs !== undefined && getFocusedRouteNameFromRoute(tabs) === 'RentHome';
    if (!isFromRent && getOpenAttempts(submission.name).some(isNews)) returnToRent();
  });
  useEffect(() => {
    if (hasHome) leave();
  }, [hasHome]);
}

/** The page of a mortgage with the partner servicer shows no other ways to pay, so none can be set up there. */
const hasBillPay = ({ inNetwork, isMortgage }: ResidentUnit) => !inNetwork && !isMortgage;

/** A link can open a bill pay screen before the home has loaded, or for a home without bill pay. */
export function withBillPayHome<Props extends object>(Screen: ComponentType<Props>) {
  return function BillPayHomeGate(props: Props) {
    const returnToRent = useReturnToRent();
    const { home, status, error, retry } = useLoadedHome(hasBillPay);
    useLeaveAfterReload(Boolean(home));
    useKeptPayment();

    if (home && hasBillPay(home)) return <Screen {...props} />;
    return (
      <Page title="Bill pay">
        {status === 'loading' && <LoadingRows />}
        {status === 'failed' && (
          <ErrorState
            title="We couldn’t load your home"
            text="Check your connection and try again."
            onRetry={retry}
            error={error}
          />
        )}
        {status === 'loaded' && (
          <EmptyState
            icon="house-simple-regular"
            title={home ? 'Not available for this home' : 'Choose your home first'}
            text={home ? 'Go to the Rent tab to see how you can pay.' : 'You can choose or add it on the Rent tab.'}
            action={{ label: 'Go to Rent', onPress: returnToRent }}
          />
        )}
      </Page>
    );
  };
}
