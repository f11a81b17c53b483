/*
 * Works out where a lease offer stands and what the member can do with it. The statuses of
 * renewals and new leases are reduced to one `LeaseStage` through a table, and the checks for a
 * document or a reward change ask for that stage, not for single statuses. The other functions
 * choose the term, offer, signer or document to show, and prepare dates, names and addresses for
 * display. None of them changes its arguments, and only the default for `now` reads the clock.
 */
import type { LeaseRenewalOffer, LeaseRenewalOption, ManagedLease } from '@core/features/lease-management/types';
import { toLocalDay } from '@core/services/time/calendar-date';
import { DAY_MS } from '@core/services/time/durations';
import { ownValue } from '@core/services/utilities/own-value';
import type { EsignatureStatus, LeaseRenewalStatus, NewLeaseStatus } from './statuses';

export const isOneOf = <Value>(value: Value, list: readonly Value[]) => list.includes(value);

/**
 * Looks only for the key, not its value, so a new lease's option, which has no such key, is told
 * apart.
 */
export const isLeaseRenewalOptionResponse = (option?: object | null): option is LeaseRenewalOption =>
  option != null && 'leaseRenewalEventId' in option;

/** A date without a time starts at local midnight. */
export const parseLeaseDate = (text: string) => (/^\d{4}-\d\d-\d\d$/.test(text) ? toLocalDay(text) : new Date(text));

/** Where an offer stands, whichever kind it is and wherever it is signed. */
export type LeaseStage =
  | 'undecided'
  | 'pending'
  | 'preparing'
  | 'ready'
  | 'awaiting-roommates'
  | 'awaiting-property'
  | 'complete'
  | 'vacating'
  | 'closed';

/**
 * The keys are statuses without their `esign_on_` or `esign_off_` prefix. The denied, cancelled
 * and missed-deadline statuses have no entry and so end up as 'closed', as would a new status that
 * isn't added here.
 */
const STAGES: Record<string, LeaseStage> = {
  none: 'undecided',
  pending: 'pending',
  applied: 'pending',
  approved: 'pending',
  document_being_prepared: 'preparing',
  ready_to_sign: 'ready',
  current_user_signed_waiting: 'awaiting-roommates',
  all_signed_waiting_for_pm: 'awaiting-property',
  confirmed: 'complete',
  countersigned: 'complete',
  fully_signed_complete: 'complete',
  signed: 'complete',
  moved_in: 'complete',
  vacate_pending: 'vacating',
  vacate_confirmed: 'vacating',
};

export type LeaseStatus = LeaseRenewalStatus | NewLeaseStatus;

/**
 * 'esign_off_vacate_pending' loses its prefix and is looked up as 'vacate_pending', which gives
 * 'vacating'. When the lookup finds nothing, the stage is 'closed'.
 */
export const getLeaseStage = (status?: LeaseStatus): LeaseStage =>
  ownValue(STAGES, status?.replace(/^esign_o(n|ff)_/, '')) ?? 'closed';
export const isSignedInApp = (status: LeaseStatus) => status.startsWith('esign_on_');
/** The offer's own lease: to sign, or signed in the app. */
export const hasDocument = (status: LeaseStatus) =>
  isSignedInApp(status) &&
  isOneOf(getLeaseStage(status), ['ready', 'awaiting-roommates', 'awaiting-property', 'complete']);
/** The property's countersignature, or a closed offer, fixes the reward. */
export const canChangeReward = (status: LeaseStatus) =>
  !isOneOf(getLeaseStage(status), ['complete', 'vacating', 'closed']);

/**
 * What the service has on record wins over the member's pick, and the first term is the default. Once the offer is answered,
 * no other term may stand for a recorded one that can't be read.
 */
export function findRenewalOption(offer?: LeaseRenewalOffer, pickedId?: string): LeaseRenewalOption | undefined {
  const { leaseRenewalOptions: options = [], selectedLeaseRenewalEventId: recordedId, status } = offer ?? {};
  const option = options.find(({ leaseRenewalEventId }) => leaseRenewalEventId === (recordedId ?? pickedId));
  // If the recorded term isn't in the list, a pending offer gives undefined but an undecided one
  // gives the first term. A pick that isn't in the list also falls back to the first term, and an
  // empty list gives undefined.
  return option ?? (recordedId && getLeaseStage(status) !== 'undecided' ? undefined : options[0]);
}

export function pickNewLeaseOffer(leases: ManagedLease[], leaseId?: string) {
  // Leases without a new offer drop out, and the rest carry the property's details along, since
  // the offers are returned apart from their leases.
  const allOffers = leases.flatMap(({ newLeaseOffer, address, propertyImages, propertyId }) =>
    newLeaseOffer ? { ...newLeaseOffer, address, propertyImages, propertyId } : [],
  );
  // A missing or unreadable time parses to NaN, which would upset the sort; the large number puts
  // such an offer last instead. The sort below works on a copy, so `allOffers` keeps the order of
  // the leases.
  const expiryOf = ({ expirationTime = '' }) => Date.parse(expirationTime) || Number.MAX_SAFE_INTEGER;
  return {
    allOffers,
    currentLease: leases.find((lease) => lease.leaseRenewalOffer || !lease.newLeaseOffer),
    baseOffer: leaseId
      ? allOffers.find((offer) => offer.leaseId === leaseId)
      : [...allOffers].sort((one, other) => expiryOf(one) - expiryOf(other))[0],
  };
}

export interface SigningDocument {
  esignatureId: string;
  status: EsignatureStatus;
  signers?: { zelk_member_id?: string; signer_entity_id?: string }[];
}

interface SignerMatch {
  residentId?: string;
  reason?: 'no_match' | 'multiple' | 'inconsistent';
}

/** Finds the resident id under which the member signs. */
export function matchSignerByZelkMemberId(
  documents: Omit<SigningDocument, 'esignatureId'>[],
  memberId: string | undefined,
  residentIds: string[],
): SignerMatch {
  const open = documents.filter(({ status }) => status !== 'EXPIRED');
  if (!memberId || open.length === 0) return { reason: 'no_match' };
  // Collects the different ids over all open documents. Each of them must list the member exactly
  // once, and in the end only one id may remain.
  const found = new Set<string>();
  for (const { signers } of open) {
    // The first two matches are enough, since a second one already makes the signer ambiguous.
    const [signer, another] = (signers ?? []).filter((each) => each.zelk_member_id === memberId);
    if (!signer) return { reason: 'no_match' };
    if (another) return { reason: 'multiple' };
    if (!signer.signer_entity_id) return { reason: 'inconsistent' };
    found.add(signer.signer_entity_id);
  }
  if (found.size > 1) return { reason: 'inconsistent' };
  const [residentId = ''] = found;
  // An empty `residentIds` means there is nothing to compare with, so the id found is accepted.
  return residentIds.length > 0 && !residentIds.includes(residentId) ? { reason: 'no_match' } : { residentId };
}

/** A lease may come in several documents, which are signed one after the other. */
export function findDocumentToSign(documents: SigningDocument[]) {
  const valid = documents.filter(({ status }) => status !== 'EXPIRED');
  const open = valid.filter(({ status }) => status !== 'SIGNED' && status !== 'COMPLETED');
  // With nothing left to sign, the first valid document is returned so that it can still be shown;
  // if all have expired, it is undefined. `isLast` counts the document to sign itself, so it is
  // true for one open document and for none.
  return { document: open[0] ?? valid[0], isLast: open.length <= 1 };
}

export function getLeaseExpiration(leaseExpirationDate?: string, now = new Date()) {
  const end = leaseExpirationDate ? parseLeaseDate(leaseExpirationDate) : undefined;
  // Numbers the calendar days by taking the local date as if it were UTC. The hour doesn't matter
  // then, and a day of 23 or 25 hours at a clock change still counts as one.
  const dayOf = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
  return {
    isLeasePastExpiryDate: end !== undefined && now > end,
    leaseExpirationDaysLeft: end ? dayOf(end) - dayOf(now) : null,
    leaseExpirationDate,
  };
}

export function getFormattedLeaseHolderName(name?: string): string {
  const parts = name?.trim().split(/\s+/) ?? [];
  // "Ann Mary Lee" becomes "Ann Mary L", a single word stays as it is, and a blank or missing name
  // becomes "roommate".
  if (parts.length < 2) return parts[0] || 'roommate';
  return `${parts.slice(0, -1).join(' ')} ${parts.at(-1)?.charAt(0)}`;
}

/**
 * `name` wins over the first and last name. Residents without any name drop out, and if nobody is
 * left, a dash is shown. The sort runs on the new array, so the caller's list keeps its order.
 */
export const getFormattedResidentNames = (residents?: { name?: string; firstName?: string; lastName?: string }[]) =>
  (residents ?? [])
    .flatMap(({ name, firstName, lastName }) => (name ?? [firstName, lastName].filter(Boolean).join(' ')) || [])
    .sort((one, other) => one.localeCompare(other))
    .join(', ') || '—';

/**
 * Gives up to two lines and leaves out missing ones. Without the `propertyMarketingName` key there
 * are none, even if the unit is known.
 */
export const formatLeaseAddress = (lease: { propertyMarketingName?: string; unitName?: string }): string[] =>
  'propertyMarketingName' in lease ? [lease.propertyMarketingName, lease.unitName].flatMap((line) => line || []) : [];
