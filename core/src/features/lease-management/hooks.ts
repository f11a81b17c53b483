import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useGetApplicationsByUserIdQuery, useGetGeneralLeaseManagementOffersQuery } from './requests';
import { buildLeaseEntries, getDefaultLease, isActiveApplication, type LeaseChoice } from './rules';
import {
  initializeDefaultSelection,
  selectHasInitialized,
  selectSelectedLeaseId,
  selectVariant,
  setSelection,
  setVariant,
} from './state';
import type { LeaseVariant, ManagedLease } from './types';

const NO_LEASES: ManagedLease[] = [];

export function useLeaseManagementData() {
  const { currentData, isLoading, isError } = useGetGeneralLeaseManagementOffersQuery();
  const leases = currentData?.leases ?? NO_LEASES;
  return { allLeases: buildLeaseEntries(leases), leases, isLoading, isError };
}

/** The lease that every lease screen shows. */
export function useLeaseSelection() {
  const dispatch = useAppDispatch();
  return {
    selectedLeaseId: useSelector(selectSelectedLeaseId),
    variant: useSelector(selectVariant),
    handleSetSelection: (selection: { leaseId: string; type: LeaseVariant }) => void dispatch(setSelection(selection)),
    handleOverrideVariant: (type: LeaseVariant) => void dispatch(setVariant(type)),
  };
}

interface LeaseSources {
  allLeases: LeaseChoice[];
  /** The entries already say which leases have an offer, so the default doesn't read these two. */
  allLeaseRenewalOffers?: unknown[];
  allNewLeaseOffers?: unknown[];
  isLoadingLeases: boolean;
  isLoadingRenewal?: boolean;
  isLoadingNewLease?: boolean;
}

/** Stores the default lease once its sources have loaded, and again after a reset. */
export function useInitializeLeaseSelection(sources: LeaseSources): void {
  const dispatch = useAppDispatch();
  const hasInitialized = useSelector(selectHasInitialized);
  const isLoading = sources.isLoadingLeases || sources.isLoadingRenewal || sources.isLoadingNewLease;
  const entry = isLoading || hasInitialized ? undefined : getDefaultLease(sources.allLeases);
  const leaseId = entry?.lease.leaseId;
  const variant = entry?.type;
  useEffect(() => {
    if (leaseId && variant) dispatch(initializeDefaultSelection({ leaseId, variant }));
  }, [dispatch, leaseId, variant]);
}

/** The member's rental applications that are still under way. */
export function useActiveApplications({ skip = false } = {}) {
  const isOn = Boolean(useFeatureFlags().webResidentApplicationMyHome);
  const { currentData, isLoading } = useGetApplicationsByUserIdQuery(undefined, { skip: skip || !isOn });
  return { applications: currentData?.applications.filter(isActiveApplication) ?? [], isLoading };
}

/** Whether My Home has something to show a member who hasn't connected a home yet. Undefined until it is known. */
export function useHasUpcomingHome({ skip }: { skip: boolean }): boolean | undefined {
  const { currentData, isLoading } = useGetGeneralLeaseManagementOffersQuery(undefined, { skip });
  const active = useActiveApplications({ skip });
  if ((currentData?.leases ?? NO_LEASES).length + active.applications.length > 0) return true;
  return isLoading || active.isLoading ? undefined : false;
}
