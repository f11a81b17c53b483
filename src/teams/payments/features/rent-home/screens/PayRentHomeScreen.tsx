import { PAYMENT_UNKNOWN_TEXT } from '@app/teams/payments/features/pay-rent/submission/handle-payment-error';
import { rentSubmission } from '@app/teams/payments/features/pay-rent/submission/rent-submission';
import { AuthTabShellLoading } from '@app/teams/platform/features/auth/AuthTabShellLoading';
import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { HomeList } from '@app/teams/platform/features/home-tabs/parts/HomeList';
import { useHomeScreenLogic } from '@app/teams/platform/features/home-tabs/use-home-screen-logic';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { crashReporting } from '@platform/crash-reporting';
import { memo } from 'react';
import { PayRentTab } from '../parts/PayRentTab';
import { RentHeader } from '../parts/RentHeader';

const PayRentRedesign = () => (
  <>
    <HomeList>
      <OpenAttemptNotice submission={rentSubmission} noun="payment" advice={PAYMENT_UNKNOWN_TEXT} />
      <PayRentTab />
    </HomeList>
    <RentHeader />
  </>
);

/** The home tab on which rent is paid. */
function PayRentHomeScreen({ route }: ScreenProps<'RentHome'>) {
  useHomeScreenLogic({ homeTab: HomeTabNames.RentHome, deeplinkParams: route.params });
  const isLoading = useAuthTabShellLoading();
  return isLoading ? <AuthTabShellLoading /> : <PayRentRedesign />;
}

export default crashReporting.profiled(memo(PayRentHomeScreen), 'PayRentTab');
