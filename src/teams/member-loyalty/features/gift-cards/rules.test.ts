import type { GiftCardPageRecord, GiftCardSectionRecord } from './content';
import { formatRange } from './parts/sections';
import {
  addCategories,
  getDollarAmounts,
  getGiftCardCurrency,
  getInactiveGiftCardsData,
  getRedeptionCost,
  getYourGiftCardsCarouselData,
  giftCardBarcodeTypeToBcid,
  groupByTab,
  isAmountSold,
  isGiftOpened,
  searchBrands,
  stepAmount,
} from './rules';
import type { GiftCardBrandRecord, GiftCardRecord } from './types';
import { sortSections } from './use-gift-card-content';

test.each([
  [{ minDollars: 4.5, maxDollars: 500.4, incrementDollars: 0 }, [5, 500, 1]],
  [{ minDollars: 10, maxDollars: 50, incrementDollars: 2.5 }, [10, 50, 3]],
  [{ minDollars: 10, maxDollars: 50, incrementDollars: 0.4 }, [10, 50, 1]],
  [{ fixedLoadAmountsDollars: [100, 25, 50] }, [100, 50, 1]],
])('the limits of %j', (brand, expected) => {
  const { minDollarAmount, maxDollarAmount, increment } = getDollarAmounts(brand);
  expect([minDollarAmount, maxDollarAmount, increment]).toEqual(expected);
});

const RANGE = getDollarAmounts({ minDollars: 10, maxDollars: 48, incrementDollars: 5 });
const FIXED = getDollarAmounts({ fixedLoadAmountsDollars: [15, 30, 100] });

test.each([
  [RANGE, 10, 15, 10],
  [RANGE, 22, 25, 20],
  [RANGE, 45, 45, 40],
  [RANGE, 9999, 45, 45],
  [RANGE, 0, 10, 10],
  [FIXED, 30, 100, 15],
  [FIXED, 100, 100, 30],
])('steps of %j from $%i lead to $%i and $%i, which are sold', (amounts, from, up, down) => {
  const steps = [stepAmount(amounts, from, 1), stepAmount(amounts, from, -1)];
  expect(steps).toEqual([up, down]);
  expect(steps.every((amount) => isAmountSold(amounts, amount))).toBe(true);
});

test.each([
  [0, 5000, '5,000 pts', 'zelk-points'],
  [25, 0, '$25 credit', 'credits'],
  [12.5, 1, '$12.50 credit + 1 pts', 'mixed'],
  [0, 0, '$0 credit + 0 pts', 'zelk-points'],
])('$%d credit and %i points read "%s"', (credits, points, cost, currency) => {
  expect(getRedeptionCost({ credits, points })).toBe(cost);
  expect(getGiftCardCurrency(points, credits)).toBe(currency);
});

test.each([
  [' Code-128 ', 'code128'],
  ['Interleaved 2 of 5', 'interleaved2of5'],
  ['GS1_128', 'gs1-128'],
  ['MicroQR', 'qrcode'],
  ['UPC/EAN', undefined],
  ['constructor', undefined],
  [undefined, undefined],
])('the barcode type %s is drawn as %s', (type, bcid) => expect(giftCardBarcodeTypeToBcid(type)).toBe(bcid));

test.each([
  [{ minAmount: 5, maxAmount: 100 }, '$5 to $100'],
  [{ minAmount: 50, maxAmount: 50 }, '$50'],
  [{ minAmount: 0.01, maxAmount: 500 }, '$1 to $500'],
  [{}, ''],
  [{ isSoldOut: true }, 'Sold out'],
])('a brand with %j reads "%s"', (brand, range) => expect(formatRange(brand)).toBe(range));

const card = (cardId: string, status: string, isSent = false): GiftCardRecord => ({
  cardId,
  status,
  isSent,
  brandId: 'b',
  brandName: 'B',
  brandFaceplateUrl: '',
  valueDollars: 10,
});

test('the carousel and the tabs sort cards by different rules', () => {
  const giftCards = [
    card('new', 'ACTIVE'),
    card('claimed', 'CLAIMED'),
    card('spent', 'SPENT'),
    card('sent', 'ACTIVE', true),
    card('opened', 'REVEALED', true),
  ];
  const ids = (cards: { cardId: string }[]) => cards.map(({ cardId }) => cardId);
  expect(ids(getYourGiftCardsCarouselData({ giftCards, yourGiftCardCredit: 40 }))).toEqual(['credit', 'new', 'sent']);
  expect(ids(getInactiveGiftCardsData({ giftCards }).giftcards)).toEqual(['claimed', 'spent', 'opened']);
  const { Active, Sent, Spent } = groupByTab(giftCards);
  expect([Active, Sent, Spent].map(ids)).toEqual([['new', 'claimed'], ['sent', 'opened'], ['spent']]);
});

test('a search finds words in any order, and names and categories before descriptions', () => {
  const brand = (name: string, description: string) => ({ id: name, name, description }) as GiftCardBrandRecord;
  const records = [
    brand('Reading Room', 'With a coffee bar'),
    brand('Copper Coffee', ''),
    brand('Slice', 'Pizza'),
    brand('Nora’s Café', ''),
    brand('Bark&Fetch', ''),
  ];
  const food = { category: { id: 'food', name: 'Food & drink' }, brands: [{ identifier: 'Slice' }] };
  const brands = addCategories(records, [food, { ...food, category: null }] as unknown as GiftCardSectionRecord[]);
  const find = (typed: string) => searchBrands(brands, typed).map(({ name }) => name);
  expect(find('coffee')).toEqual(['Copper Coffee', 'Reading Room']);
  expect(find('cof cop')).toEqual(['Copper Coffee']);
  expect(find(' ')).toHaveLength(5);
  for (const typed of ['noras cafe', "Nora's", 'nora café']) expect(find(typed)).toEqual(['Nora’s Café']);
  for (const typed of ['bark and f', 'Bark & Fetch', 'barkfetch']) expect(find(typed)).toEqual(['Bark&Fetch']);
  for (const typed of ['readingroom', 'read ing room']) expect(find(typed)).toEqual(['Reading Room']);
  expect(find('food')).toEqual(['Slice']);
  expect(find('shoes')).toEqual([]);
});

test('a page’s sections are sorted by type', () => {
  const sections = ['BANNER', 'FEATURED', 'PROMOTED', 'CATEGORY'].map((sectionType) => ({
    id: sectionType,
    sectionType,
    brands: [{ identifier: `${sectionType} brand` }],
  }));
  const sorted = sortSections({ sections } as unknown as GiftCardPageRecord);
  expect(sorted.promotedBrandId).toBe('PROMOTED brand');
  expect(sorted.regularSections.map(({ id }) => id)).toEqual(['FEATURED', 'CATEGORY']);
  expect(sorted.bonusSections.map(({ id }) => id)).toEqual(['BANNER', 'FEATURED', 'CATEGORY']);
});

test.each([
  ['ACTIVE', false],
  ['REVEALED', true],
  ['CLAIMED', true],
  ['', undefined],
  ['RETURNED', undefined],
])('a gift with the status "%s" counts as opened: %s', (status, expected) => {
  expect(isGiftOpened({ status })).toBe(expected);
});
