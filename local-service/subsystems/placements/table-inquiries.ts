import type { CategoryFilters } from '@core/features/categories/types';
import type { PlxOffer } from '@core/features/placements/types';
import { piece } from '../../kit/world.ts';
import type { Viewer } from './placement.ts';

/** From this size on, restaurants are asked about a party before they name any tables. */
const LARGE_PARTY = 8;
const ANSWER_MS = 10_000;

/** When each inquiry was first made. */
const inquiries = piece('table-inquiries', (): Record<string, number> => ({}));

/** Starts the inquiry for a large party, and tells whether the restaurants have yet to answer it. */
export function isAwaitingTables({ world, memberId }: Viewer, filters: object): boolean {
  const { availability, reservationTime } = (filters as CategoryFilters).diningFilters ?? {};
  const partySize = availability?.partySize ?? 0;
  if (partySize < LARGE_PARTY) return false;
  const key = JSON.stringify([memberId, partySize, reservationTime?.startDateTime]);
  const now = world.now().getTime();
  const asked = inquiries(world)[key] ?? now;
  inquiries(world)[key] = asked;
  return now - asked < ANSWER_MS;
}

/** What replaces a restaurant's tables until it has answered. Undefined for a place that lists none. */
export const withoutTables = ({ zelkCategory, categoryDetails }: PlxOffer) =>
  zelkCategory === 'DINING' && categoryDetails?.availableTimes
    ? { serviceDataStatus: 'PENDING', categoryDetails: { ...categoryDetails, availableTimes: [] } }
    : undefined;
