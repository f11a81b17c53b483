import { AuthTabShellLoading } from '@app/teams/platform/features/auth/AuthTabShellLoading';
import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { HomeList } from '@app/teams/platform/features/home-tabs/parts/HomeList';
import { useHomeScreenLogic } from '@app/teams/platform/features/home-tabs/use-home-screen-logic';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { crashReporting } from '@platform/crash-reporting';
import { memo } from 'react';
import { PayRentTab } from '../parts/PayRentTab';
import { RentHeader } from '../parts/RentHeader';

const PayRentRedesign = () => (
  <>
    <HomeList>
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
