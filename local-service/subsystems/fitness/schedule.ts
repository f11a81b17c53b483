import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { currentMemberDay } from '../member-day/period.ts';
import { MERCHANTS, type Merchant } from '../town/merchants.ts';
import { openDays } from '../town/open-days.ts';
import { cycle, noise, pick } from '../town/random.ts';

/** Ids come from links, and a later time would be no valid date. */
const LATEST_START = Date.parse('3000-01-01T00:00:00Z');
/** How far ahead studios publish their classes. */
export const DAYS_PUBLISHED = 14;

/** The fitness partners' studios; any other studio is a brand of its own. */
const PARTNER_BRANDS: Record<string, string> = {
  'rumble-boxing': 'rumble',
  'y7-studio': 'y7',
  yogasix: 'y6',
  'still-water-yoga': 'mindbody-stillwateryoga',
  'form-pilates': 'mindbody-formpilates',
  'releve-room': 'mindbody-releveroom',
};

export const brandOf = ({ id, brand }: Merchant) => brand ?? PARTNER_BRANDS[id] ?? id.replaceAll('-', '');

/** Studios whose classes have assigned places. They also have the member day's free seats. */
const SEATED_BRANDS = ['barrys', 'soulcycle'];

export interface Studio {
  merchant: Merchant;
  brand: string;
  region: Region;
  /** The partner's own id of the studio. The cycling partner's are numbers. */
  id: string;
}

export interface Region {
  regionId: string;
  name: string;
  states: string[];
}

export const REGIONS: Region[] = [
  { regionId: '1', name: 'New York', states: ['NY', 'NJ'] },
  { regionId: '2', name: 'Chicago', states: ['IL'] },
];

type ClassKind = [name: string, categoryId: string];
const kinds = (categoryId: string, names: string): ClassKind[] => names.split(', ').map((name) => [name, categoryId]);

/** By the studio's brand or specialty. */
const CLASS_KINDS: Record<string, ClassKind[]> = {
  Pilates: kinds('pilates', 'Reformer Flow, Core & Restore, Jumpboard, Reformer Basics'),
  Yoga: [...kinds('yoga', 'Vinyasa, Slow Flow, Power Hour'), ['Yoga Sculpt', 'sculpt']],
  Cycling: kinds('cycling', 'Rhythm Ride, Climb 45, Throwback Ride, Intervals'),
  Boxing: [...kinds('boxing', 'Bag Work, Boxing Basics, Ten Rounds'), ['Box & Burn', 'hiit']],
  Barre: [...kinds('barre', 'Barre Classic, Barre Cardio, Barre Express'), ['Barre Sculpt', 'sculpt']],
  Running: [...kinds('running', 'Tempo Run, Track Intervals'), ['Run & Lift', 'strength'], ['Sprint & Floor', 'hiit']],
  equinox: [
    ...kinds('strength', 'Best Butt Ever, Tabata Strength'),
    ...kinds('yoga', 'Vinyasa, Restorative Flow'),
    ['Rhythm Ride', 'cycling'],
    ['Lap Technique', 'swim'],
    ['Stretch & Release', 'regeneration'],
    ['Cardio Dance', 'dance'],
    ['Precision Run', 'running'],
    ['Ropes & Rowers', 'hiit'],
  ],
  y7: kinds('yoga', 'Slow Burn, Vinyasa, Hip-Hop Flow'),
  Gym: [...kinds('strength', 'Full-Body Strength, Kettlebells'), ['Conditioning', 'hiit'], ['Lift & Row', 'strength']],
};

const kindsOf = (merchant: Merchant) => CLASS_KINDS[brandOf(merchant)] ?? CLASS_KINDS[merchant.specialty] ?? [];

const INSTRUCTORS = ['Maya R.', 'Theo K.', 'Priya S.', 'Jordan L.', 'Camille D.', 'Marcus W.', 'Noor H.', 'Elena V.'];
const CLASS_HOURS = [7, 9, 12, 16, 17, 18, 19];

function createStudio(merchant: Merchant): Studio[] {
  const region = REGIONS.find(({ states }) => states.includes(merchant.state));
  if (merchant.category !== 'FITNESS' || !kindsOf(merchant).length || !region) return [];
  const brand = brandOf(merchant);
  return [{ merchant, brand, region, id: brand === 'soulcycle' ? '1204' : merchant.id }];
}

export const STUDIOS: readonly Studio[] = MERCHANTS.flatMap(createStudio);

const studiosByMerchant = new Map(STUDIOS.map((studio) => [studio.merchant.id, studio]));
export const studioOf = (merchant: Merchant): Studio | undefined => studiosByMerchant.get(merchant.id);

/** The gym partner's clubs belong to no region. */
const idPartsOf = ({ brand, region, id }: Studio) => `${brand}=${brand === 'equinox' ? 'null' : region.regionId}=${id}`;
export const locationIdOf = (studio: Studio) => `loc=${idPartsOf(studio)}`;

export const findStudio = (zelkLocationId: string) => STUDIOS.find((studio) => locationIdOf(studio) === zelkLocationId);

export interface ScheduledClass {
  zelkClassId: string;
  studio: Studio;
  title: string;
  categoryId: string;
  instructor: string;
  /** On the studio's clock, with its offset. */
  startDateTime: string;
  durationMinutes: number;
  totalSpots: number;
  /** Paid spots that nobody had taken when the class was published. */
  openSpots: number;
  isVelloraClass: boolean;
  totalVelloraSpots: number;
  openVelloraSpots: number;
  hasAddOn: boolean;
  priceCents: number;
  pricePoints: number;
  /** The last moment to cancel. */
  cancelBy: Date;
}

/** The spots of a class on a member day, of which some are free of charge. */
const memberDaySpots = (studio: Studio, startDateTime: string) => ({
  totalSpots: 24,
  isVelloraClass: true,
  totalVelloraSpots: 12,
  openVelloraSpots: Math.floor(noise(studio.merchant.id, startDateTime, 'free') * 9),
});

function createClass(studio: Studio, startDateTime: string): ScheduledClass {
  const { merchant, brand } = studio;
  const { id, specialty, priceLevel } = merchant;
  const start = Date.parse(startDateTime);
  const [title, categoryId] = cycle(
    kindsOf(merchant),
    Number(startDateTime.slice(11, 13)) + Number(startDateTime.slice(8, 10)) + id.length,
  );
  const openSpots = Math.max(0, Math.floor(noise(id, startDateTime, 'spots') * 14) - 1);
  const isVelloraClass = SEATED_BRANDS.includes(brand) && startDateTime.slice(8, 10) === '01';
  const dollars = 16 + 6 * priceLevel;
  return {
    zelkClassId: `${idPartsOf(studio)}=${start / MINUTE_MS}`,
    studio,
    title,
    categoryId,
    instructor: pick(INSTRUCTORS, id, startDateTime, 'instructor'),
    startDateTime,
    durationMinutes: specialty === 'Yoga' ? 60 : 45,
    totalSpots: SEATED_BRANDS.includes(brand) ? 36 : 24,
    openSpots,
    isVelloraClass: false,
    totalVelloraSpots: 0,
    openVelloraSpots: 0,
    ...(isVelloraClass && memberDaySpots(studio, startDateTime)),
    hasAddOn: brand === 'barrys' && noise(id, startDateTime, 'add-on') < 0.8,
    priceCents: dollars * 100,
    pricePoints: brand === 'soulcycle' ? 3000 : dollars * 90,
    cancelBy: new Date(
      brand === 'soulcycle'
        ? Date.parse(`${startDateTime.slice(0, 10)}T17:00:00${startDateTime.slice(19)}`) - DAY_MS
        : start - 12 * HOUR_MS,
    ),
  };
}

function createDay(studio: Studio, { opens, closes, at }: ReturnType<typeof openDays>[number]): ScheduledClass[] {
  const { id } = studio.merchant;
  return CLASS_HOURS.map((hour) => hour * 60 + pick([0, 15, 30], id, hour))
    .filter((minute) => minute >= opens && minute < closes && noise(id, minute, 'runs') < 0.75)
    .map((minute) => createClass(studio, at(minute)));
}

const publishedDays = new WeakMap<Studio, Map<string, ScheduledClass[]>>();

/** The schedule never changes, and every list of classes asks for the same days. */
function classesOfDay(studio: Studio, day: ReturnType<typeof openDays>[number]) {
  const days = publishedDays.get(studio) ?? new Map<string, ScheduledClass[]>();
  publishedDays.set(studio, days);
  const midnight = day.at(0);
  const classes = days.get(midnight) ?? createDay(studio, day);
  days.set(midnight, classes);
  return classes;
}

/** The studio's classes that start between two instants, in order. */
export function scheduleOf(studio: Studio, from: number, until: number): ScheduledClass[] {
  const days = Math.max(0, Math.ceil((until - from) / DAY_MS));
  return openDays(studio.merchant, from, days)
    .flatMap((day) => classesOfDay(studio, day))
    .filter(({ startDateTime }) => Date.parse(startDateTime) >= from && Date.parse(startDateTime) <= until);
}

/** Also finds classes that are over, which members may have booked. */
export function findClass(zelkClassId: string): ScheduledClass | undefined {
  const parts = zelkClassId.split('=');
  const start = Number(parts.pop()) * MINUTE_MS;
  const studio = findStudio(`loc=${parts.join('=')}`);
  return studio && Math.abs(start) < LATEST_START ? scheduleOf(studio, start, start)[0] : undefined;
}

/** The class as it is offered now: a member day that was started by hand brings free spots on any date. */
export function withMemberDay(world: World, item: ScheduledClass): ScheduledClass {
  const { studio, startDateTime, isVelloraClass } = item;
  if (isVelloraClass || !SEATED_BRANDS.includes(studio.brand)) return item;
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  const start = Date.parse(startDateTime);
  const isWithin = Date.parse(velloraPeriodStart) <= start && start < Date.parse(velloraPeriodEnd);
  return isWithin ? { ...item, ...memberDaySpots(studio, startDateTime) } : item;
}
