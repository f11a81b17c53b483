import { selectCorvantaLeaseId, useListAutopayConfigsQuery } from '@core/features/autopay/requests';
import { getAutopayPropSettings } from '@core/features/autopay/selectors';
import { selectUserId } from '@core/features/user/selectors';
import { skipToken } from '@reduxjs/toolkit/query';
import { useSelector } from 'react-redux';
import { useAutopayData } from './rules';

/** What the others on the lease have set up, and how the property lets them split the rent. */
export function useHousehold() {
  const leaseId = useSelector(selectCorvantaLeaseId);
  const currentUserId = useSelector(selectUserId);
  const settings = useSelector(getAutopayPropSettings);
  const { currentData } = useListAutopayConfigsQuery(leaseId ? { leaseId } : skipToken);
  // Such as that of a roommate who has moved out.
  const autopayConfigs = currentData?.filter(({ status }) => status !== 'INACTIVE');
  const shares = useAutopayData({ autopayConfigs, currentUserId, autopaySplitDayRange: settings.autopayDayRanges });
  const isAutopaySplit100 = settings.splitPercentAllowed100 === true;
  const autopayPercentageSplitAllowed = settings.splitPercentAllowed === true;
  return {
    ...shares,
    isCorvantaAutopay: leaseId !== undefined,
    isAutopaySplit100,
    autopayPercentageSplitAllowed,
    isAutopaySplitAllowed: isAutopaySplit100 || autopayPercentageSplitAllowed,
    autopayInFullRequired: settings.autopayInFullRequired === true,
  };
}
