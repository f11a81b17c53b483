import type { Point } from '@core/features/location/distance';
import type { MerchantCategoryWord } from '@core/features/merchants/types';
import { type Motif, motifUrl, type PictureSize, pictureUrl } from '../pictures/catalog.ts';
import { addressNear, type StreetAddress } from './addresses.ts';
import { cityAt, cityNamed } from './cities.ts';
import { distanceKm, within } from './geo.ts';
import { slugOf } from './names.ts';
import { TOWN_CENTER } from './plan.ts';
import { cycle, noise, pick, range } from './random.ts';
import { type DailyHours, KINDS, type MerchantKind, TRADES, type Trade } from './trades.ts';

export type Benefit =
  | { type: 'points'; title: string; multiplier: number }
  | { type: 'zelk-cash'; title: string; amountCents: number }
  | { type: 'perk'; title: string };

export interface Merchant extends StreetAddress {
  /** The name as a slug, such as `osteria-lina`. */
  id: string;
  /** Its id in the merchant catalog, which some requests use in place of `id`. */
  catalogId: string;
  name: string;
  /** Shared by the clubs of the gym partner; other merchants stand alone. */
  brand?: 'equinox';
  category: MerchantCategoryWord;
  kind: MerchantKind;
  /** The cuisine, discipline or line of goods. */
  specialty: string;
  blurb: string;
  description: string;
  motif: Motif;
  city: string;
  state: string;
  zipCode: string;
  timeZone: string;
  phoneNumber: string;
  /** 1 to 4. */
  priceLevel: number;
  rating: number;
  reviewCount: number;
  /** Seven days, Sunday first; `null` on a day it is closed. */
  hours: (DailyHours | null)[];
  amenities: string[];
  /** The one to advertise comes first. */
  benefits: Benefit[];
  /** Only restaurants that take reservations have one. */
  bookingProvider?: 'resy' | 'opentable' | 'sevenrooms';
}

const points = (multiplier: number): Benefit => ({ type: 'points', title: `${multiplier}X points`, multiplier });
const zelkCash = (dollars: number): Benefit => ({
  type: 'zelk-cash',
  title: `$${dollars} Zelk Cash`,
  amountCents: dollars * 100,
});
const perk = (title: string): Benefit => ({ type: 'perk', title });
const everyDay = (opens: string, closes: string) => range(0, 6).map(() => ({ opens, closes }));

/** Merchants that other demo data and journeys name. They are close to Ada's home, and these facts don't change. */
const FEATURED: Record<string, { km: number } & Partial<Merchant>> = {
  'osteria-lina': {
    km: 0.26,
    priceLevel: 2,
    rating: 4.8,
    hours: everyDay('11:30', '23:00'),
    benefits: [points(3)],
    bookingProvider: 'opentable',
  },
  'sora-table': {
    km: 0.8,
    priceLevel: 3,
    rating: 4.7,
    hours: everyDay('17:00', '22:30'),
    benefits: [zelkCash(10), points(2)],
    bookingProvider: 'sevenrooms',
  },
  'chez-odile': { km: 0.6, bookingProvider: 'resy' },
  'form-pilates': { km: 0.62, rating: 4.9, benefits: [perk('Free guest pass'), points(2)] },
  'corner-cup': { km: 0.14, benefits: [points(3)] },
  'linas-pantry': { km: 0.3 },
  'alder-pharmacy': { km: 0.2 },
  walgreens: { km: 0.45, rating: 4.3, benefits: [points(2)] },
  'foundry-athletic-club': { km: 0.5 },
  equinox: { km: 0.7, rating: 4.9 },
  'keystone-garage': { km: 0.36 },
  'tidy-home': { km: 0.9 },
};

/** Every sixth merchant of a trade is around Ben's home, so that a second city has something to show. */
const NORTH_CHICAGO: Point = { latitude: 41.9227, longitude: -87.6533 };
const CLOSEST_NEIGHBOR_KM = 0.03;

function findFreeAddress(id: string, center: Point, taken: Point[]): StreetAddress {
  const farthestKm = center === TOWN_CENTER ? 2.6 : 1.4;
  const km = FEATURED[id]?.km ?? 0.18 + farthestKm * noise(id, 'distance') ** 1.15;
  for (let attempt = 0; ; attempt++) {
    const address = addressNear(center, km, `${id}-${attempt}`);
    if (taken.every((other) => distanceKm(other, address) > CLOSEST_NEIGHBOR_KM)) return address;
  }
}

function benefitsOf(id: string, kind: MerchantKind): Benefit[] {
  const earning = points(pick([2, 2, 3, 3, 4, 5], id, 'multiplier'));
  const extra = pick([[], [], [zelkCash(pick([5, 10, 15], id, 'cash'))], [perk(KINDS[kind].perk)]], id, 'extra');
  return [...extra, earning];
}

function hoursOf(id: string, kind: MerchantKind): Merchant['hours'] {
  const [opens, closes] = pick(KINDS[kind].hours, id, 'hours');
  const isClosedOnMonday = ['restaurant', 'bar', 'shop'].includes(kind) && noise(id, 'monday') < 0.25;
  return everyDay(opens, closes).map((hours, day) => (isClosedOnMonday && day === 1 ? null : hours));
}

const CLOSING_LINES = [
  'Regulars come back for the friendly team.',
  'Family-run since the day it opened.',
  'Weekends get busy, so plan ahead.',
  'A newcomer that already feels like a fixture.',
  'It’s the kind of place where they remember your name.',
];

function createMerchant(name: string, trade: Trade, address: StreetAddress, serial: number): Merchant {
  const { kind, specialty, motif, blurb } = trade;
  const id = slugOf(name);
  const city = cityAt(address) ?? cityNamed('Brooklyn');
  const priceLevel = trade.priceLevel + (noise(id, 'price') < 0.35 ? 1 : 0);
  const takesReservations = kind === 'restaurant' && priceLevel > 1;
  const { km: _km, ...fixed } = FEATURED[id] ?? {};
  const areaCode = cycle(city.state === 'IL' ? [312, 773, 872] : [718, 347, 929], Math.floor(serial / 100));
  return {
    ...address,
    id,
    catalogId: `catalog-${id}`,
    name,
    brand: id.startsWith('equinox') ? 'equinox' : undefined,
    category: KINDS[kind].category,
    kind,
    specialty,
    blurb,
    description: `${blurb}, in the heart of ${address.neighborhood}. ${pick(CLOSING_LINES, id, 'closing')}`,
    motif,
    city: city.name,
    state: city.state,
    zipCode: city.zipCode,
    timeZone: city.timeZone,
    phoneNumber: `+1${areaCode}55501${String(serial % 100).padStart(2, '0')}`,
    priceLevel,
    rating: Number((3.9 + noise(id, 'rating') ** 0.7).toFixed(1)),
    reviewCount: Math.round(18 + 1400 * noise(id, 'reviews') ** 3),
    hours: hoursOf(id, kind),
    amenities: KINDS[kind].amenities.filter((amenity, index) => index === 0 || noise(id, amenity) < 0.6),
    benefits: benefitsOf(id, kind),
    bookingProvider: takesReservations ? pick(['opentable', 'sevenrooms', 'resy'] as const, id, 'booking') : undefined,
    ...fixed,
  };
}

function createMerchants(): Merchant[] {
  const merchants: Merchant[] = [];
  for (const trade of TRADES) {
    for (const [index, name] of trade.names.entries()) {
      const center = index % 6 === 4 ? NORTH_CHICAGO : TOWN_CENTER;
      const address = findFreeAddress(slugOf(name), center, merchants);
      merchants.push(createMerchant(name, trade, address, merchants.length));
    }
  }
  return merchants;
}

/** The one list of merchants behind every feature. Keep a feature's own facts (menus, classes) by merchant id. */
export const MERCHANTS: readonly Merchant[] = createMerchants();

export const findMerchant = (id: string) => MERCHANTS.find((merchant) => merchant.id === id);

/** For demo data that names a merchant: a wrong id fails at once. */
export function getMerchant(id: string): Merchant {
  const merchant = findMerchant(id);
  if (!merchant) throw new Error(`The town has no merchant ${id}.`);
  return merchant;
}

/** Nearest first. */
export const merchantsNear = (center: Point, radiusKm: number) => within(MERCHANTS, center, radiusKm);

export const coverUrlOf = ({ motif, id }: Merchant, size?: PictureSize) => motifUrl(motif, id, size);

export const logoUrlOf = ({ name, brand }: Pick<Merchant, 'name' | 'brand'>) =>
  pictureUrl('logo', 'mark', brand ? 'Equinox' : name, { width: 160, height: 160 });

export const galleryUrlsOf = ({ kind, motif, id }: Merchant) =>
  KINDS[kind].gallery.filter((other) => other !== motif).map((other) => motifUrl(other, id));
