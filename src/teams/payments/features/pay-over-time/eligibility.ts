import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import type { PaymentItem } from '@core/features/payment-checkout/payment-items';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { isSameUnit } from '@core/features/payment-history/pay-over-time';
import { selectResidentUnit } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { createSelector } from '@reduxjs/toolkit';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { BNPL_PROVIDER_DISPLAY_ORDER } from './providers';
import {
  type FlexAccount,
  type Lease,
  payOverTimeApi,
  useGetLivbleAccountQuery,
  useLazyGetBnplEligibilityQuery,
  useLazyGetFlexAccountQuery,
  useLazyGetLivbleAccountQuery,
} from './requests';

export const useIsLivbleOn = () => useFeatureFlag('appEnableLivbleCheckoutInn');
export const useIsFlexOn = () => useFeatureFlag('appEnableFlexCheckoutInn');

/** The member's account with Livble, which isn't asked for while that partner is off. */
export const useLivbleAccount = () => useGetLivbleAccountQuery(undefined, { skip: !useIsLivbleOn() });

export const selectLease = createSelector(selectResidentUnit, (unit): Lease | undefined =>
  unit?.id && unit.leaseId && unit.residentId
    ? { unitId: unit.id, leaseId: unit.leaseId, residentId: unit.residentId }
    : undefined,
);

const selectRequest = createSelector(
  selectLease,
  selectResidentUnit,
  (lease, unit) => lease && { ...lease, network: unit?.inNetwork ?? false },
);

/** The answer for the current unit, never that for another home. */
const selectQuery = (state: RootState) =>
  payOverTimeApi.endpoints.getBnplEligibility.select(selectRequest(state) ?? skipToken)(state as never);

const NONE: BnplProvider[] = [];

export const selectBnplEligibilityData = (state: RootState) => selectQuery(state).data;
export const selectBnplEligibilityIsLoading = (state: RootState) => selectQuery(state).isLoading;
export const selectIsBnplEligibilityLoading = selectBnplEligibilityIsLoading;
/**
 * Until the first answer or failure. A later request hides nothing: a page that shows without the partner's invitation would
 * disappear each time the invitation mounts and asks again.
 */
export const selectIsFlexEligibilityLoading = (state: RootState) =>
  [selectQuery(state), payOverTimeApi.endpoints.getFlexAccount.select()(state as never)].some(
    ({ isLoading, data, error }) => isLoading && data === undefined && error === undefined,
  );
export const selectEnabledBnplProviders = (state: RootState) => selectBnplEligibilityData(state)?.providers ?? NONE;
export const selectHasAnyBnplProvider = (state: RootState) => selectEnabledBnplProviders(state).length > 0;
export const selectIsLivbleEligible = (state: RootState) => selectEnabledBnplProviders(state).includes('livble');
export const selectIsFlexEligible = (state: RootState) => selectEnabledBnplProviders(state).includes('flex');
export const selectIsAfterpayEligible = (state: RootState) => selectEnabledBnplProviders(state).includes('afterpay');
export const selectIsLivbleOnboarded = (state: RootState) =>
  selectBnplEligibilityData(state)?.isLivbleOnboarded === true;
export const selectIsAfterpayLinked = (state: RootState) => selectBnplEligibilityData(state)?.isAfterpayLinked === true;

export const isFlexAccountForUnit = (account?: FlexAccount, unitId?: string | number) =>
  isSameUnit(account?.unitId, unitId);

/** Loads eligibility and the partners' accounts. A partner whose answer is missing stays hidden. */
export function useBnplEligibilityPrefetch() {
  const request = useSelector(selectRequest);
  const isLivbleOn = useIsLivbleOn();
  const isFlexOn = useIsFlexOn();
  const isAfterpayOn = useFeatureFlag('appEnableAfterpayCheckoutInn');
  const [getEligibility] = useLazyGetBnplEligibilityQuery();
  const [getLivbleAccount] = useLazyGetLivbleAccountQuery();
  const [getFlexAccount] = useLazyGetFlexAccountQuery();
  const prefetch = useEffectEvent(() => {
    if (!request) return;
    void getEligibility(request);
    if (isLivbleOn) void getLivbleAccount();
    if (isFlexOn) void getFlexAccount();
  });
  const inputs = JSON.stringify([request, isLivbleOn, isFlexOn, isAfterpayOn]);
  useEffect(() => {
    if (inputs) prefetch();
  }, [inputs]);
}

export function useEligibleBnplItems(): PaymentItem[] {
  useBnplEligibilityPrefetch();
  const eligible = useSelector(selectEnabledBnplProviders);
  const isOn = { flex: useIsFlexOn(), livble: useIsLivbleOn(), afterpay: true };
  return BNPL_PROVIDER_DISPLAY_ORDER.filter((provider) => isOn[provider] && eligible.includes(provider)).map(
    (provider) => ({ kind: 'bnpl', provider }),
  );
}
