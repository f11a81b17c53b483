/*
 * Runs the app's own queries against the travel content, so that a change to a query, a field name
 * or the filter shows up here.
 */
import { TravelApiPattern } from '@travel/errors/codes';
import { ERROR_MESSAGES_QUERY, TRAVEL_ERROR_MESSAGES_QUERY } from '@travel/errors/content-messages';
import { HOTEL_RATE_PROMOS_QUERY } from '@travel/hotels/content';
import { answerContent, type ContentQuery } from '../../kit/content.ts';
import { travelContent } from './content.ts';

const ask = (query: string, variables?: Record<string, unknown>) =>
  answerContent(travelContent, { query, variables }, {} as ContentQuery).data;

// The upper-case pattern checks that case is ignored when the query doesn't ask otherwise.
test.each([
  [TravelApiPattern.HOTELS.toUpperCase(), '/travel/hotels'],
  [TravelApiPattern.LOYALTY_AND_TRANSFER, '/loyalty/partners'],
])('the pattern %s finds only the messages of %s', (apiPattern, api) => {
  const messages = ask(TRAVEL_ERROR_MESSAGES_QUERY, { apiPattern }).allErrorMessages as { api: string }[];
  // Comparing sets proves two things at once: at least one message was found, and none belongs to
  // another API.
  expect(new Set(messages.map((message) => message.api))).toEqual(new Set([api]));
});

test("the app's unfiltered queries are answered", () => {
  // The second page is empty only while all messages fit on the first.
  expect(ask(ERROR_MESSAGES_QUERY)).toEqual({
    page1: ask(TRAVEL_ERROR_MESSAGES_QUERY, { apiPattern: TravelApiPattern.ALL }).allErrorMessages,
    page2: [],
  });
  expect(ask(HOTEL_RATE_PROMOS_QUERY).allHotelRatePromos).toContainEqual(
    expect.objectContaining({ rateSource: 'ZELK', isForVellora: true }),
  );
});
