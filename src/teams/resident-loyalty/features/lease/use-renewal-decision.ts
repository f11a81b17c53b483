import type { LeaseRenewalOffer } from '@core/features/lease-management/types';
import { findOfferChange, isSelectionOnRecord, type RenewalDecision } from '@core/features/leases/renewal-decision';
import {
  type RenewalSelection,
  reloadLeases,
  reloadRenewalOffers,
  useSubmitLeaseRenewalSelectionMutation,
} from '@core/features/leases/requests';
import { formatLeaseLength } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatRent } from './parts/layout';

/** Renewing and declining share a name, so that neither is sent while the other is open. */
export function useRenewalLookUp({ leaseId }: Pick<LeaseRenewalOffer, 'leaseId'>): LookUpOptions<boolean> {
  const dispatch = useAppDispatch();
  return {
    name: `lease-renewal:${leaseId}`,
    readAnswer: (isOnRecord) => (isOnRecord ? 'accepted' : 'unknown'),
    async lookUp({ pinned }) {
      const offers = await dispatch(reloadRenewalOffers()).unwrap();
      return offers.some((offer) => isSelectionOnRecord(pinned as RenewalSelection, offer)) || undefined;
    },
    onAccepted: () => dispatch(reloadLeases()),
  };
}

export function useRenewalDecision(offer: Pick<LeaseRenewalOffer, 'leaseId'>) {
  const dispatch = useAppDispatch();
  const [submitSelection] = useSubmitLeaseRenewalSelectionMutation();
  return useSubmission({
    ...useRenewalLookUp(offer),
    resends: 1,
    async send({ selection }: RenewalDecision, { headers, pin }) {
      const sent = pin(selection);
      await submitSelection({ ...sent, headers }).unwrap();
      // The response is empty. Only the offer can say that the decision wasn't taken.
      const offers = await dispatch(reloadRenewalOffers())
        .unwrap()
        .catch(() => undefined);
      return !offers || offers.some((offer) => isSelectionOnRecord(sent, offer));
    },
    describe: ({ option }) =>
      option
        ? `Renew for ${formatLeaseLength(option.leaseLengthMonths)} at ${formatRent(option.monthlyRentCents)}`
        : 'Move out when your lease ends',
    async recheck(decision) {
      const { leases } = await dispatch(reloadLeases()).unwrap();
      const current = leases
        .map(({ leaseRenewalOffer }) => leaseRenewalOffer)
        .find((each) => each?.campaignOfferEventId === decision.selection.campaignOfferEventId);
      return findOfferChange(decision, current);
    },
  });
}
