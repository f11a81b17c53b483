import { selectUserId } from '@core/features/user/selectors';
import { isNotFound } from '@core/services/errors/error-checks';
import { isRecord } from '@core/services/utilities/is-record';
import { useSelector } from 'react-redux';
import { useGetListTpasQuery, useGetOnboardedUserQuery } from './requests';
import type { SilverMigration } from './types';

/** What the service still needs from the member, out of the error that comes in place of their record. */
export function readSilverMigration(error: unknown): SilverMigration | undefined {
  const response = isRecord(error) && isRecord(error.response) ? error.response : {};
  const found = isRecord(response.data) ? response.data.silverMigration : undefined;
  if (!isRecord(found) || found.status !== 'PENDING_FIELDS' || !Array.isArray(found.missingFields)) return undefined;
  return found.missingFields.length > 0 ? (found as unknown as SilverMigration) : undefined;
}

/** The benefits administrators, and the one that the member has linked. */
export function useHsaFsaRTKQ() {
  const userId = useSelector(selectUserId);
  const list = useGetListTpasQuery();
  const user = useGetOnboardedUserQuery({ userId: userId ?? '' }, { skip: !userId });
  const silverMigration = readSilverMigration(user.error);
  // A member without a linked administrator may get 404, which is no failure.
  const isUnlinked = silverMigration !== undefined || isNotFound(user.error);
  return {
    listTPAsData: list.data,
    /** Only while there is no list. */
    listTPAsError: list.data ? undefined : list.error,
    isListTPAsLoading: list.isLoading,
    refetchListTPAs: list.refetch,
    userTPAData: (isUnlinked ? undefined : user.currentData) ?? undefined,
    /** Only while nobody knows whether the member has linked an administrator. */
    userTPAError: isUnlinked || user.currentData ? undefined : user.error,
    isUserTPALoading: user.isLoading,
    refetchUserTPA: user.refetch,
    silverMigration,
  };
}
