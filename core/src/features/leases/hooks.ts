import { getBundles } from '@core/features/awards/bundles';
import type { AwardBundle } from '@core/features/awards/types';
import { useGetGeneralLeaseManagementOffersQuery } from '@core/features/lease-management/requests';
import { selectSelectedLeaseId } from '@core/features/lease-management/state';
import type { LeaseOption, LeaseRenewalOption } from '@core/features/lease-management/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useSelector } from 'react-redux';
import { reloadLeases } from './requests';
import { findRenewalOption, pickNewLeaseOffer } from './rules';
import {
  selectLeaseRenewalSelectedBundle,
  selectLeaseRenewalSelectedOption,
  selectNewLeaseSelectedBundle,
  setNewLeaseSelectedBundle,
  setNewLeaseSelectedOption,
  setRenewalSelectedBundle,
  setRenewalSelectedOption,
} from './state';

export function useMyLeaseData() {
  const { currentData, isLoading, isError, error, refetch } = useGetGeneralLeaseManagementOffersQuery();
  const selectedLeaseId = useSelector(selectSelectedLeaseId);
  return {
    myLease: currentData?.leases.find(({ leaseId }) => leaseId === selectedLeaseId),
    isLoadingLeaseManagement: isLoading,
    isErrorLeaseManagement: isError,
    errorLeaseManagement: error,
    refetchLeaseManagement: refetch,
  };
}

/** Without a `leaseId`, the offer is that of the selected lease. */
export function useLeaseRenewalData({
  isAuthenticated = true,
  leaseId,
}: {
  isAuthenticated?: boolean;
  leaseId?: string;
} = {}) {
  const dispatch = useAppDispatch();
  const { currentData, isLoading } = useGetGeneralLeaseManagementOffersQuery(undefined, {
    skip: !isAuthenticated,
  });
  const selectedLeaseId = useSelector(selectSelectedLeaseId);
  const allLeaseRenewalOffers = (currentData?.leases ?? []).flatMap((lease) => lease.leaseRenewalOffer ?? []);
  const offer = allLeaseRenewalOffers.find((each) => each.leaseId === (leaseId ?? selectedLeaseId));
  return { offer, allLeaseRenewalOffers, isLoading, refetchOffers: () => dispatch(reloadLeases()) };
}

export function useGetAvailableNewLeaseOffer({ leaseId }: { leaseId?: string } = {}) {
  const { currentData, isLoading } = useGetGeneralLeaseManagementOffersQuery();
  return { ...pickNewLeaseOffer(currentData?.leases ?? [], leaseId), isLoading };
}

export function useNewLeaseData({ leaseId }: { leaseId?: string } = {}) {
  const selectedLeaseId = useSelector(selectSelectedLeaseId);
  const { baseOffer, allOffers, isLoading } = useGetAvailableNewLeaseOffer({ leaseId: leaseId ?? selectedLeaseId });
  return { offer: baseOffer, allNewLeaseOffers: allOffers, isLoading };
}

const findBundle = (option?: LeaseOption, id?: string) => getBundles(option).find((bundle) => bundle.id === id);

/**
 * What the service has on record wins over the member's pick. A pick is looked up in the current offer, so one that was
 * made for another lease or term, or at an earlier price, is never shown or sent.
 */
export function useLeaseRenewalSelection() {
  const dispatch = useAppDispatch();
  const { offer } = useLeaseRenewalData();
  const pickedOption = useSelector(selectLeaseRenewalSelectedOption);
  const pickedBundle = useSelector(selectLeaseRenewalSelectedBundle);
  const selectedOption = findRenewalOption(offer, pickedOption?.leaseRenewalEventId);
  // The service needn't say which reward it has on record with the term.
  const recordedBundleId = offer?.selectedLeaseRenewalEventId && offer.selectedBundleId;
  return {
    selectedOption,
    selectedBundle: findBundle(selectedOption, recordedBundleId || pickedBundle?.id),
    setSelectedOption: (option?: LeaseRenewalOption) => void dispatch(setRenewalSelectedOption(option)),
    setSelectedBundle: (bundle?: AwardBundle) => void dispatch(setRenewalSelectedBundle(bundle)),
  };
}

/** A new lease has one option: the terms that the member was approved for. */
export function useNewLeaseSelection() {
  const dispatch = useAppDispatch();
  const { offer } = useNewLeaseData();
  const pickedBundle = useSelector(selectNewLeaseSelectedBundle);
  return {
    selectedOption: offer?.option,
    selectedBundle: findBundle(offer?.option, offer?.selectedBundleId ?? pickedBundle?.id),
    setSelectedOption: (option?: LeaseOption) => void dispatch(setNewLeaseSelectedOption(option)),
    setSelectedBundle: (bundle?: AwardBundle) => void dispatch(setNewLeaseSelectedBundle(bundle)),
  };
}
