import type { MerchantEntity, MerchantEntityData } from '@core/features/merchants/types';
import { shouldRenderFitnessPdp } from './fitness/rules';
import { formatHours } from './hours';
import { getPersonalizedDescriptionText } from './personalized-text';
import { buildConciergeHandOff, getPageConfig, getPageConfigKey, isDisplayKeyVisible } from './rules';

const entity = (data: Partial<MerchantEntityData>): MerchantEntity => ({
  id: 'm',
  entityData: { category: 'DINING', ...data },
});
const GROUP = { childMerchantIds: ['a'] };
const PLACE = { latitude: 40.7, longitude: -74, streetAddress: '8 Hawley Avenue', city: 'Brooklyn' };

test.each([
  [GROUP, 'DINING.MERCHANT_ENTITY'],
  [{ category: 'fitness', ...GROUP }, 'FITNESS.MERCHANT_GROUP'],
  [{ category: 'FITNESS', metadata: { brand: 'equinox' } }, 'FITNESS.MERCHANT_ENTITY.equinox'],
  [{ category: 'TRAVEL', subcategory: 'Hotel' }, 'TRAVEL.MERCHANT_ENTITY.hotel'],
  [{ category: 'TRAVEL', subcategory: 'TRANSFER_PARTNER' }, 'TRAVEL.MERCHANT_ENTITY.transfer_partner'],
  [{ category: 'RIDESHARE' }, 'RIDESHARE.MERCHANT_GROUP'],
  [{ category: 'PETS' }, 'SHOPPING.MERCHANT_ENTITY'],
])('%j gets the page %s', (data, key) => {
  expect(getPageConfigKey(entity(data))).toBe(key);
  expect(getPageConfig(key).pageLayout.header).toContain('displayName');
});

test.each([
  ['categoryContent', { metadata: { availabilityProviders: ['Open Table'] } }, true],
  ['categoryContent', { metadata: { availabilityProviders: ['phone'] } }, false],
  ['categoryActionInfo', { category: 'FITNESS' }, true],
  ['entityFeatureList', { metadata: { amenities: ['Bar'] } }, true],
  ['entityFeatureList', { category: 'FITNESS', metadata: { amenities: ['Pool'] } }, false],
  ['locationInMap', PLACE, true],
  ['locationInMap', { ...PLACE, streetAddress: '' }, false],
  ['locationInMap', { ...PLACE, latitude: Number.POSITIVE_INFINITY }, false],
  ['personalizedDescription', {}, false],
])('%s with %j shows: %s', (key, data, isVisible) => {
  const merchant = entity(data);
  expect(
    isDisplayKeyVisible(key, { merchant, categoryToken: getPageConfigKey(merchant), hasOffers: true, prompts: [] }),
  ).toBe(isVisible);
});

test.each([
  [PLACE, '8 Hawley Avenue, Brooklyn'],
  [{ streetAddress: '8 Hawley Avenue', description: 'Pasta' }, '8 Hawley Avenue'],
  [{ description: 'Pasta' }, 'Pasta'],
])('the concierge is told of %j as %s', (data, subtitle) => {
  const payload = { variant: 'MERCHANT', fields: [], prompts: [] };
  const params = buildConciergeHandOff(entity(data), 'DINING.MERCHANT_ENTITY', payload, '');
  expect(params.pickup?.pickup).toMatchObject({ subtitle, category: 'DINING' });
  expect(params).not.toHaveProperty('initialMessage');
});

test.each([
  [{ summary: null, description: 'Cozy' }, 'Cozy'],
  [{ summary: 7, description: 'Cozy' }, undefined],
])('the personalized text of %j is %s', (offer, text) => {
  const displayKeys = {
    personalizedDescription: { enabled: true, dataSource: { fields: ['summary', 'description'] } },
  };
  const config = { ...getPageConfig('DINING.MERCHANT_ENTITY'), displayKeys };
  expect(getPersonalizedDescriptionText({ offers: { offers: [offer] } }, config)).toBe(text);
});

test.each([
  [true, 'FITNESS.MERCHANT_GROUP', true],
  [false, 'FITNESS.MERCHANT_ENTITY', false],
  [true, 'DINING.MERCHANT_ENTITY', false],
])('with the redesign %s, %s has the studio page: %s', (isOn, token, has) => {
  expect(shouldRenderFitnessPdp(isOn, token, entity({}))).toBe(has);
});

test.each([
  [{ opens: '11:30', closes: '00:00' }, '11:30 AM – 12:00 AM'],
  [{ opens: '12:00', closes: '22:05' }, '12:00 PM – 10:05 PM'],
  [{ opens: '00:00', closes: '00:00' }, 'Open 24 hours'],
  [null, 'Closed'],
])('%j reads %s', (hours, text) => {
  expect(formatHours(hours)).toBe(text);
});
