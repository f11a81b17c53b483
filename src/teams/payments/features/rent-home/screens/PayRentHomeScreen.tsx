import { HomeList } from '@app/shared/tabs/HomeList';
import { useHomeScreenLogic } from '@app/shared/tabs/use-home-screen-logic';
import { AuthTabShellLoading } from '@app/teams/platform/features/auth/AuthTabShellLoading';
import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import { selectHomeGeneration } from '@core/features/unit-connection/state';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { crashReporting } from '@platform/crash-reporting';
import { memo } from 'react';
import { useSelector } from 'react-redux';
import { MortgageClaimPopups } from '../../mortgage-claim/MortgageClaimPopups';
import { PayRentTab } from '../parts/PayRentTab';
import { RentHeader } from '../parts/RentHeader';
import { RentPages } from '../parts/RentPages';

const PayRentRedesign = () => (
  <>
    <RentHeader />
    {/* The key drops what the pages remember of a former home. */}
    <HomeList key={useSelector(selectHomeGeneration)}>
      <RentPages>
        <PayRentTab />
      </RentPages>
    </HomeList>
    <MortgageClaimPopups />
  </>
);

/** The home tab on which rent is paid. */
function PayRentHomeScreen({ route }: ScreenProps<'RentHome'>) {
  useHomeScreenLogic({ homeTab: HomeTabNames.RentHome, deeplinkParams: route.params });
  const isLoading = useAuthTabShellLoading();
  return isLoading ? <AuthTabShellLoading /> : <PayRentRedesign />;
}

export default crashReporting.profiled(memo(PayRentHomeScreen), 'PayRentTab');
