/*
 * Answers the app's content queries for travel with two fixed lists, one of error messages and one
 * of hotel rate promos. Each query field has a resolver: the messages are first narrowed by a
 * pattern on their API path and then handed on for paging, while the promos are returned whole.
 * Nothing here changes the lists, so equal queries get equal answers.
 */
import type { CmsErrorMessage } from '@travel/errors/content-messages';
import type { HotelRatePromo } from '@travel/hotels/content';
import { type ContentField, matching } from '../../kit/content.ts';

/**
 * Spread into each message that can be solved by another attempt. The const assertion keeps cta a
 * literal type instead of a plain string.
 */
const TRY_AGAIN = { cta: 'TRYAGAIN', ctaText: 'Try again' } as const;

/** Codes that are missing here get the app's own fallback texts. */
const ERROR_MESSAGES: CmsErrorMessage[] = [
  {
    api: '/travel/flights',
    errorCode: 'TOO_MANY_SEARCHES',
    httpErrorCode: '429',
    title: 'Too many searches',
    body: 'You’ve searched a lot in a short time. Please wait a minute and try again.',
    ...TRY_AGAIN,
  },
  {
    api: '/travel/flights',
    errorCode: 'INVALID_SEARCH',
    httpErrorCode: '422',
    title: 'We can’t search for this trip',
    body: 'Choose two different cities, and check the dates and travelers.',
    ...TRY_AGAIN,
  },
  {
    api: '/travel/flights',
    errorCode: 'ORDER_NOT_CHANGEABLE',
    httpErrorCode: '422',
    title: 'This flight can’t be changed here',
    body: 'The airline doesn’t allow online changes to this booking. Contact us and we’ll help.',
    cta: 'CONTACT',
    ctaText: 'Contact us',
    contactUsEmail: 'travel@example.com',
  },
  {
    api: '/travel/flights',
    errorCode: 'ORDER_NOT_CHANGEABLE_YET',
    httpErrorCode: '422',
    title: 'This flight can’t be changed yet',
    body: 'The airline is still issuing your ticket. Please try again in a few minutes.',
    ...TRY_AGAIN,
  },
  {
    api: '/travel/hotels',
    errorCode: 'TOO_MANY_SEARCHES',
    httpErrorCode: '429',
    title: 'Too many searches',
    body: 'You’ve searched for a lot of hotels in a short time. Please wait a minute and try again.',
    ...TRY_AGAIN,
  },
  {
    api: '/travel/hotels',
    errorCode: 'INVALID_SEARCH',
    httpErrorCode: '422',
    title: 'We can’t search for these dates',
    body: 'Choose a stay of up to 30 nights that hasn’t started yet.',
    cta: 'NOCTA',
    ctaText: '',
  },
  {
    api: '/loyalty/partners',
    errorCode: 'LOYALTY_ACCOUNT_NAME_MISMATCH',
    httpErrorCode: '422',
    title: 'The names don’t match',
    body: 'The name on your partner account must match the name on your Zelk account.',
    cta: 'NOCTA',
    ctaText: '',
  },
  {
    api: '/loyalty/partners',
    errorCode: 'INVALID_LOYALTY_ID',
    httpErrorCode: '422',
    title: 'Check your number',
    body: 'We couldn’t find that account. Check the number and try again.',
    ...TRY_AGAIN,
  },
  {
    api: '/travel/trips',
    errorCode: 'SAVED_ITEM_NOT_FOUND',
    httpErrorCode: '404',
    title: 'This suggestion is gone',
    body: 'Your advisor has replaced this suggestion with another one.',
    cta: 'NOCTA',
    ctaText: '',
  },
];

/**
 * Both kinds are sent together. The resolver doesn't filter by isForVellora, so whoever reads the
 * list has to tell them apart by that flag.
 */
export const HOTEL_RATE_PROMOS: HotelRatePromo[] = [
  {
    rateSource: 'VIRTUOSO',
    rateNameOverride: 'Dovrena rate',
    rateDescription: 'Daily breakfast for two and a $100 property credit',
    rateCondition: 'Benefits vary by property',
    isForVellora: false,
  },
  {
    rateSource: 'ZELK',
    rateNameOverride: 'Vellora rate',
    rateDescription: 'A lower price for members, only during Vellora',
    rateCondition: 'Subject to availability',
    isForVellora: true,
  },
];

/**
 * The part of the query's filter that is understood here. Each level is optional, because the app
 * also asks without a filter.
 */
interface MessageFilter {
  api?: { matches?: { pattern: string; caseSensitive?: boolean } };
}

/**
 * The pattern is applied here, and only the remaining arguments go to matching. It therefore pages
 * through the messages that were found, not through the whole list.
 */
function findErrorMessages({ filter, ...paging }: Record<string, unknown>) {
  // A query that lacks any level of the filter falls back to the default pattern instead of
  // failing on undefined.
  const { pattern = '', caseSensitive } = (filter as MessageFilter | undefined)?.api?.matches ?? {};
  // Case counts only if the query says so, so '/TRAVEL/HOTELS' finds '/travel/hotels'. The pattern
  // may match anywhere in the path, and one that isn't a valid expression throws. There is no
  // global flag, so the same expression can test each message without carrying over a position.
  const wanted = new RegExp(pattern, caseSensitive ? '' : 'i');
  return matching(
    ERROR_MESSAGES.filter(({ api }) => wanted.test(api)),
    paging,
  );
}

/**
 * The names must equal the fields that the app's queries ask for.
 */
export const travelContent: ContentField[] = [
  { name: 'allErrorMessages', resolve: ({ args }) => findErrorMessages(args) },
  { name: 'allHotelRatePromos', resolve: () => HOTEL_RATE_PROMOS },
];
