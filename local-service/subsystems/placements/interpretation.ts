import type { SearchInterpretation } from '@core/features/categories/types';
import type { Point } from '@core/features/location/distance';
import type { RecommendationModel, ZelkCategory } from '@core/features/placements/types';
import { wordsOf } from '@core/services/text/words';
import { MERCHANTS, type Merchant, merchantsNear } from '../town/merchants.ts';
import { KINDS, TRADES } from '../town/trades.ts';
import { atMinute, clockIn, type ListingRecord, mentions } from './category-filters.ts';

const HOUR = 60;
const DAY = 24 * HOUR;
const CITY_KM = 40;

/** Words for a specialty, beside its own name. */
const SYNONYMS: [pattern: string, specialties: string[]][] = [
  ['sushi|omakase', ['Japanese']],
  ['pasta', ['Italian']],
  ['tacos?|burritos?', ['Mexican']],
  ['burgers?', ['American']],
  ['steaks?', ['Steakhouse']],
  ['oysters?|fish', ['Seafood']],
  ['vegan|salads?|healthy|gluten free', ['Vegetarian']],
  ['noodles?', ['Ramen', 'Thai', 'Chinese']],
  ['curry', ['Indian', 'Thai']],
  ['dumplings?|dim sum', ['Chinese']],
  ['breakfast', ['Brunch', 'Bakery']],
  ['lattes?|espresso|cafes?', ['Coffee']],
  ['pastry|pastries|bread', ['Bakery']],
  ['dessert|ice cream|sweets?', ['Desserts']],
  ['wine', ['Wine bar']],
  ['drinks?|cocktail|bars?', ['Cocktails', 'Wine bar']],
  ['spin|spinning|bike', ['Cycling']],
  ['reformer', ['Pilates']],
  ['hiit|bootcamp|interval', ['Gym', 'Running', 'Boxing']],
  ['weights|strength|lifting', ['Gym']],
  ['massages?|facials?', ['Spa']],
  ['groceries|supermarket', ['Grocery']],
  ['drugstore|prescriptions?', ['Pharmacy']],
  ['garages?', ['Parking']],
];

const SPECIALTIES = [
  ...TRADES.map(({ specialty }): (typeof SYNONYMS)[number] => [`${wordsOf(specialty).join(' ')}s?`, [specialty]]),
  ...SYNONYMS,
];

const QUALITIES: [pattern: string, fields: ListingRecord][] = [
  ['cheap|affordable|budget|inexpensive|under [12]\\d( dollars| bucks)?', { priceLevels: ['1'] }],
  ['fancy|upscale|splurge', { priceLevels: ['3', '4'] }],
  ['outdoor seating|outdoors?|outside|patio', { amenities: ['Outdoor seating'] }],
  ['groups?|famil(y|ies)|kids?( friendly)?', { amenities: ['Good for groups'] }],
  ['wi ?fi', { amenities: ['Free Wi-Fi'] }],
  ['beginners?', { amenities: ['Beginner friendly'] }],
  ['zelk cash|cash back', { benefits: ['ZELK_CASH'] }],
  ['perks?', { benefits: ['MEMBER_PERK'] }],
  ['(most|bonus|extra) points', { benefits: ['BONUS_POINTS'] }],
  ['open now|open rn|right now', { openNow: true }],
  ['walking distance|walkable', { maxMiles: ['0.5'] }],
  ['(top|highly) rated', { minRating: ['4.5'] }],
];

const OCCASIONS = 'date (night|nite)|romantic|anniversary|birthday';

/** The first that is mentioned ranks the results. */
const RANKINGS: [pattern: string, models: Partial<Record<ZelkCategory, RecommendationModel>>][] = [
  [OCCASIONS, { DINING: 'DATE_NIGHT_DINING' }],
  ['hidden gems?|new', { DINING: 'NEW_DINING' }],
  ['best|top|great', { DINING: 'TOP_DINING', FITNESS: 'TOP_FITNESS' }],
];

const CATEGORY_WORDS: [pattern: string, category: ZelkCategory][] = [
  ['dining|restaurants?|tables?|food|eats?|dinner|lunch', 'DINING'],
  ['fitness|class(es)?|studios?|workouts?', 'FITNESS'],
];

/** Words that no place goes by. */
export const FILLER = new Set(
  wordsOf(`a an and area around at available do exclusive find for good i in is looking me member my near nearby of on
    or place places please some something spot spots that the things this to today want with`),
);

const RECORD_KEYS: Partial<Record<ZelkCategory, string>> = { DINING: 'diningFilters', FITNESS: 'fitnessFilters' };
const MODELS: Partial<Record<ZelkCategory, RecommendationModel>> = { DINING: 'ALL_DINING', FITNESS: 'ALL_FITNESS' };

/** A search text that gives up each phrase once it has been understood. */
function readerOf(query: string) {
  const phrase = wordsOf(query).join(' ');
  let rest = phrase;
  return {
    /** Also finds what has been taken already. */
    says: (pattern: string) => new RegExp(`\\b(?:${pattern})\\b`).test(phrase),
    take(pattern: string) {
      const match = new RegExp(`\\b(?:${pattern})\\b`).exec(rest);
      if (match) rest = rest.replace(match[0], ' ');
      return match;
    },
    rest: () => wordsOf(rest).filter((word) => !FILLER.has(word)),
  };
}

/** The hour from which a member means each part of the day, and a day on its own. */
const STARTS: Partial<Record<ZelkCategory, Record<string, number>>> = {
  DINING: { morning: 9, afternoon: 12, evening: 19, day: 19 },
  FITNESS: { morning: 7, afternoon: 12, evening: 17, day: 5 },
};

const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

const NUMBERS = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];

/** How many days from now "tomorrow" or "Friday" is. A weekend begins on Saturday. */
function daysUntil(day: string | undefined, today: number): number {
  if (day === 'tomorrow') return 1;
  if (day === 'weekend') return today === 0 ? 0 : WEEKDAYS.length - 1 - today;
  const weekday = WEEKDAYS.indexOf(day ?? '');
  return weekday < 0 ? 0 : (weekday - today + WEEKDAYS.length) % WEEKDAYS.length;
}

/** The earliest hour that can be meant without "am": "brunch at 11", but "at 6:30" in the evening. */
const EARLIEST: Partial<Record<string, number>> = { morning: 5, afternoon: 11 };

/** "tonight", "tomorrow morning", "Friday at 7" or "at 6:30 pm". */
function readVisit(
  { take, says }: ReturnType<typeof readerOf>,
  category: ZelkCategory | undefined,
  timeZone: string,
  now: Date,
): ListingRecord {
  const clock = '(\\d{1,2})(?: ?([0-5]\\d))?';
  const [, hour, minutes = '0', half] = take(`(?:at )?${clock} ?(am|pm)`) ?? take(`at ${clock}`) ?? [];
  const [, guests = ''] = take(`(?:for|party of) ([1-9]\\d?|${NUMBERS.join('|')})(?: people| guests)?`) ?? [];
  const partySize = Number(guests) || NUMBERS.indexOf(guests) + 1;
  const day = take(`tonight|tomorrow|weekend|${WEEKDAYS.join('|')}`)?.[0];
  const part = day === 'tonight' ? 'evening' : take('morning|afternoon|evening')?.[0];
  const party = category === 'DINING' && partySize ? { availability: { partySize } } : {};
  const starts = category && STARTS[category];
  if (!starts || !(hour || day || part)) return party;

  const meal = (says('breakfast|brunch') && 'morning') || (says('lunch') && 'afternoon') || 'day';
  const partOfDay = part ?? meal;
  const early = Number(hour) % 12;
  const isMorning = half ? half === 'am' : early >= (EARLIEST[partOfDay] ?? 12);
  const wanted = hour ? (early + (isMorning ? 0 : 12)) * HOUR + Number(minutes) : (starts[partOfDay] ?? 0) * HOUR;
  const today = clockIn(timeZone, now);
  const nextQuarter = Math.ceil(today.minute / 15) * 15;
  const daysAhead = daysUntil(day, today.weekday);
  const start = daysAhead > 0 ? daysAhead * DAY + wanted : Math.max(wanted, nextQuarter);
  // Any class of the day will do, where a table is for dinner.
  const length = category === 'FITNESS' && !hour && !part ? 18 * HOUR : 5 * HOUR;
  const at = (minute: number) => atMinute(timeZone, now, minute).toISOString();
  const range = { startDateTime: at(start), endDateTime: at(start + length) };
  return { ...party, [category === 'DINING' ? 'reservationTime' : 'classTime']: range };
}

function centerOf(merchants: Merchant[]) {
  const mean = (axis: 'latitude' | 'longitude') =>
    merchants.reduce((sum, one) => sum + one[axis], 0) / merchants.length;
  return { latitude: mean('latitude'), longitude: mean('longitude') };
}

const categoryOf = (specialty: string) => {
  const trade = TRADES.find((one) => one.specialty === specialty);
  return trade && (KINDS[trade.kind].category as ZelkCategory);
};

export interface InterpretationRequest {
  query: string;
  category?: ZelkCategory;
  coordinates?: Point;
  /** The device's. Only used where the place of the search isn't known. */
  timeZone: string;
}

/** Turns a member's words into the filters of a listing. Words that it doesn't know are matched as free text. */
export function interpret(request: InterpretationRequest, now: Date): SearchInterpretation {
  const reader = readerOf(request.query);
  const found = <Value>(table: [string, Value][]) =>
    table.filter(([pattern]) => reader.take(pattern)).map(([, value]) => value);
  const phrase = wordsOf(request.query).join(' ');
  const textFor = (category: ZelkCategory, vectorString: string) => ({
    categoryOverrides: { [category]: { vectorString } },
  });

  // A name is searched as it stands, even one with a word such as "Yoga" or "Bar" in it. So is an unreadable text.
  if (!phrase || MERCHANTS.some(({ name }) => wordsOf(name).join(' ') === phrase)) {
    return { category: request.category, filters: textFor(request.category ?? 'NEIGHBORHOOD', request.query) };
  }

  const inArea = MERCHANTS.filter((one) => ` ${phrase} `.includes(` in ${wordsOf(one.neighborhood).join(' ')} `));
  const neighborhood = inArea[0]?.neighborhood;
  if (neighborhood) reader.take(wordsOf(neighborhood).join(' '));

  const specialties = [...new Set(found(SPECIALTIES).flat())];
  const named = found(CATEGORY_WORDS)[0];
  const occasion = reader.says(OCCASIONS) ? 'DINING' : undefined;
  const category = request.category ?? categoryOf(specialties[0] ?? '') ?? named ?? occasion;
  const record: ListingRecord = specialties.length > 0 ? { specialties } : {};
  for (const fields of found(QUALITIES)) {
    const amenities = [...(record.amenities ?? []), ...(fields.amenities ?? [])];
    Object.assign(record, fields, amenities.length > 0 && { amenities });
  }
  // "Tonight" is the evening of the place, wherever the member searches from.
  const [nearest] = inArea.length > 0 || !request.coordinates ? inArea : merchantsNear(request.coordinates, CITY_KM);
  Object.assign(record, readVisit(reader, category, nearest?.timeZone ?? request.timeZone, now));
  const ranking = category && found(RANKINGS).find((models) => models[category])?.[category];

  const hasFields = Object.keys(record).length > 0;
  const isUnderstood = hasFields || ranking !== undefined;
  const isMeant = ({ specialty }: Merchant) => specialties.length === 0 || specialties.includes(specialty);
  const isKnown = (words: string[]) => MERCHANTS.some((merchant) => isMeant(merchant) && mentions(merchant, words));
  // Beside something that was understood, words that fit none of those merchants ("with my mom") are only chatter.
  const rest = reader.rest().filter((word) => !isUnderstood || (word.length > 2 && isKnown([word])));
  const words = isUnderstood && !isKnown(rest) ? [] : rest;
  return {
    category,
    filters: {
      ...(hasFields && { [(category && RECORD_KEYS[category]) ?? 'experienceFilters']: record }),
      ...(words.length > 0 && textFor(category ?? 'NEIGHBORHOOD', words.join(' '))),
    },
    recommendationModel: ranking ?? (category && MODELS[category]),
    ...(neighborhood && {
      neighborhood,
      coordinates: centerOf(inArea.filter(({ city }) => city === inArea[0]?.city)),
    }),
  };
}
