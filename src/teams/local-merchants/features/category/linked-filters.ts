import type { NeighborhoodParams } from '@app/shared/tabs/params';

const NAMES = ['filter', 'brand', 'diningPartySize', 'diningReservationDate', 'diningReservationTime'] as const;

/** What a link may ask a category to start with: a quick filter's key, a brand, or a party and its time. */
export type LinkedFilters = Pick<NeighborhoodParams, (typeof NAMES)[number]>;

export const pickLinkedFilters = (params: LinkedFilters): LinkedFilters =>
  Object.fromEntries(NAMES.filter((name) => params[name] !== undefined).map((name) => [name, params[name]]));
