import type { RideShareOffer } from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { singleRideOffers } from '../rides/offers.ts';
import { getMerchant, type Merchant } from '../town/merchants.ts';
import { clockToInstant, onClockOf } from '../town/open-days.ts';

/** The codes that the demo's invitations have. */
export const INVITATION_CODES = {
  dinner: 'LINA-7K2F',
  airport: 'LARKIN-4M9C',
  /** Paid in full by the restaurant. */
  free: 'SORA-9H6W',
  /** Of a ride partner that the app doesn't know. */
  otherPartner: 'EVENING-8T3R',
} as const;

const placeOf = ({ name, street, city, latitude, longitude }: Merchant) => ({
  address: { merchantName: name, street, formatted: `${street}, ${city}`, latitude, longitude },
});

function makeInvitations(world: World): RideShareOffer[] {
  const now = world.now();
  const expiresAt = new Date(now.getTime() + 14 * DAY_MS).toISOString();
  const restaurant = getMerchant('osteria-lina');
  const tomorrow = onClockOf(restaurant, new Date(now.getTime() + DAY_MS)).slice(0, 10);
  const table = clockToInstant(restaurant, `${tomorrow}T19:30:00`);
  const hotel = getMerchant('the-larkin');
  const sushiBar = getMerchant('sora-table');
  return [
    {
      provider: 'lyft',
      status: 'active',
      expiresAt: new Date(table.getTime() + HOUR_MS).toISOString(),
      rideshareOfferCode: INVITATION_CODES.dinner,
      discount: {
        offerId: 'dinner-ride',
        merchantName: restaurant.name,
        discountType: 'fixed',
        discountCents: 5_00 as Cents,
      },
      restrictions: { zelkCarCategory: 'all', dropoffLocation: placeOf(restaurant) },
      bookingDefaults: { defaultPickupTime: new Date(table.getTime() - 30 * MINUTE_MS).toISOString() },
      reservation: {
        merchantName: restaurant.name,
        reservationTime: table.toISOString(),
        timeZone: restaurant.timeZone,
      },
    },
    {
      provider: 'blacklane',
      status: 'active',
      expiresAt,
      rideshareOfferCode: INVITATION_CODES.airport,
      discount: {
        offerId: 'airport-ride',
        merchantName: hotel.name,
        discountType: 'percentage',
        discountPercentage: 50,
        maxDiscountCents: 60_00 as Cents,
      },
      restrictions: { pickupLocation: placeOf(hotel) },
    },
    {
      provider: 'lyft',
      status: 'active',
      expiresAt,
      rideshareOfferCode: INVITATION_CODES.free,
      discount: {
        offerId: 'free-ride',
        merchantName: sushiBar.name,
        discountType: 'percentage',
        discountPercentage: 100,
        maxDiscountCents: null,
      },
      restrictions: {
        zelkCarCategory: 'on_demand',
        pickupLocation: placeOf(sushiBar),
        pickupWindowStart: now.toISOString(),
      },
    },
    {
      provider: 'evening-star',
      status: 'active',
      expiresAt,
      rideshareOfferCode: INVITATION_CODES.otherPartner,
      discount: { merchantName: hotel.name, discountType: 'fixed', discountCents: 5_00 as Cents },
    },
  ];
}

const addOnce = piece('ride-invitations', (world) => {
  singleRideOffers(world).push(...makeInvitations(world));
  return Object.values(INVITATION_CODES);
});

/** Run before each request; it does something before the first. */
export const addRideInvitations = (world: World) => void addOnce(world);

const linkTo = (code: string) => `/rides/invitation/${code}`;

/** For the demo panel, which shows what merchants hand out. */
export const INVITATION_LINKS = [
  { title: 'Dinner at Osteria Lina', note: '$5 off a ride to the table', path: linkTo(INVITATION_CODES.dinner) },
  { title: 'The Larkin hotel', note: 'Half off a chauffeur to the airport', path: linkTo(INVITATION_CODES.airport) },
  { title: 'Sora Table', note: 'A free ride home', path: linkTo(INVITATION_CODES.free) },
];
