import { useGetHouseholdInformationByLeaseIdQuery } from '@core/features/lease-management/requests';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { initialsOf } from '@core/services/format/initials';
import { skipToken } from '@reduxjs/toolkit/query';
import { useSelector } from 'react-redux';

const MAX_AVATARS = 3;

export const getResidentInitials = (name?: string | null): string =>
  name?.trim() ? initialsOf(...name.split(' ').slice(0, 2)) : '—';

/** The current home with the people on its lease. */
export function useResidentDetails() {
  const unit = useSelector(selectResidentUnit);
  const { currentData: leaseInfo, isLoading } = useGetHouseholdInformationByLeaseIdQuery(
    unit?.leaseId ? { leaseId: unit.leaseId } : skipToken,
  );
  const roommates = (leaseInfo?.roommates ?? []).map(({ residentId, firstName = null, lastName = null }) => ({
    residentId,
    firstName,
    lastName,
    initials: getResidentInitials(`${firstName ?? ''} ${lastName ?? ''}`),
  }));
  return {
    unit,
    leaseInfo,
    roommates,
    avatarsToDisplay: roommates.slice(0, MAX_AVATARS),
    hasMoreThanThreeRoommates: roommates.length > MAX_AVATARS,
    remainingRoommatesCount: Math.max(0, roommates.length - MAX_AVATARS),
    isLoading,
  };
}
