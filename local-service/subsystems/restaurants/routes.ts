import type { ReservationAvailability } from '@core/features/restaurants/reservations';
import type { DiningCityRecord, Restaurant } from '@core/features/restaurants/types';
import { wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { mentions } from '../placements/category-filters.ts';
import { FILLER } from '../placements/interpretation.ts';
import { CITIES } from '../town/cities.ts';
import { MERCHANTS, type Merchant, merchantsNear } from '../town/merchants.ts';
import { clockToInstant } from '../town/open-days.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { coordinatesQuery, parseQuery, queryNumber } from '../town/query.ts';
import { guestOf } from './booking-links.ts';
import { enrollmentRoutes } from './enrollment.ts';
import { guestPaymentRoutes } from './guest-payments.ts';
import { isBestOf, slotsOf, toRestaurant } from './records.ts';
import { reservationRoutes } from './reservations.ts';

const SEARCH_RADIUS_KM = 15;
const MAX_PARTY_SIZE = 20;

/** What the app's cuisines are called in the town. */
const CUISINES: Partial<Record<string, string[]>> = {
  American: ['American', 'Steakhouse'],
  BBQ: ['Korean', 'Steakhouse'],
  Greek: ['Mediterranean'],
  Italian: ['Italian', 'Pizza'],
  'Vegan / Vegetarian': ['Vegetarian'],
};

const partySize = queryNumber(z.number().int().min(1).max(MAX_PARTY_SIZE));
const sortKey = z.enum(['distance', 'rating', 'popularity']);

const searchQuery = z.strictObject({
  query: z.string().optional(),
  sort_by: sortKey.optional(),
  /** Wins over `sort_by`. */
  sortBy: sortKey.optional(),
  exclusive: z.literal('true').optional(),
  cuisine: z.string().optional(),
  priceRating: z.string().optional(),
  partySize: partySize.optional(),
  datetime: z
    .string()
    .regex(/^\d{4}-\d\d-\d\dT\d\d:\d\d[+-]\d\d:\d\d$/)
    .optional(),
  latitude: coordinatesQuery.latitude.optional(),
  longitude: coordinatesQuery.longitude.optional(),
  size: queryNumber(z.number().int().min(0).max(100)),
});

const localTime = z.string().regex(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/);

const availabilityQuery = z.strictObject({
  party_size: partySize,
  start_time: localTime,
  end_time: localTime,
  merchant_id: z.string().optional(),
  merchant_catalog_id: z.string().optional(),
  overwrite_cache: z.stringbool().optional(),
});

/** Who looks for a table wants places that take reservations first. */
const byTables = (one: Merchant, other: Merchant) => Number(!one.bookingProvider) - Number(!other.bookingProvider);

const ORDERS = {
  rating: (one: Merchant, other: Merchant) => byTables(one, other) || other.rating - one.rating,
  popularity: (one: Merchant, other: Merchant) => byTables(one, other) || other.reviewCount - one.reviewCount,
  /** The merchants come nearest first. */
  distance: () => 0,
};

/** Says nothing about one of them: "Italian food near me". */
const isFiller = (word: string) => FILLER.has(word) || /^(food|restaurants?)$/.test(word);

const isRestaurant = ({ category }: Merchant) => category === 'DINING';

/** Cities with restaurants. Their ids are their places in the list of all cities. */
const diningCities = (): DiningCityRecord[] =>
  CITIES.map(({ name, latitude, longitude }, index) => ({ id: index + 1, name, latitude, longitude })).filter(
    ({ name }) => MERCHANTS.some((merchant) => isRestaurant(merchant) && merchant.city === name),
  );

export const restaurantRoutes: Route[] = [
  ...enrollmentRoutes,
  ...guestPaymentRoutes,
  ...reservationRoutes,
  {
    host: 'api',
    method: 'GET',
    path: '/public/merchants',
    auth: false,
    handle: ({ query, now }): { restaurants: Restaurant[] } => {
      const wanted = parseQuery(searchQuery, query);
      const cuisines = query.getAll('cuisine').flatMap((cuisine) => CUISINES[cuisine] ?? [cuisine]);
      const prices = query.getAll('priceRating').map(Number);
      const words = wordsOf(wanted.query ?? '').filter((word) => !isFiller(word));
      const { latitude = TOWN_CENTER.latitude, longitude = TOWN_CENTER.longitude } = wanted;
      // A restaurant reads the time on its own clock, wherever the member searches from.
      const clock = wanted.datetime && `${wanted.datetime.slice(0, 16)}:00`;
      const tablesFor = (merchant: Merchant) => ({
        now: now(),
        partySize: wanted.partySize ?? 2,
        ...(clock && {
          startDateTime: clockToInstant(merchant, clock).toISOString(),
          endDateTime: clockToInstant(merchant, `${clock.slice(0, 10)}T23:59:00`).toISOString(),
        }),
      });
      const restaurants = merchantsNear({ latitude, longitude }, SEARCH_RADIUS_KM)
        .filter(isRestaurant)
        .filter((merchant) => words.length === 0 || mentions(merchant, words))
        .filter(({ specialty }) => cuisines.length === 0 || cuisines.includes(specialty))
        .filter(({ priceLevel }) => prices.length === 0 || prices.includes(priceLevel))
        .filter((merchant) => !wanted.exclusive || isBestOf(merchant))
        .sort(ORDERS[wanted.sortBy ?? wanted.sort_by ?? 'rating'])
        .slice(0, wanted.size)
        .map((merchant) => toRestaurant(merchant, tablesFor(merchant)));
      return { restaurants };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/public/dining/cities',
    auth: false,
    handle: () => ({ cities: diningCities() }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/v1/reservations/availability',
    handle: ({ query, now, world, memberId }): ReservationAvailability => {
      const wanted = parseQuery(availabilityQuery, query);
      const merchant = MERCHANTS.find(
        ({ id, catalogId }) => id === wanted.merchant_id || catalogId === wanted.merchant_catalog_id,
      );
      if (!merchant) throw refuse({ status: 404, code: 'MERCHANT_NOT_FOUND' });
      const { bookingProvider } = merchant;
      return {
        available_slots: slotsOf(merchant, {
          now: now(),
          partySize: wanted.party_size,
          guest: guestOf(world, memberId),
          startDateTime: clockToInstant(merchant, wanted.start_time).toISOString(),
          endDateTime: clockToInstant(merchant, wanted.end_time).toISOString(),
        }),
        metadata: {
          platform_capabilities: {
            open_table: bookingProvider === 'opentable',
            sevenrooms: bookingProvider === 'sevenrooms',
          },
        },
      };
    },
  },
];
