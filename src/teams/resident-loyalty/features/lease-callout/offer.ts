import type { LeaseEntry } from '@core/features/lease-management/types';
import { useLeaseRenewalSelection, useNewLeaseSelection } from '@core/features/leases/hooks';
import { type LeaseDocumentKey, useCreateLeaseSigningEventMutation } from '@core/features/leases/requests';
import { getLeaseStage, hasDocument } from '@core/features/leases/rules';
import { getLeaseRenewalDeadlineText, getNewLeaseTitle } from '@core/features/leases/texts';
import { fsEvent } from '@core/services/events/feature-events';

export type OfferEntry = Exclude<LeaseEntry, { type: 'my-lease' }>;
export type LeaseOffer = OfferEntry['offer'];

export const titleOf = ({ type, offer }: OfferEntry) =>
  type === 'new-lease'
    ? getNewLeaseTitle(offer)
    : getLeaseRenewalDeadlineText({ status: offer.status, expirationDate: offer.expirationTime });

/** Until a new lease can be signed, and once an offer is answered, there is only its progress to follow. */
export function offerScreenOf({ type, offer }: OfferEntry) {
  const stage = getLeaseStage(offer.status);
  if (type === 'new-lease') return stage === 'ready' ? 'NewLease' : 'NewLeaseConfirmation';
  return stage === 'undecided' ? 'LeaseRenewal' : 'LeaseRenewalConfirmation';
}

const documentKeyOf = ({ type, offer }: OfferEntry): LeaseDocumentKey =>
  type === 'new-lease'
    ? { leaseId: offer.leaseId, leaseEventType: 'new_lease' }
    : { leaseId: offer.leaseId, leaseEventType: 'lease_renewal', leaseEventId: offer.selectedLeaseRenewalEventId };

/** The lease in force, or the new one. That has none to read before its property has prepared it. */
export function documentToRead(entry: LeaseEntry): LeaseDocumentKey | undefined {
  if (entry.type !== 'new-lease') return { leaseId: entry.lease.leaseId };
  const { status } = entry.offer;
  return hasDocument(status) || getLeaseStage(status) === 'complete' ? documentKeyOf(entry) : undefined;
}

/** The member's term and reward, for either kind of offer. */
export function useOfferChoice(entry: OfferEntry) {
  const renewal = useLeaseRenewalSelection();
  const newLease = useNewLeaseSelection();
  const { selectedOption, selectedBundle, setSelectedBundle } = entry.type === 'new-lease' ? newLease : renewal;
  return { selectedOption, selectedBundle, setSelectedBundle, documentKey: documentKeyOf(entry) };
}

/** Tells the service and session replay of a decision. Nothing waits for it, and a failure isn't shown. */
export function useTrackDecision(entry: OfferEntry) {
  const [createLeaseSigningEvent] = useCreateLeaseSigningEventMutation();
  return (placeholderPrefix: string) => {
    const key = documentKeyOf(entry);
    const event = `esignature_confirm_${key.leaseEventType}`;
    void createLeaseSigningEvent({
      ...key,
      leaseId: key.leaseId || `${placeholderPrefix}_NO_LEASE_ID`,
      body: { event },
    });
    fsEvent(event, {});
    fsEvent(event, {
      leaseId: key.leaseId,
      decision: entry.type === 'new-lease' ? 'confirm_new_lease' : 'confirm_renewal',
    });
  };
}
