/*
 * Works out which merchants a message is about and answers with facts or nearby picks. Text is
 * first normalized, then matched against specialties, kinds of place and merchant names; the other
 * answerers build on these same helpers. The more specific reading wins: a specialty over a kind,
 * and a named merchant over the page the question came from. The patterns are lower case, so text
 * must be normalized before it is matched.
 */
import type { Point } from '@core/features/location/distance';
import { toSearchText } from '@core/services/text/words';
import type { Exchange } from '../../../kit/types.ts';
import { findMember } from '../../identity/people.ts';
import { findMerchant, MERCHANTS, type Merchant, merchantsNear } from '../../town/merchants.ts';
import { TOWN_CENTER } from '../../town/plan.ts';
import { type MerchantKind, TRADES } from '../../town/trades.ts';
import { merchantCard, milesBetween } from '../cards.ts';
import type { Question, Reply } from './types.ts';

/**
 * The radius, in kilometers, of searches around the member's home.
 */
export const NEARBY_KM = 8;
export const MAX_CARDS = 3;

/** Other words for a specialty. Each also matches its own name. */
const SPECIALTY_WORDS: Record<string, string> = {
  Italian: 'pasta|trattoria',
  Japanese: 'sushi|omakase',
  Ramen: 'noodles?',
  Mexican: 'tacos?|burritos?',
  American: 'burgers?',
  Steakhouse: 'steaks?',
  Seafood: 'oysters?|fish',
  Vegetarian: 'vegan|salads?',
  Indian: 'curry',
  Chinese: 'dumplings?|dim sum',
  Mediterranean: 'greek|falafel',
  French: 'bistro',
  Brunch: 'breakfast',
  Coffee: 'espresso|latte',
  Bakery: 'pastry|pastries|bread',
  Desserts: 'dessert|cake|ice cream',
  Cocktails: 'cocktail',
  'Wine bar': 'wine',
  Cycling: 'spin',
  Spa: 'massage|facial',
  Pharmacy: 'pharmacies|prescriptions?|drugstore',
  Grocery: 'groceries|supermarket',
  Clothing: 'clothes',
  Books: 'bookstore|bookshop',
  Gifts: 'flowers',
  Parking: 'garage',
  'Home services': 'cleaner|cleaning|handyman',
  'Car service': 'ride|driver|taxi',
};

/** Not a cabin of a plane. */
export const CLASS_WORDS = '(?<!(?:business|first|economy) )class(?:es)?';

/**
 * The first row that matches decides, so "dinner and drinks" looks for restaurants rather than
 * bars.
 */
const KIND_WORDS: [words: string, kinds: MerchantKind[]][] = [
  ['restaurants?|dinner|lunch|eat|food|table|dining|hungry', ['restaurant']],
  ['cafes?', ['cafe']],
  ['bars?|drinks?', ['bar']],
  [`fitness|workouts?|work out|${CLASS_WORDS}|studios?|exercise`, ['studio', 'gym']],
  ['shops?|shopping|stores?', ['shop']],
];

/** What members write in a hurry. */
const SHORT_FORMS: [form: RegExp, word: string][] = [
  [/\b(tmrw|tmw|2morrow|tom+or+ow)\b/g, 'tomorrow'],
  [/\b(tonite|2nite|2night)\b/g, 'tonight'],
  [/\bpts\b/g, 'points'],
  [/\b(thx|ty)\b/g, 'thanks'],
];

/** Lower case without accents, curly apostrophes or short forms, so that "Café" and "cafe" compare equal. */
export function normalize(text: string): string {
  // NFD splits "é" into a plain "e" and a separate mark, which the next step removes. Lowering the
  // case here lets the short forms below be written in lower case only.
  const plain = text.normalize('NFD').replace(/\p{M}/gu, '').replaceAll('’', "'").toLowerCase();
  return SHORT_FORMS.reduce((words, [form, word]) => words.replace(form, word), plain);
}

/**
 * The words are a pattern, not plain text. The group keeps the word boundaries around every
 * alternative, and the optional "s" covers simple plurals.
 */
const mentions = (text: string, words: string) => new RegExp(`\\b(${words})s?\\b`).test(text);

/**
 * Falls back to the town center, so distances can be worked out for a member without a home on
 * record.
 */
export const homePointOf = ({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>): Point =>
  findMember(world, memberId)?.home ?? TOWN_CENTER;

/** The test for the cuisine or kind that a text asks for, if it asks for one. */
export function wantedIn(text: string): ((merchant: Merchant) => boolean) | undefined {
  // `filter(Boolean)` matters for a specialty without other words: joining an undefined entry
  // would leave an empty alternative, which matches almost any text.
  const specialties = TRADES.map(({ specialty }) => specialty).filter((specialty) =>
    mentions(text, [specialty.toLowerCase(), SPECIALTY_WORDS[specialty]].filter(Boolean).join('|')),
  );
  // Several specialties may match, and a merchant needs only one of them.
  if (specialties.length > 0) return ({ specialty }) => specialties.includes(specialty);
  const kinds = KIND_WORDS.find(([words]) => mentions(text, words))?.[1];
  // Undefined means that the text asks for nothing in particular. Callers replace it with
  // `Boolean`, which lets every merchant through.
  return kinds && (({ kind }) => kinds.includes(kind));
}

export function answerNearby(question: Question): Reply {
  const home = homePointOf(question);
  const where = findMember(question.world, question.memberId)?.home ? 'near your home' : 'near you';
  const found = merchantsNear(home, NEARBY_KM).filter(wantedIn(question.text) ?? Boolean);
  // Sorts before the cut, so "best" means the highest rated of all matches nearby, not of the
  // closest three. `filter` has made a new array, so sorting in place leaves the source list
  // alone.
  if (/\b(best|top)\b/.test(question.text)) found.sort((a, b) => b.rating - a.rating);
  const picks = found.slice(0, MAX_CARDS);
  if (picks.length === 0) return { text: `I couldn’t find a Zelk partner like that ${where}.` };
  const lines = picks.map(
    (pick) => `- **${pick.name}**, rated ${pick.rating.toFixed(1)}, ${milesBetween(home, pick)} away`,
  );
  return {
    text: [`Here’s what I’d pick ${where}:`, '', ...lines].join('\n'),
    cards: picks.map((pick) => merchantCard(pick, home)),
  };
}

/**
 * Only names of several words: "Marcellina" is safe, but a shop called "Home" would catch every question. Members write
 * "Linas Pantry" for Lina’s Pantry, and "Yuzu and Ash" for Yuzu & Ash.
 */
export const merchantNamedIn = (text: string) =>
  MERCHANTS.find(
    ({ name }) => (name.includes(' ') || name.length > 8) && toSearchText(text).includes(toSearchText(name)),
  );

/**
 * The page may pass either of two ids: the merchant's own is tried first, then its catalog id.
 */
export const pickupMerchantOf = ({ pickupId = '' }: Question) =>
  findMerchant(pickupId) ?? MERCHANTS.find(({ catalogId }) => catalogId === pickupId);

/** The merchant that a question names, or whose page it came from unless it asks about the neighborhood. */
export const merchantOf = (question: Question) =>
  merchantNamedIn(question.text) ?? (/\bnear/.test(question.text) ? undefined : pickupMerchantOf(question));

/**
 * Spelled as the en-US short weekday, because `hoursToday` looks that text up here. The position
 * is also the index into a merchant's hours, so Sunday must stay first.
 */
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/**
 * The date is only a carrier. Reading and formatting both use UTC, so the server's zone can't
 * shift the time: "18:30" becomes "6:30 PM".
 */
const clockTime = (time: string) =>
  new Date(`2000-01-01T${time}:00Z`).toLocaleTimeString('en-US', {
    hour: 'numeric',
    minute: '2-digit',
    timeZone: 'UTC',
  });

function hoursToday({ hours, timeZone }: Merchant, now: Date) {
  // Takes the weekday in the merchant's zone: at 02:00 UTC on a Tuesday it is still Monday in New
  // York. A day without an entry counts as closed.
  const today = hours[WEEKDAYS.indexOf(now.toLocaleDateString('en-US', { weekday: 'short', timeZone }))];
  if (!today) return 'Closed today';
  // Equal times stand for a full day and must be caught before the range below, which would read
  // as opening and closing at the same moment.
  if (today.opens === today.closes) return 'Open 24 hours';
  return `Open today from ${clockTime(today.opens)} to ${clockTime(today.closes)}`;
}

/** What the facts below answer. */
const KNOWN_TOPICS =
  /\b(open|hours?|clos(e|es|ed|ing)|points?|earn|rewards?|benefits?|offers?|perks?|reservations?|reserve|tables?|book|about|where|far|find|near\w*|closest)\b/;

/** Restaurants add their points only for members with dining rewards. */
const describeBenefit = ({ category }: Merchant, { type, title }: Merchant['benefits'][number]) =>
  `**${title}**${type === 'points' && category === 'DINING' ? ' with dining rewards' : ''}`;

export function answerAboutMerchant(question: Question): Reply {
  // The cast holds only if the question names a merchant or came from a merchant's page. Callers
  // must make sure of that, as reading the name of an undefined merchant throws.
  const merchant = (merchantNamedIn(question.text) ?? pickupMerchantOf(question)) as Merchant;
  // A message that is just the merchant's name counts as known, so it gets the facts without the
  // apology.
  const isKnown = KNOWN_TOPICS.test(question.text) || toSearchText(question.text) === toSearchText(merchant.name);
  const lines = [
    ...(isKnown ? [] : ['Sorry, I don’t know that yet. Here’s what I can tell you:', '']),
    `**${merchant.name}**: ${merchant.blurb}.`,
    '',
    `- ${hoursToday(merchant, question.now())}`,
    ...(merchant.kind === 'restaurant' ? [merchant.bookingProvider ? '- Takes reservations' : '- Walk-ins only'] : []),
    `- Members get ${merchant.benefits.map((benefit) => describeBenefit(merchant, benefit)).join(' and ')}`,
  ];
  return { text: lines.join('\n'), cards: [merchantCard(merchant, homePointOf(question))] };
}
