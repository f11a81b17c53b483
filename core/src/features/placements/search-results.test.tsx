/*
 * Pins down what a search result shows and what it asks the concierge: section data, chips,
 * messages, summaries, image hosts and merchant fields. Most tests are tables whose rows pair an
 * input with the expected output. Those that depend on the current time freeze Jest's clock before
 * the call and go back to real timers afterwards.
 */
import { renderHook } from '@testing-library/react';
import { getPlxTimeSlotConciergeMessage, truncateReason, usePlxConciergeSummaryDisplay } from './concierge-texts';
import { isImgixUrl } from './images';
import { getNormalizedField, mapOmnisearchMerchant } from './omnisearch-merchant';
import { buildPlxDifferentiatedSearchBenefits } from './search-benefits';
import { extractLocalSectionData } from './section-data';
import type { PlxOffer } from './types';

/**
 * The same text serves as a slot's time and as the frozen clock, so the concierge messages built
 * from it name no day.
 */
const time = '2025-03-05T18:30:00';
const fitness = (categoryDetails: PlxOffer['categoryDetails']): PlxOffer => ({
  zelkCategory: 'FITNESS',
  categoryDetails,
});

// In the first row the offer's own title is empty, so its benefit is dropped although a longer
// title exists. The empty stacked offer yields nothing, and the last one mixes a title and an icon
// from different field pairs.
test.each<[string, PlxOffer, object]>([
  [
    'an empty small title doesn’t fall back',
    {
      displayConfig: { inlineSmallTitle: '', inlineBenefitTitle: 'Own', inlineBenefitIcon: 'a' },
      stackedOffers: [{}, { displayConfig: { inlineBenefitTitle: 'Stacked', inlineSmallIcon: 'b' } }],
    },
    { benefits: [{ label: 'Stacked', icon: 'b' }] },
  ],
  [
    'blank prompts give way to the reasons',
    { categoryDetails: { conciergePrompts: [' '], reasonBullets: ['Cozy '] } },
    { conciergeSummary: { heading: '', bullets: ['Cozy '] } },
  ],
  [
    'an experience without a reason is described',
    { merchant: { category: 'EXPERIENCES', description: ' Jazz ' }, item: { description: ' ' } },
    { conciergeSummary: { heading: 'Jazz', bullets: [] } },
  ],
  [
    'one class has its own time, not its studio’s',
    fitness({ fitness: { availableTimes: [], startDateTime: ` ${time} ` }, availableTimes: [{ time: 'other' }] }),
    { timeSlots: [{ time, available: true }] },
  ],
  [
    'a studio has its own times, not its classes’',
    fitness({ fitness: [{ startDateTime: 'other' }], availableTimes: [{ time, available: false }] }),
    { timeSlots: [{ time, available: false }] },
  ],
])('section data: %s', (_, offer, expected) => {
  // Fields that a row doesn't name are ignored, but arrays must match in length, so one listed
  // benefit also proves that the others were dropped.
  expect(extractLocalSectionData(offer)).toMatchObject(expected);
});

const points = (primaryValue: string): PlxOffer => ({
  valueType: 'EARN_POINTS',
  offerConfig: { primaryValue, valueFormat: 'multiplier' },
});
/**
 * Perks share one icon, so several of them collapse into the chip of the first.
 */
const perk = (inlineBenefitTitle: string): PlxOffer => ({
  valueType: 'BENEFIT_ACCESS',
  displayConfig: { iconName: 'gift', inlineBenefitTitle },
});

// Perks alone give no chips in spite of the fallback. A lone "3X" is joined by the points chip,
// whereas "1.5X" and "Dessert" are already two. An offer with neither a multiplier nor an icon
// leads to the fallback, which is itself a lone chip.
test.each<[PlxOffer[], string[]]>([
  [[perk('Dessert')], []],
  [[points('3.00')], ['3X', 'Zelk']],
  [
    [perk('Dessert'), perk('Coffee'), points('1.5')],
    ['1.5X', 'Dessert'],
  ],
  [[{ valueType: 'REDEEM_POINTS' }], ['Fallback', 'Zelk']],
])('benefit chips %#', (offers, labels) => {
  const chips = buildPlxDifferentiatedSearchBenefits({ _serviceSearch: { offers } }, [{ label: 'Fallback' }]);
  expect(chips.map(({ label }) => label)).toEqual(labels);
});

// The party size matters for dining only, and 0 leaves it out of the sentence. The merchant's name
// loses its trailing space.
test.each<[PlxOffer, number, string]>([
  [
    { zelkCategory: 'DINING', merchant: { zelkMerchantName: 'Lina ' } },
    4,
    'make me a 6:30 PM reservation for 4 at Lina',
  ],
  [{ zelkCategory: 'DINING' }, 0, 'make me a 6:30 PM reservation'],
  [{ zelkCategory: 'FITNESS' }, 4, 'book me the 6:30 PM class'],
  [{ zelkCategory: 'COMEDY', item: { name: 'Late Show' } }, 4, 'book me the Late Show'],
  [
    { zelkCategory: 'DINING', item: { name: ' ', sourceCatalogName: 'EXPERIENCES' }, displayConfig: { title: 'No' } },
    4,
    'reserve the 6:30 PM for the this experience',
  ],
  [{}, 4, 'reserve me the 6:30 PM timeslot'],
])('concierge message %#', (offer, partySize, message) => {
  const filters = { diningFilters: { availability: { partySize } } };
  jest.useFakeTimers({ now: new Date(time) });
  expect(getPlxTimeSlotConciergeMessage(offer, { time }, filters)).toBe(`Please ${message}`);
  jest.useRealTimers();
});

test('the concierge is told the day of a slot that isn’t today’s', () => {
  // This is noon UTC on a Wednesday. The first slot, 11:30 PM at -05:00, is already 04:30 UTC on
  // Thursday, yet it must read as today's.
  jest.useFakeTimers({ now: new Date('2025-03-05T07:00:00-05:00') });
  const ask = (day: string) =>
    getPlxTimeSlotConciergeMessage({ zelkCategory: 'FITNESS' }, { time: `${day}T23:30:00-05:00` });
  expect(ask('2025-03-05')).toBe('Please book me the 11:30 PM class');
  expect(ask('2025-03-06')).toBe('Please book me the 11:30 PM class on Thursday, Mar 6');
  // It is already Thursday there, but not where the member asks.
  const time = '2025-03-06T18:30:00+14:00';
  // This is the same instant as the first slot above, 04:30 UTC on Thursday, but the date written
  // in the slot is the 6th, so the day is named.
  const message = getPlxTimeSlotConciergeMessage({ zelkCategory: 'FITNESS' }, { time });
  expect(message).toBe('Please book me the 6:30 PM class on Thursday, Mar 6');
  jest.useRealTimers();
});

// The offer's own three bullets are cut to two, while the three AI bullets all stay. AI texts that
// are present win even when the error flag is set; an error without them hides the highlights.
test.each<[object, object]>([
  [{}, { truncatedDescription: 'Own', bullets: ['a', 'b'], showHighlights: true }],
  [{ aiSummaryError: true }, { truncatedDescription: 'Own', showHighlights: false }],
  [{ aiSummaryLoading: true }, { truncatedDescription: undefined }],
  [
    { aiSummaryError: true, aiSummaryHeader: 'Fit', aiSummaryBullets: ['x', 'y', 'z'] },
    { truncatedDescription: 'Fit', bullets: ['x', 'y', 'z'], showHighlights: true },
  ],
])('a summary with %j', (input, display) => {
  const conciergeSummary = { heading: 'Own', bullets: ['a', 'b', 'c'] };
  expect(renderHook(() => usePlxConciergeSummaryDisplay({ conciergeSummary, ...input })).result.current).toMatchObject(
    display,
  );
});

test('a long reason is cut after a word', () => {
  // The first 16 characters end inside "natural", so the cut moves back to "pasta" and drops the
  // comma too.
  expect(truncateReason('Fresh pasta, natural wine', 16)).toBe('Fresh pasta…');
});

// The second host ends in the same letters without being a subdomain, and a text that isn't a URL
// must give false instead of throwing.
test.each([
  ['https://a.imgix.net/x', true],
  ['https://notimgix.net/x', false],
  ['no URL', false],
])('%s is on the image CDN: %s', (url, isOnCdn) => expect(isImgixUrl(url)).toBe(isOnCdn));

test('a search result’s fields resolve by their listed names only', () => {
  const resultData = { cuisine: '', cuisineType: 'Thai', merchant_group: '' };
  const merchant = mapOmnisearchMerchant({ id: 'a', name: 'A', description: 'D', imageUrl: 'i', resultData }, '');
  expect(merchant).toMatchObject({ isGroup: false, contextualSummary: undefined, coverImageUrl: undefined });
  const names = ['cuisineName', 'coverImageUrl', 'displayName', 'cover_image_url', 'description'];
  // The blank `cuisine` gives way to `cuisineType`. The image is found by its camel-case name
  // only, and the description isn't found although the input has one.
  expect(names.map((name) => getNormalizedField(merchant, name))).toEqual(['Thai', 'i', 'A', undefined, undefined]);
});
