import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import {
  useInitializeLeaseSelection,
  useLeaseManagementData,
  useLeaseSelection,
} from '@core/features/lease-management/hooks';
import {
  useGetGeneralLeaseManagementOffersQuery,
  useGetHouseholdInformationByLeaseIdQuery,
} from '@core/features/lease-management/requests';
import {
  resetLeaseSelection,
  selectHasInitialized,
  selectSelectedLeaseId,
} from '@core/features/lease-management/state';
import type { LeaseEntry, LeaseVariant } from '@core/features/lease-management/types';
import { useMyLeaseData } from '@core/features/leases/hooks';
import { getLeaseStage, isOneOf, type LeaseStatus } from '@core/features/leases/rules';
import { selectRenewalAnswers } from '@core/features/leases/state';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

function withAnswer(entry: LeaseEntry, answers: ReturnType<typeof selectRenewalAnswers>): LeaseEntry {
  if (entry.type !== 'lease-renewal' || getLeaseStage(entry.offer.status) !== 'undecided') return entry;
  const status = answers?.[entry.offer.campaignOfferEventId];
  return status ? { ...entry, offer: { ...entry.offer, status } } : entry;
}

/** The selected lease, as a query result: null for a member who has none. A link may open a lease screen before any is selected. */
export function useSelectedLease() {
  const dispatch = useAppDispatch();
  const { allLeases: listed, isLoading } = useLeaseManagementData();
  const answers = useSelector(selectRenewalAnswers);
  const allLeases = listed.map((each) => withAnswer(each, answers));
  // Until a default is stored, it takes the place of any other selection.
  const hasDefault = useSelector(selectHasInitialized);
  useInitializeLeaseSelection({ allLeases, isLoadingLeases: isLoading });
  const {
    myLease,
    isErrorLeaseManagement: isError,
    errorLeaseManagement: error,
    refetchLeaseManagement: refetch,
  } = useMyLeaseData();
  const entry = allLeases.find(({ lease }) => lease.leaseId === myLease?.leaseId);
  // A selected lease that has left the list gives way to the default.
  const isGone = useSelector(selectSelectedLeaseId) !== undefined && hasDefault && allLeases.length > 0 && !entry;
  useEffect(() => {
    if (isGone) dispatch(resetLeaseSelection());
  }, [dispatch, isGone]);
  return { entry, allLeases, isLoading: isLoading || (allLeases.length > 0 && !entry), isError, error, refetch };
}

/** What the member opens a page about an offer for. */
export type OfferPurpose = 'answer' | 'follow';

/**
 * Selects the lease that has such an offer, if the selected one doesn't: it may be the next home's. An offer that waits for
 * the member comes before one that they have answered, except on a page that follows the answer.
 */
export function useSelectOffer() {
  const { allLeases } = useLeaseManagementData();
  const { handleSetSelection } = useLeaseSelection();
  return (type: LeaseVariant, purpose: OfferPurpose = 'answer') => {
    // Not from the last render: a screen that comes back has just selected its own lease again.
    const selectedLeaseId = selectSelectedLeaseId(getStore().getState());
    const entries = allLeases.filter((entry) => entry.type === type);
    const waiting = entries.filter(({ offer }) => isOneOf(getLeaseStage(offer?.status), ['undecided', 'ready']));
    const suitable = purpose === 'follow' || waiting.length === 0 ? entries : waiting;
    const [first] = [...waiting, ...entries];
    if (!first || suitable.some(({ lease }) => lease.leaseId === selectedLeaseId)) return;
    handleSetSelection({ leaseId: first.lease.leaseId, type });
  };
}

/** Keeps the offer fresh while the next step is someone else's, and reads it again when the member returns to the app. */
export function useOfferPolling(status: LeaseStatus | undefined, everyMs: number) {
  const isWaiting = isOneOf(getLeaseStage(status), ['pending', 'preparing', 'awaiting-roommates', 'awaiting-property']);
  const isFocused = useIsFocused();
  useGetGeneralLeaseManagementOffersQuery(undefined, {
    pollingInterval: isWaiting && isFocused ? everyMs : 0,
    refetchOnFocus: true,
  });
}

export function useUnitDisplayData(lease?: { leaseId?: string }) {
  const { leases, isLoading } = useLeaseManagementData();
  const { fullName } = useSelector(idTokenInfoSelector);
  const managed = leases.find(({ leaseId }) => leaseId === lease?.leaseId);
  const household = useGetHouseholdInformationByLeaseIdQuery(
    lease?.leaseId && !managed ? { leaseId: lease.leaseId } : skipToken,
  );
  const facts = managed ?? household.currentData;
  return {
    residentName: fullName || 'Resident',
    bedrooms: facts?.numberOfBedrooms ?? 0,
    bathrooms: facts?.numberOfBathrooms ?? 0,
    squareFeet: facts?.squareFeet ?? null,
    propertyImages: managed?.propertyImages ?? [],
    isLoading: isLoading || household.isLoading,
  };
}
