import { getPlxFinalCategoryContext, resolveCarouselCardIcon } from '@core/features/placements/category-context';
import {
  categoryTokenToMerchantCategory,
  isValidCategoryToken,
  merchantCategoryToCategoryToken,
} from '@core/features/placements/category-display/tokens';
import { formatCategoryTitle } from './texts';
import {
  categoryEntriesOf,
  getCategoryById,
  resolveCategorySheetToken,
  themeContextFromCategorySheetToken,
} from './tokens';

test.each([
  ['TRANSPORTATION', 'PARKING.CATEGORY', 'TRANSPORTATION'],
  ['TRAVEL', 'EXPERIENCES.CATEGORY', 'TRAVEL'],
  ['RIDESHARE', 'NEIGHBORHOOD.CATEGORY', null],
  [null, 'NEIGHBORHOOD.CATEGORY', null],
])('the merchant category %s has the page %s', (category, token, back) => {
  expect(merchantCategoryToCategoryToken(category)).toBe(token);
  expect(categoryTokenToMerchantCategory(token)).toBe(back);
});

test('the older neighborhood layout is shown without the redesign, but is no page token', () => {
  const legacy = 'NEIGHBORHOOD.CATEGORY.LEGACY';
  expect(resolveCategorySheetToken(false, 'NEIGHBORHOOD.CATEGORY')).toBe(legacy);
  expect(resolveCategorySheetToken(true, undefined)).toBe('NEIGHBORHOOD.CATEGORY');
  expect(resolveCategorySheetToken(false, 'DINING.CATEGORY')).toBe('DINING.CATEGORY');
  expect([legacy, 'DINING', 'DINING.CATEGORY'].map(isValidCategoryToken)).toEqual([false, false, true]);
});

test.each([
  ['Dining', 'DINING.CATEGORY'],
  ['LYFT', 'RIDESHARE.CATEGORY'],
  ['ParkingCategory', 'PARKING.CATEGORY'],
  ['constructor', undefined],
])('a link to "%s" opens %s', (id, token) => {
  expect(getCategoryById(id, false)?.categoryToken).toBe(token);
});

test('a button without a sheet is not a category', () => {
  const buttons = ['a', 'b'].map((id) => ({ id, label: id }));
  expect(
    categoryEntriesOf({ key: 'filterNavigation', content: { buttons }, categorySheets: { b: 'B.CATEGORY' } }),
  ).toEqual([{ id: 'b', label: 'b', icon: '', categoryToken: 'B.CATEGORY', merchantCategory: null }]);
});

test('a title fills each placeholder once, and takes a name literally', () => {
  const template = '{firstName}: {category} in {neighborhood}, {category}';
  expect(formatCategoryTitle('FITNESS.CATEGORY', template, { firstName: 'A$&P' })).toBe(
    'A$&P: Fitness in your neighborhood, {category}',
  );
  expect(formatCategoryTitle('OTHER', '', {})).toBe('Category');
});

test('colors and icons follow the category, and the member day wins over an override', () => {
  const tokens = ['SHOPPING.RAKUTEN.CATEGORY', 'TRAVEL.MERCHANT_ENTITY.hotel', 'RIDESHARE.CATEGORY'];
  expect(tokens.map(themeContextFromCategorySheetToken)).toEqual(['neutral', 'travel', 'ride']);
  expect(getPlxFinalCategoryContext({ isVelloraOffer: true }, 'home')).toBe('vellora');
  expect(getPlxFinalCategoryContext({ zelkCategory: 'COMEDY' })).toBe('dining');
  expect(getPlxFinalCategoryContext({})).toBeUndefined();
  expect(resolveCarouselCardIcon('', 'DATE_NIGHT_DINING')).toBe('');
  expect(resolveCarouselCardIcon(null, 'TOP_FITNESS')).toBe('sparkle-regular');
});
