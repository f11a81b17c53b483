import { invalidateEscrow } from '@core/features/awards/requests';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatPoints } from '@core/services/format/amounts';
import { countLeftOut } from '@core/services/network/schema';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { depositPoints, findDeposit, getEscrowAccounts, getResidentConnections } from './requests';
import { buildSplitForm, extractPointAccounts, getReceipt, leaseIdOf, sourceKeyOf, withAccounts } from './rules';
import {
  selectActiveSplitType,
  selectChosenAccounts,
  selectCurrentSplitForm,
  selectEscrowAccounts,
  selectResidenceUnits,
  setCurrentForm,
} from './state';
import type { Deposit, DepositReceipt, EscrowPointAccount, PointSplitRecipient } from './types';

export function useEscrowAccounts() {
  const dispatch = useAppDispatch();
  const accounts = useSelector(selectEscrowAccounts);
  const refetch = () => dispatch(getEscrowAccounts());
  useEffect(() => void dispatch(getEscrowAccounts()), [dispatch]);
  useRetryFailed(accounts.error, refetch);
  return { ...accounts, refetch };
}

/** The active split's form, as a query result. It is built anew when the bucket or its residents change. */
export function useSplitForm(bucket: EscrowPointAccount) {
  const dispatch = useAppDispatch();
  const leaseId = leaseIdOf(bucket);
  const lease = useSelector(selectResidenceUnits).units[leaseId];
  const type = useSelector(selectActiveSplitType);
  const stored = useSelector(selectCurrentSplitForm);
  const chosenAccounts = useSelector(selectChosenAccounts);
  const [error, setError] = useState<unknown>();

  const load = useCallback(async () => {
    const result = await dispatch(getResidentConnections(leaseId));
    setError('error' in result ? (result.payload ?? result.error) : undefined);
  }, [dispatch, leaseId]);
  useEffect(() => void load(), [load]);
  useRetryFailed(error !== undefined, load);

  const built =
    lease && stored?.sourceKey !== sourceKeyOf(bucket, lease) ? buildSplitForm(type, bucket, lease) : undefined;
  // Beneath another deposit, the stored form is that one's, and the two would replace it in turn without end.
  const isInFront = useIsFocused();
  useEffect(() => {
    if (built && isInFront) dispatch(setCurrentForm(built));
  }, [dispatch, built, isInFront]);

  const form = built ?? stored;
  return {
    currentData: lease && form && withAccounts(form, chosenAccounts),
    isError: error !== undefined,
    error,
    refetch: load,
  };
}

export function useDepositLookUp(): LookUpOptions<DepositReceipt | undefined> {
  const dispatch = useAppDispatch();
  const { invalidateAvailablePoints } = useLoyalty();
  return {
    name: 'point-deposit',
    readAnswer: acceptAnyAnswer,
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await dispatch(findDeposit(idempotencyKey)).unwrap()),
    onAccepted() {
      invalidateAvailablePoints();
      dispatch(invalidateEscrow());
      // With its bucket, the form of this deposit changes, too. Another home's stays as it is.
      void dispatch(getEscrowAccounts());
    },
  };
}

export function usePointDeposit() {
  const dispatch = useAppDispatch();
  const { submit, ...status } = useSubmission({
    ...useDepositLookUp(),
    /** A roommate may have deposited the points in the meantime. */
    async recheck({ accountId }: Deposit) {
      const before = countLeftOut();
      const { accounts } = await dispatch(getEscrowAccounts()).unwrap();
      const isThere = extractPointAccounts(accounts).some(({ id }) => id === accountId);
      return isThere || countLeftOut() > before ? undefined : 'These points have already been deposited.';
    },
    send: (deposit: Deposit, { headers }) => dispatch(depositPoints({ ...deposit, headers })).unwrap(),
    describe: ({ recipients }) =>
      `${formatPoints(recipients.reduce((sum, { pointAmount }) => sum + pointAmount, 0))} points from your property`,
  });
  async function submitDeposit(accountId: string, receiving: PointSplitRecipient[]) {
    const outcome = await submit({
      accountId,
      recipients: receiving.map(({ id, zelkMemberId, pointAmount }) => ({ residentId: id, zelkMemberId, pointAmount })),
    });
    if (outcome.kind !== 'accepted') return outcome;
    return { ...outcome, answer: getReceipt(receiving, outcome.answer) };
  }
  return { ...status, submitDeposit };
}
