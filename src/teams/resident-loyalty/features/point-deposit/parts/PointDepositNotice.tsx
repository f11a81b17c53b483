import { useAppDispatch } from '@core/features/store/hooks';
import { formatPoints } from '@core/services/format/amounts';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { usePrevious } from '@core/services/utilities/use-previous';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getClaimablePointBuckets } from '../requests';
import { selectEscrowAccounts } from '../state';

/** The way to the deposit, for a member whose property's points are waiting. */
export function PointDepositNotice() {
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const { claimablePointAccounts, error } = useSelector(selectEscrowAccounts);
  const load = () => void dispatch(getClaimablePointBuckets());
  useEffect(() => void dispatch(getClaimablePointBuckets()), [dispatch]);
  useRetryFailed(error, load);
  // The Rewards tab stays mounted while the property awards points or a roommate deposits them.
  useRefetchOnAnyReturn(load);
  const total = claimablePointAccounts.reduce((sum, { availablePoints }) => sum + availablePoints, 0);
  // What a roommate has deposited is in the residents' accounts, this member's among them.
  const hasShrunk = total < (usePrevious(total) ?? 0);
  useEffect(() => {
    if (hasShrunk) dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS]));
  }, [dispatch, hasShrunk]);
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
