/*
 * Answers a Concierge search with one flat list drawn from four sources: merchants near the
 * member's home, transfer partners, indexed pages and destinations inside the app. The query is
 * split into words once, and the same word test then runs over each source; merchants are also
 * picked by what the query as a whole asks for. Each source maps its matches to the shared result
 * shape, and the lists are joined in a fixed order. No state is kept between calls.
 */
import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { hasWords, wordsOf } from '@core/services/text/words';
import { escapeHtml } from '../../kit/page.ts';
import type { Exchange } from '../../kit/types.ts';
import { coverUrlOf, type Merchant, merchantsNear } from '../town/merchants.ts';
import { partnerRecordOf } from '../transfer-partners/content.ts';
import { PARTNERS } from '../transfer-partners/partners.ts';
import { homePointOf, normalize, wantedIn } from './answers/merchants.ts';
import { appLink, milesBetween } from './cards.ts';

const SEARCH_KM = 25;
/**
 * The two caps cover merchants and destinations only. Partners and indexed pages are returned in
 * full.
 */
const MAX_MERCHANTS = 6;
const MAX_DESTINATIONS = 3;

/**
 * Order matters here, because matches keep the order of the list and only the first three are
 * returned. When a query matches Pay for your home, Autopay, Payment history and Rent reporting,
 * the last one is cut. The path doubles as the result id, so two entries must not share one.
 */
const DESTINATIONS: [name: string, description: string, category: string, path: string][] = [
  ['Pay for your home', 'Pay your rent or mortgage and earn points', 'HOME', 'rent/pay'],
  ['Autopay', 'Pay your rent or mortgage automatically each month', 'HOME', 'rent/autopay'],
  ['Payment history', 'Past rent or mortgage payments and receipts', 'HOME', 'rent/payments'],
  ['Service requests', 'Ask your building for maintenance or a repair', 'HOME', 'my-home/maintenance'],
  ['Amenities', 'Reserve a space in your building', 'HOME', 'my-home/amenities'],
  ['Your homes', 'Add a home or address, or switch to another', 'HOME', 'my-home/switch'],
  ['My lease', 'Your lease and renewal offers', 'HOME', 'my-lease'],
  ['Packages', 'See what has arrived at your building', 'HOME', 'my-home/packages'],
  ['Guests', 'Tell the front desk who’s coming', 'HOME', 'my-home/guests'],
  ['Community', 'Talk with your neighbors, and buy or sell things', 'HOME', 'my-home/community'],
  ['Rent reporting', 'Build credit with your on-time payments', 'HOME', 'rent-reporting'],
  ['Wallet', 'Your Zelk Card, other cards, and bank accounts', 'EVERYDAY', 'wallet'],
  ['Points activity', 'The rewards you’ve earned and spent, and your refunds', 'EVERYDAY', 'rewards/activity'],
  ['Spending insights', 'Where you spend, and what it earns', 'EVERYDAY', 'rewards/insights'],
  ['Credits', 'See what they’re for, and when they expire', 'EVERYDAY', 'rewards/credits'],
  ['Status', 'Your tier and its benefits', 'EVERYDAY', 'rewards/status'],
  ['Vellora', 'Member day, with its offers, drops, and game', 'VELLORA', 'vellora'],
  ['Student loans', 'Pay them down with points', 'EVERYDAY', 'wallet/student-loans'],
  ['Refer a friend', 'Earn points after their first payment', 'EVERYDAY', 'rewards/referrals'],
  ['Gift cards', 'Buy them with points, and use the ones you have', 'EVERYDAY', 'rewards/gift-cards'],
  ['Delivery orders', 'Follow your order, or see past ones', 'EVERYDAY', 'rewards/home-delivery/orders'],
  ['Grocery delivery', 'Order groceries to your door', 'HOME_DELIVERY', 'rewards/home-delivery'],
  ['Zelk Collection', 'Merch, things for your home, and art', 'SHOPPING', 'rewards/collection'],
  ['Collection orders', 'Follow your merch, or see past orders', 'SHOPPING', 'rewards/collection/orders'],
  ['Shop with points', 'Cover all or part of a purchase', 'SHOPPING', 'rewards/shop'],
  ['Rakuten', 'Shop online, and get your cash back in points', 'SHOPPING', 'rewards/shop/portal'],
  ['Your trips', 'Flights, hotels, and rides you’ve booked', 'TRAVEL', 'travel/trips'],
  ['Plan a trip', 'Alone or with a travel advisor', 'TRAVEL', 'travel?tab=trip-planner'],
  ['Transfer points', 'Move points to airline and hotel partners', 'TRAVEL', 'rewards/transfer'],
  ['Travel', 'Book flights and hotels', 'TRAVEL', 'travel'],
  ['Car service', 'Call a car or schedule a ride', 'TRANSPORTATION', 'rides/car-service'],
  ['Restaurants', 'Find a table and earn points on dinner', 'DINING', 'restaurants'],
  ['Pay your check', 'Pay or split your restaurant check', 'DINING', 'dining'],
  ['Experiences', 'Dinners, comedy, concerts, and more to book', '', 'experiences'],
  ['Your tickets', 'Experiences you’ve booked', '', 'experience-bookings'],
  ['Fitness classes', 'Book a class at a studio near you', 'FITNESS', 'fitness/classes'],
  ['Your classes', 'Fitness classes you’ve booked', 'FITNESS', 'fitness/bookings'],
  ['Spa treatments', 'Book a massage or facial', 'FITNESS', 'fitness/equinox/spa'],
  ['Pharmacy purchases', 'Get paid back from your HSA or FSA', 'PHARMACY', 'pharmacy/purchases'],
  ['Account', 'Your profile, passkeys, and settings', '', 'account'],
  ['Personal information', 'Your name, email, and phone number', '', 'account/personal-information'],
  ['Account details', 'Legal documents, and how to close your account', '', 'account/details'],
  ['Support', 'Get help by chat, phone, or email', '', 'support'],
];

/** Pages of the app that the search index lists by an id, like merchants. The app knows where each one leads. */
const INDEXED_PAGES: [name: string, description: string, id: string][] = [
  ['Buy a home', 'Browse homes for sale and earn points on a purchase', '2e9d9d91-89a4-4ed4-8dc4-b00ae280d804'],
  ['Everyday rewards', 'Spend points on your home, gift cards, and more', 'a97a6f0d-b01a-4e6c-9b82-8d7fc4056eb6'],
];

/**
 * Tests each word against one term at a time, so a word turns bold when it matches any of them.
 * Escaping happens per word and before the tags go on, which leaves the bold tags as the only
 * markup in the result. With the term "sushi", "Fresh sushi & sake" becomes "Fresh <b>sushi</b>
 * &amp; sake". Splitting and joining on a single space keeps the spacing as it was.
 */
const highlight = (text: string, terms: string[]) =>
  text
    .split(' ')
    .map((word) => (terms.some((term) => hasWords(word, [term])) ? `<b>${escapeHtml(word)}</b>` : escapeHtml(word)))
    .join(' ');

export function search(exchange: Exchange): { results: ConciergeSearchResult[] } {
  const query = exchange.query.get('query') ?? '';
  const terms = wordsOf(query);
  // A missing query, or one without words, ends here before any source is read.
  if (terms.length === 0) return { results: [] };
  // The texts are joined first, so name and description are tested as one text and not field by
  // field.
  const matches = (...texts: string[]) => hasWords(texts.join(' '), terms);

  const home = homePointOf(exchange);
  const nearby = merchantsNear(home, SEARCH_KM);
  // A set keeps insertion order, so the order of the three passes is the ranking: name matches,
  // then what the query asks for, then matches in specialty or blurb. A merchant found twice keeps
  // its earlier place. That works because all passes filter the same array, so duplicates are the
  // same object. When wantedIn finds nothing to look for, its pass adds nobody.
  const found = new Set([
    ...nearby.filter(({ name }) => matches(name)),
    ...nearby.filter(wantedIn(normalize(query)) ?? (() => false)),
    ...nearby.filter(({ specialty, blurb }) => matches(specialty, blurb)),
  ]);
  // Measures the distance from the same home point that chose the nearby merchants. Only the blurb
  // goes through highlight, so it is the one field here that carries markup.
  const toResult = (merchant: Merchant): ConciergeSearchResult => ({
    resultType: 'merchant',
    id: merchant.id,
    name: merchant.name,
    category: merchant.category.toUpperCase(),
    description: `${merchant.specialty} · ${milesBetween(home, merchant)}`,
    extractiveSummary: highlight(merchant.blurb, terms),
    imageUrl: coverUrlOf(merchant, { width: 96, height: 96 }),
  });

  // Partners match by name alone, not by their description. They share the resultType of
  // merchants, so the category and description are what set them apart. The description falls back
  // to an empty text because highlight needs a string, and a partner without an icon simply has no
  // imageUrl.
  const partners = PARTNERS.filter(({ name }) => matches(name)).map((partner): ConciergeSearchResult => {
    const { id, name, shortDescription = '', loyaltyPartnerIcon } = partnerRecordOf(partner);
    return {
      resultType: 'merchant',
      id,
      name,
      category: 'TRAVEL',
      description: 'Transfer partner',
      extractiveSummary: highlight(shortDescription, terms),
      imageUrl: loyaltyPartnerIcon?.url,
    };
  });

  // Cutting before mapping means that links are built only for the entries that are kept.
  const destinations = DESTINATIONS.filter(([name, description]) => matches(name, description))
    .slice(0, MAX_DESTINATIONS)
    .map(([name, description, category, path]) => ({
      resultType: 'routes',
      id: path,
      name,
      description,
      category,
      resultData: { url: appLink(path) },
    }));
  // Unlike destinations, these results carry no resultData, and their id is not a path.
  const pages = INDEXED_PAGES.filter(([name, description]) => matches(name, description)).map(
    ([name, description, id]) => ({ resultType: 'routes', id, name, description, category: 'ZELK_ECOSYSTEM' }),
  );
  // The merchant cap applies after the passes are merged, so it counts distinct merchants. With
  // four name matches, one more that the query asks for and five more by blurb, the set holds ten,
  // and the result has the four, the one and the first of the five.
  return { results: [...[...found].slice(0, MAX_MERCHANTS).map(toResult), ...partners, ...pages, ...destinations] };
}
