import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { findDeposit, getEscrowAccounts, getResidentConnections } from './requests';
import { buildSplitForm, leaseIdOf, sourceKeyOf } from './rules';
import {
  clearSplitForms,
  selectActiveSplitType,
  selectCurrentSplitForm,
  selectEscrowAccounts,
  selectResidenceUnits,
  setCurrentForm,
} from './state';
import type { DepositReceipt, EscrowPointAccount } from './types';

export function useEscrowAccounts() {
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(getEscrowAccounts()), [dispatch]);
  return { ...useSelector(selectEscrowAccounts), refetch: () => dispatch(getEscrowAccounts()) };
}

/** The active split's form, as a query result. It is built anew when the bucket or its residents change. */
export function useSplitForm(bucket: EscrowPointAccount) {
  const dispatch = useAppDispatch();
  const leaseId = leaseIdOf(bucket);
  const lease = useSelector(selectResidenceUnits).units[leaseId];
  const type = useSelector(selectActiveSplitType);
  const stored = useSelector(selectCurrentSplitForm);
  const [isError, setIsError] = useState(false);

  useEffect(() => {
    void dispatch(getResidentConnections(leaseId)).then((result) => setIsError('error' in result));
  }, [dispatch, leaseId]);

  const built =
    lease && stored?.sourceKey !== sourceKeyOf(bucket, lease) ? buildSplitForm(type, bucket, lease) : undefined;
  useEffect(() => {
    if (built) dispatch(setCurrentForm(built));
  }, [dispatch, built]);

  return { currentData: lease && (built ?? stored), isError, refetch: () => dispatch(getResidentConnections(leaseId)) };
}

export function useDepositLookUp(): LookUpOptions<DepositReceipt> {
  const dispatch = useAppDispatch();
  const { invalidateAvailablePoints } = useLoyalty();
  return {
    name: 'point-deposit',
    readAnswer: ({ shares }) => (shares.length > 0 ? 'accepted' : 'unknown'),
    lookUp: async ({ idempotencyKey }) => (await dispatch(findDeposit(idempotencyKey)).unwrap())[0],
    onAccepted() {
      invalidateAvailablePoints();
      void dispatch(getEscrowAccounts()).then(() => dispatch(clearSplitForms()));
    },
  };
}
