import { formatPoints } from '@core/services/format/amounts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useEscrowAccounts } from '../hooks';

/** The way to the deposit, for a member whose property's points are waiting. */
export function PointDepositNotice() {
  const { navigateTo } = useZelkNavigation();
  const total = useEscrowAccounts().claimablePointAccounts.reduce(
    (sum, { availablePoints }) => sum + availablePoints,
    0,
  );
  if (total === 0) return null;
  return (
    <RowGroup>
      <LinkRow
        icon="buildings-regular"
        title={`${formatPoints(total)} points from your property`}
        note="Deposit them or share with roommates"
        onPress={() => navigateTo('PointDeposit')}
      />
    </RowGroup>
  );
}
