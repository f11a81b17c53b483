import {
  type CollaborationDisplayCard,
  type CollaborationRecord,
  type DisplayCardPlacement,
  VelloraOfferType,
} from '@core/features/member-day/types';
import { EASTERN_TIMEZONE, parseInTimezone, toInstant } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { createImageSourceFromDimensions } from '@kit/images/image-service';

export const filterDisplayCardsByPlacement = (
  cards: readonly CollaborationDisplayCard[] | null | undefined,
  placement: DisplayCardPlacement,
): CollaborationDisplayCard[] =>
  (cards ?? []).filter((card) => card.placement === placement).sort((a, b) => a.position - b.position);

/** Newest first, whatever the service's order: the arrows beside the month count on it. */
export const sortCollaborations = <Item extends Pick<CollaborationRecord, 'startDate'>>(
  collaborations: readonly Item[],
) => sortBy(collaborations, ({ startDate = 0 }) => -toInstant(startDate));

/** The month on the member day's own clock: "March" for "MMMM". Empty without a date. */
export function formatCollaborationMonth(date: string | null | undefined, pattern: string): string {
  if (!date || Number.isNaN(Date.parse(date))) return '';
  return parseInTimezone(date, EASTERN_TIMEZONE).format(pattern);
}

export function getCollaborationTitle({ endDate }: Pick<CollaborationRecord, 'endDate'>): string {
  const month = formatCollaborationMonth(endDate, 'MMMM');
  return month ? `${month} Vellora®` : 'Vellora®';
}

export function getDropDates({ startDate, endDate }: Pick<CollaborationRecord, 'startDate' | 'endDate'>, now: number) {
  const day = formatCollaborationMonth(startDate, 'MMMM D');
  if (!day) return '';
  const today = formatCollaborationMonth(new Date(now).toISOString(), 'YYYY-MM-DD');
  const hasEnded = endDate !== undefined && toInstant(endDate) <= now;
  const isToday = !hasEnded && formatCollaborationMonth(startDate, 'YYYY-MM-DD') === today;
  return isToday ? 'Dropping today' : `Dropped ${day}`;
}

/** Asks the image service for a picture that is sharp at this size. Other addresses stay as they are. */
export const withHighQualityParams = (uri: string, width: number, height: number) =>
  /^https?:/.test(uri) ? createImageSourceFromDimensions({ uri }, width, height) : { uri };

export interface OfferViewer {
  isAuthenticated: boolean;
  hasCompleteAccount: boolean;
  /** The offer is open, and nothing else blocks its button. */
  isEnabled: boolean;
  needsNewerApp: boolean;
}

export type OfferAction = VelloraOfferType | 'sign-in' | 'complete-account' | 'update-app' | 'none';

const KNOWN_TYPES = new Set<string>(Object.values(VelloraOfferType));

/** What a press on the offer's button does. A member without a complete account is always sent to finish it. */
export function getOfferAction(offerType: string, viewer: OfferViewer): OfferAction {
  // A guest would sign in for an offer that nobody can get.
  if (!viewer.isAuthenticated) return viewer.isEnabled ? 'sign-in' : 'none';
  if (!viewer.hasCompleteAccount) return 'complete-account';
  if (!viewer.isEnabled) return 'none';
  if (viewer.needsNewerApp || !KNOWN_TYPES.has(offerType)) return 'update-app';
  return offerType as VelloraOfferType;
}
