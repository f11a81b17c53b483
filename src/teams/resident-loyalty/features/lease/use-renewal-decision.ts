import type { LeaseOption, LeaseRenewalOffer } from '@core/features/lease-management/types';
import { findOfferChange, isSelectionOnRecord, type RenewalDecision } from '@core/features/leases/renewal-decision';
import {
  type RenewalSelection,
  reloadLeases,
  reloadRenewalOffers,
  useSubmitLeaseRenewalSelectionMutation,
} from '@core/features/leases/requests';
import { formatLeaseLength } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import { countLeftOut } from '@core/services/network/schema';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatRent } from './parts/layout';

const rentOf = ({ monthlyRentCents: rent }: LeaseOption) => (rent === undefined ? '' : ` at ${formatRent(rent)}`);

/** Renewing and declining share a name, so that neither is sent while the other is open. */
export function useRenewalLookUp({ leaseId }: Pick<LeaseRenewalOffer, 'leaseId'>): LookUpOptions<boolean> {
  const dispatch = useAppDispatch();
  return {
    name: `lease-renewal:${leaseId}`,
    readAnswer: acceptAnyAnswer,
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
      await submitSelection({ ...pin(selection), headers }).unwrap();
      return true;
    },
    describe: ({ option }) =>
      option
        ? `Renew for ${formatLeaseLength(option.leaseLengthMonths)}${rentOf(option)}`
        : 'Move out when your lease ends',
    async recheck(decision) {
      const before = countLeftOut();
      const { leases } = await dispatch(reloadLeases()).unwrap();
      const current = leases
        .map(({ leaseRenewalOffer }) => leaseRenewalOffer)
        .find((each) => each?.campaignOfferEventId === decision.selection.campaignOfferEventId);
      const change = findOfferChange(decision, current);
      if (change && countLeftOut() > before) throw new Error('The offer or its terms may have been left out');
      return change;
    },
  });
}
