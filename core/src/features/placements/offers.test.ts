/*
 * Runs the placement helpers from single value texts up to whole lists of offers and benefits. The
 * first group formats one value or fills one offer, the second takes offers through defaults,
 * grouping, sorting and the list transforms, and the last covers promotion days, benefits and
 * filters. Tables of input and expected output carry the plain cases, while `offerOf` and `at`
 * build small offers for the rest. Where a fault matters, a `jest.fn()` reporter is passed in, so
 * that a test can count the reports or compare their content.
 */
import { asCents } from '@core/services/format/money';
import { decodeHtmlEntities } from '@core/services/text/html-entities';
import { crashReporting } from '@platform/crash-reporting';
import {
  getPromoTarget,
  getTimeRemaining,
  normalizeBenefitsToOffers,
  transformBenefitCategoryFilters,
} from './benefits';
import { DEFAULT_IMAGE_URL, isValidImageUrl } from './images';
import {
  applyDefaultsToOffer,
  groupOffersByMerchant,
  sortOffersByValueType,
  transformOffers,
  transformOffersForDisplay,
} from './offer-transforms';
import {
  createFormattedOffer,
  formatDollarPercentage,
  formatDollars,
  formatOfferValue,
  formatOtherPoints,
  formatZelkPoints,
  transformEncodedString,
} from './offer-values';
import type { PlxOffer, ValueType } from './types';

/**
 * The spelling that `createFormattedOffer` looks for, character by character. Looser spellings,
 * with inner spaces or single braces, are written out in the test of `transformOffers`.
 */
const VALUE = '{{offerConfig.primaryValue}}';
const COVER = 'https://img.test/cover.png';

/**
 * The title doubles as the campaign id, so a test can tell from the ids which offers survived a
 * transform.
 */
const offerOf = (
  valueType: ValueType,
  primaryValue: string | undefined,
  title: string,
  valueFormat?: string,
): PlxOffer => ({
  campaignId: title,
  valueType,
  offerConfig: { primaryValue, valueFormat },
  displayConfig: { title },
});

describe('values', () => {
  // Keyed by name, so that a table row can pick its formatter as a text and the test title can
  // print it.
  const formatters = { formatZelkPoints, formatDollars, formatDollarPercentage, formatOtherPoints };

  // For transfer rates, 95 gives 100 / 95 = 1.053, which is within 0.1 of 1 and reads "1:1". 45
  // gives 2.222, and the first multiple close enough to a whole number is the ninth, 20, hence
  // "20:9". 100.04 is already above 100, so it takes the percentage path and rounds to "100%". For
  // percentages, -2.25 becomes -22.5 tenths, which rounds up to -22.
  test.each<[keyof typeof formatters, number | string, string]>([
    ['formatZelkPoints', 1000, '1,000X'],
    ['formatZelkPoints', '1.50', '1.5X'],
    ['formatZelkPoints', 1.125, '1.125X'],
    ['formatDollars', '1250', '$1,250'],
    ['formatDollars', '12.5', '$12.50'],
    ['formatDollarPercentage', '12.25 percent', '12.3%'],
    ['formatDollarPercentage', 99.95, '100%'],
    ['formatDollarPercentage', -2.25, '-2.2%'],
    ['formatDollarPercentage', 0.05, '0.1%'],
    ['formatOtherPoints', 0, ''],
    ['formatOtherPoints', 95, '1:1'],
    ['formatOtherPoints', 100, '1:1'],
    ['formatOtherPoints', 100.04, '100%'],
    ['formatOtherPoints', 101.25, '101.3%'],
    ['formatOtherPoints', 45, '20:9'],
    ['formatOtherPoints', 33.3, '3:1'],
    ['formatOtherPoints', 1.5, '200:3'],
  ])('%s(%j) is %j', (name, value, text) => expect(formatters[name](value)).toBe(text));

  // @ts-expect-error Cents must not be formatted as dollars.
  void (() => formatDollars(asCents(1250)));

  // "12 points" passes the check on the leading number, but `Number` then gives NaN and the
  // formatter an empty text, so it is invalid rather than missing. A blank value is trimmed first
  // and counts as missing. The percentage row shows that the value format, in any case, goes
  // before the value type. The two kinds without a formatter give back their value as it came,
  // even when it is empty, and report nothing.
  test.each<[ValueType, string | undefined, string | undefined, string]>([
    ['EARN_POINTS', '1.5', 'multiplier', '1.5X'],
    ['EARN_POINTS', ' 2500 ', undefined, '2,500'],
    ['REDEEM_POINTS', '12 points', undefined, 'Invalid value'],
    ['EARN_DOLLAR_CREDIT', '15', 'Percentage', '15%'],
    ['TRANSFER_POINTS', '50', undefined, '2:1'],
    ['BENEFIT_ACCESS', undefined, undefined, ''],
    ['EXPERIENCES', '25', undefined, '25'],
    ['REDEEM_DOLLAR_CREDIT', ' ', undefined, 'Missing value'],
    ['REDEEM_DOLLAR_CREDIT', '5 dollars', undefined, 'Invalid value'],
  ])('a %s offer of %j in format %s reads %j', (valueType, value, format, text) => {
    const reporter = jest.fn();
    expect(formatOfferValue(offerOf(valueType, value, '', format), reporter)).toBe(text);
    // Both error texts end in "value" and no formatted text in the table does, so the ending tells
    // whether a report is due. A new row whose good text ends that way would break this.
    expect(reporter).toHaveBeenCalledTimes(text.endsWith('value') ? 1 : 0);
  });

  test('an amount of money reads as one in a kind of offer that the app doesn’t know', () => {
    // The cast lets in a value type that has no entry in `FORMATTERS`, so the currency alone
    // selects the dollar format.
    const offer = { valueType: 'EARN_CASH' as ValueType, offerConfig: { primaryValue: '12.5', currency: 'USD' } };
    expect(formatOfferValue(offer)).toBe('$12.50');
  });

  test('a formatted offer has its first placeholder filled at any depth, and only the display cover', () => {
    const offer = {
      ...offerOf('EARN_DOLLAR_CREDIT', '10', `${VALUE} and ${VALUE}`),
      merchant: { distance: null, assets: { coverImageUrl: COVER, additionalImages: [VALUE] } },
    };
    const { displayConfig, merchant } = createFormattedOffer(offer);
    // `replace` with a text as its pattern changes the first match and leaves the second
    // placeholder standing.
    expect(displayConfig?.title).toBe(`$10 and ${VALUE}`);
    // The merchant's own cover is overwritten with the display cover, which this offer lacks.
    // `toEqual` ignores keys that are undefined, so the expected assets leave the cover out.
    expect(merchant).toEqual({
      zelkMerchantId: '',
      zelkMerchantName: '',
      distance: null,
      assets: { additionalImages: ['$10'] },
    });
    const perk: PlxOffer = { ...offer, valueType: 'BENEFIT_ACCESS', offerConfig: {} };
    // With no value to write, the function returns before the deep copy, so the display
    // configuration is still the very same object. `toBe` checks that identity.
    expect(createFormattedOffer(perk).displayConfig).toBe(offer.displayConfig);
  });

  test('an encoded text becomes a slug, and a malformed one throws', () => {
    // Plus signs turn into spaces before the decoding, which is why the escaped plus, `%2B`,
    // survives as a real one.
    expect(transformEncodedString('Coffee+%26%20Tea%2B')).toBe('coffee-&-tea+');
    // These two bytes begin a UTF-8 character of three, so `decodeURIComponent` throws.
    expect(() => transformEncodedString('%E2%82')).toThrow(URIError);
  });
});

describe('transforms', () => {
  // Decoding is a single pass: `&amp;lt;` ends as `&lt;`, not as "<". What can't be decoded stays
  // as it is: a number just past the last Unicode code point (0x10FFFF), a name in the wrong case,
  // one without its semicolon, and `constructor`, which a careless lookup on a plain object would
  // find.
  test.each([
    ['Fish &amp; Chips &ndash;&nbsp;&hellip;', 'Fish & Chips – …'],
    ['&amp;lt; &#38;amp;', '&lt; &amp;'],
    ['&#65;&#x1f600;', 'A\u{1F600}'],
    ['&#x110000; &AMP; &amp &constructor;', '&#x110000; &AMP; &amp &constructor;'],
  ])('%j decodes to %j', (text, decoded) => expect(decodeHtmlEntities(text)).toBe(decoded));

  // Plain http passes too. The host needs a dot, and the one-letter ending of `a.b` is refused
  // where the two letters of `a.bc` pass.
  test.each([
    ['http://a.bc/x', true],
    ['https://a.b/x', false],
    ['https://localhost/x', false],
    ['ftp://img.test/x', false],
    ['/x.png', false],
    [7, false],
  ])('%j is an image URL: %s', (url, isValid) => expect(isValidImageUrl(url)).toBe(isValid));

  // The empty display cover is filled from the merchant before the check, so the report names the
  // display field as its source although the URL came from the merchant.
  test('empty display images fall back to the merchant cover; an invalid one is reported and kept', () => {
    const reporter = jest.fn();
    const url = 'ftp://img.test/a';
    const offer = {
      displayConfig: { coverImageUrl: '', heroImageUrl: COVER },
      merchant: { assets: { coverImageUrl: url } },
    };
    expect(applyDefaultsToOffer(offer, reporter)).toMatchObject({
      campaignId: '',
      displayConfig: { coverImageUrl: url, heroImageUrl: COVER, ctaText: '' },
      merchant: { zelkMerchantId: '', assets: { logoUrl: '', additionalImages: [] } },
    });
    expect(reporter.mock.calls).toEqual([
      [
        {
          message: 'Invalid cover image URL in display config',
          component: 'applyDefaultsToOffer',
          team: 'engineering-marketing',
          errorCategory: 'data_quality',
          context: { campaignId: '', source: 'displayConfig.coverImageUrl', url },
        },
      ],
    ]);
    expect(applyDefaultsToOffer({})).not.toHaveProperty('merchant');
  });

  test.each([
    ['/-/pictures/dish/sushi/lina', 0],
    [DEFAULT_IMAGE_URL, 0],
    ['/pictures/lina.png', 1],
  ])('the cover %s is reported %i times in a test build', (coverImageUrl, count) => {
    const reporter = jest.fn();
    applyDefaultsToOffer({ displayConfig: { coverImageUrl } }, reporter);
    expect(reporter).toHaveBeenCalledTimes(count);
  });

  // Every offer carries the featured title, so a tile that wrongly fell back to it would show up
  // in the grouping test.
  const at = (zelkMerchantId: string, campaignId: string, rank?: number, inlineBenefitTitle?: string): PlxOffer => ({
    campaignId,
    rank,
    merchant: { zelkMerchantId },
    displayConfig: { inlineBenefitTitle, featuredInlineBenefitTitle: 'Featured' },
  });

  // Rank 0 must count as a rank and beat a missing one. Merchant 9 stays first because its
  // unranked offer came first, and its tiles follow the list order, not the rank. At merchant 1
  // just one offer has an inline title, which is too few for tiles.
  test('grouping keeps the best rank in the place of the first offer, with tiles when there are several', () => {
    const grouped = groupOffersByMerchant([
      at('9', 'unranked', undefined, '2X'),
      at('1', 'first of a tie', 2, '4X'),
      at('9', 'best', 0, '3X'),
      at('1', 'second of a tie', 2),
    ]);
    expect(
      grouped.map(({ campaignId, merchant }) => [
        campaignId,
        merchant?.offerTileBenefits?.map((tile) => tile.inlineBenefitTitle),
      ]),
    ).toEqual([
      ['best', ['2X', '3X']],
      ['first of a tie', undefined],
    ]);
  });

  test('offers without a merchant id are never grouped', () => {
    const offers = [at('', 'a'), at('', 'b'), { campaignId: 'c' }, at('0', 'd'), { campaignId: 'e' }];
    expect(groupOffersByMerchant(offers).map(({ campaignId }) => campaignId)).toEqual(['a', 'b', 'c', 'd', 'e']);
  });

  test('sorting is stable, puts unlisted value types last and leaves its input alone', () => {
    const types = ['EXPERIENCES', 'EARN_DOLLAR_CREDIT', undefined, 'EARN_POINTS', 'EXCLUSIVE_EXPERIENCE'] as const;
    // Each rank is the offer's original index, so the result shows how the offers moved. Sorting
    // the frozen array in place would throw.
    const offers = Object.freeze(types.map((valueType, rank) => ({ valueType, rank })));
    expect(sortOffersByValueType(offers).map(({ rank }) => rank)).toEqual([4, 3, 1, 0, 2]);
  });

  test('a list is filled, decoded once and keeps its covers; nested offers quote their own values', () => {
    // Used both as a stacked offer and as a search result below. Its text must quote its own
    // $12.50 rather than the outer 3X, and `&amp;lt;` shows up a second decoding.
    const credit = offerOf('EARN_DOLLAR_CREDIT', '12.5', `Get ${VALUE} &amp;lt;`);
    const [offer] = transformOffers(0, [
      {
        valueType: 'EARN_POINTS',
        offerConfig: { primaryValue: '3', valueFormat: 'MULTIPLIER', currency: 'points' },
        displayConfig: {
          title: `${VALUE} {{ offerConfig.primaryValue }} {offerConfig.primaryValue} offerConfig.currency`,
          inlineBenefitTitle: VALUE,
          inlineBenefitIcon: 'coin',
          inlineSmallIcon: '',
        },
        merchant: {
          zelkMerchantId: 'm',
          zelkMerchantName: 'Salt &amp; Oak',
          rating: 4,
          assets: { coverImageUrl: COVER },
        },
        stackedOffers: [credit],
        _serviceSearch: { description: VALUE, offers: [credit] },
      },
    ]);
    const nested = [{ displayConfig: { title: 'Get $12.50 &lt;' } }];
    expect(offer).toMatchObject({
      displayConfig: { title: '3X 3X 3X points', inlineSmallTitle: '3X', inlineSmallIcon: '' },
      merchant: { zelkMerchantName: 'Salt & Oak', merchantAttributes: '4.0', assets: { coverImageUrl: COVER } },
      stackedOffers: nested,
      _serviceSearch: { description: '3X', offers: nested },
    });
    expect(offer?.stackedOffers?.[0]).not.toHaveProperty('merchant');
  });

  // The second offer is of a kind that needs no value, yet it goes as well, because its text
  // quotes one. The third lacks its value too, but nothing quotes it, so its two reports concern
  // the merchant alone.
  test('only an offer that quotes a value it lacks is left out; a faulty merchant is reported and stays', () => {
    const reporter = jest.fn();
    const offers = [
      offerOf('EARN_POINTS', undefined, `Earn ${VALUE}`),
      offerOf('BENEFIT_ACCESS', undefined, `Get ${VALUE}`),
      { ...offerOf('EARN_POINTS', undefined, 'Earn points'), merchant: {} },
    ];
    expect(transformOffersForDisplay({ offers }, reporter).map(({ campaignId }) => campaignId)).toEqual([
      'Earn points',
    ]);
    expect(reporter.mock.calls.map(([{ message }]) => message)).toEqual([
      'Offer text quotes a value that is missing or invalid',
      'Offer text quotes a value that is missing or invalid',
      'Missing merchant ID',
      'Missing merchant name',
    ]);
  });

  // New York is five hours behind UTC in December, so 01:15 on the 30th becomes 20:15 on the 29th.
  // The available time has no zone of its own and takes that of the class.
  test('a class that starts at a UTC time starts on its studio’s clock', () => {
    const time = '2026-12-30T01:15:00.000Z';
    const fitness = [{ startDateTime: time, locationTimezone: 'America/New_York' }];
    const [offer] = transformOffers(0, [{ categoryDetails: { fitness, availableTimes: [{ time }] } }]);
    const local = '2026-12-29T20:15:00-05:00';
    expect(offer?.categoryDetails).toMatchObject({
      fitness: [{ startDateTime: local }],
      availableTimes: [{ time: local }],
    });
  });

  test('a class in a zone that the device doesn’t know keeps its times, and loses the zone', () => {
    const fitness = [{ startDateTime: '2026-12-30T01:15:00Z', locationTimezone: 'America/Atlantis' }];
    const [offer] = transformOffers(0, [{ categoryDetails: { fitness } }]);
    expect(offer?.categoryDetails?.fitness).toEqual([{ startDateTime: '2026-12-30T01:15:00Z' }]);
  });

  test('a malformed offer is reported and costs only itself', () => {
    const reporter = jest.fn();
    // The numbers stand where a list and a text belong, and the cast gets them past the type
    // check.
    const offers = [{ stackedOffers: 7 }, { campaignId: 'sound' }, { offerConfig: { valueFormat: 3 } }] as PlxOffer[];
    expect(transformOffersForDisplay({ offers }, reporter)).toMatchObject([{ campaignId: 'sound' }]);
    expect(reporter).toHaveBeenCalledTimes(2);
  });

  // No reporter is passed here, so the fault goes to crash reporting itself. The expected list
  // holds one call for the two runs.
  test('a fault reaches crash reporting once, however often the list is refreshed', () => {
    const capture = jest.spyOn(crashReporting, 'captureException');
    const offers = [{ campaignId: 'nameless', merchant: { zelkMerchantId: 'm' } }];
    transformOffers(0, offers);
    transformOffers(0, offers);
    expect(capture.mock.calls).toMatchObject([[{ message: 'Missing merchant name' }, { level: 'warning' }]]);
    capture.mockRestore();
  });
});

describe('benefits', () => {
  // Months count from zero, so 5 is June. The end is the local midnight after the promotion day:
  // at 23:59 on June 1 one minute is left, which reads "0h", and a minute later the target moves
  // to July 1. Minutes are dropped, so the 24.5 hours from December 31 at 23:30 read "1d 0h".
  test.each([
    [new Date(2026, 5, 1, 23, 59), 'Jun 1', new Date(2026, 5, 2), '0h'],
    [new Date(2026, 5, 2), 'Jul 1', new Date(2026, 6, 2), '30d 0h'],
    [new Date(2026, 5, 15, 10), 'Jul 1', new Date(2026, 6, 2), '16d 14h'],
    [new Date(2026, 11, 31, 23, 30), 'Jan 1', new Date(2027, 0, 2), '1d 0h'],
  ])('at %s the promotion day is %s', (now, label, end, remaining) => {
    expect(getPromoTarget(now)).toEqual({ label, endDateISO: end.toISOString() });
    expect(getTimeRemaining(now)).toBe(remaining);
  });

  test('a benefit takes the routing of its first offer and leaves out empty full texts', () => {
    const offers = [{ routing: { pdp: {} } }, { routing: { destination: {} } }];
    const [offer] = normalizeBenefitsToOffers([
      { category: 'DINING', fullDescription: '', fullButtonText: 'Go', offers },
    ]);
    expect(offer).toMatchObject({ routing: { pdp: {} }, stackedOffers: offers, displayConfig: { tallVideoUrl: '' } });
    // `toStrictEqual` also fails on a key that is present but undefined, so the empty description
    // has to be left out altogether.
    expect(offer?.displayConfig?.benefitsDisplay).toStrictEqual({ genericBenefitEnum: 'DINING', fullButtonText: 'Go' });
  });

  // Categories and value types are accepted in camel case or in capitals, and come out in capitals
  // with underscores.
  test('filters are converted in order, without the unknown and incomplete ones', () => {
    const filters = transformBenefitCategoryFilters([
      { category: 'zelkEcosystem', valueType: 'earnDollarCredit' },
      { category: 'dining', valueType: 'earnMiles' },
      { category: 'dining' },
      { category: 'TRAVEL', valueType: 'transferPoints' },
    ]);
    expect(filters).toEqual([
      { category: 'ZELK_ECOSYSTEM', valueType: 'EARN_DOLLAR_CREDIT' },
      { category: 'TRAVEL', valueType: 'TRANSFER_POINTS' },
    ]);
  });
});
