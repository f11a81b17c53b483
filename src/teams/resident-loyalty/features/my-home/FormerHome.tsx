import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useSelector } from 'react-redux';
import { AwardsRow, useAwardCount } from '../awards/parts/AwardsRow';
import { useRentReporting } from '../rent-reporting/hooks';

/** What a member keeps of a home that they have left: what its property awarded, and the reporting of its lease. */
export default function FormerHome() {
  const { navigateTo } = useZelkNavigation();
  const hasAwards = useAwardCount() > 0;
  const { records } = useRentReporting();
  const { isRental } = useCheckoutSettings();
  const hasRentedHome = useSelector(selectUnitUuid) !== undefined && isRental;
  // A rented home’s own payment page leads there, too.
  const hasCreditBoost = records.length > 0 && !hasRentedHome;
  if (!hasAwards && !hasCreditBoost) return null;
  return (
    <RowGroup>
      {hasAwards && <AwardsRow />}
      {hasCreditBoost && (
        <LinkRow
          icon="trend-up-regular"
          title="Credit Boost"
          note="Rent reporting for your leases"
          onPress={() => navigateTo('RentReportingView')}
        />
      )}
    </RowGroup>
  );
}
