import { timeService } from '@core/services/time/time-service';
import { renderHook } from '@testing-library/react';
import { buildPlxFeatureCardFallbackActionLabel, resolveChinButtonText } from './card-texts';
import {
  getCategoryDisplayPlan,
  useAllPLXScreenIds,
  useCategoryConfig,
  useCategoryDisplayConfig,
} from './category-display/lookups';
import { getOfferClaimCampaignIds } from './claims';
import { initialState, plxFeatureFlagsReducer, setPLXFlags } from './feature-flags';
import { extractMediaBenefits } from './media-benefits';
import { type DisplayScreenPlacement, toPlacementRecord } from './records';
import {
  type ConciergePayload,
  getPlxCardRouting,
  getPlxRouting,
  matchConciergeVariant,
  type PlxRoutingTable,
} from './routing';
import type { PlxOffer } from './types';
import { useCountdown } from './use-countdown';
import { createViewMeter } from './viewability';

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a placement of the service becomes a record, and a record stays as it is', () => {
  const placement: DisplayScreenPlacement = {
    id: 'p',
    name: 'vellora_sundrel',
    description: 'Close by',
    headingLinkLocation: { web: '', mobile: 'zelkrewards://wallet' },
    blockVariant: { blockVariantName: 'OFFER', blockVariantConfigs: { blockTypeVariant: 'emphasis' } },
    blockDisplayMobile: { blockDisplayType: 'LIST' },
    displayIndexStart: 0,
  };
  const record = toPlacementRecord(placement);
  expect(record).toMatchObject({
    sectionDescription: 'Close by',
    headingLinkLocation: { name: '', externalUrl: undefined, externalUrlMobile: 'zelkrewards://wallet' },
    blockVariantConfigs: { blockTypeVariant: 'emphasis' },
    blockDisplayMobile: { id: 'p-mobile' },
    displayIndexStart: 0,
    displayIndexEnd: null,
    bottomContentKey: 'SUNDREL',
    placementType: 'OFFER',
  });
  expect(toPlacementRecord(record)).toBe(record);
});

test('a category’s plan has the staging screen id, its config the production one', () => {
  expect(renderHook(() => useCategoryDisplayConfig('dining')).result.current.plxScreenId).toMatch(/^363fcf1f/);
  expect(renderHook(() => useCategoryConfig('dining')).result.current.plxScreenId).toMatch(/^0a8468cc/);
  expect(getCategoryDisplayPlan('constructor')).toMatchObject({
    templateType: 'CAT_FULL_WIDTH',
    plxScreenId: undefined,
  });
  const ids = renderHook(useAllPLXScreenIds).result.current;
  expect(ids[ids.findIndex((id) => id.startsWith('ce9e3ae1')) + 1]).toMatch(/^24a327a8/);
  expect(new Set(ids).size).toBe(ids.length);
});

test('a value type overrides the chin’s route, except for cards', () => {
  const override = { main: { mobile: 'CURRENT_PLX' }, chin: { mobile: 'CONCIERGE' } } as const;
  const table: PlxRoutingTable = {
    categoryRouting: {
      DINING: { routing: { MERCHANT: { main: { mobile: 'MAP_PDP' }, valueTypeOverrides: { EARN_POINTS: override } } } },
    },
  };
  const query = { category: 'DINING', entityType: 'MERCHANT', platform: 'mobile', valueType: 'EARN_POINTS' } as const;
  expect(getPlxRouting(query, table)).toEqual({ main: 'CURRENT_PLX', chin: 'CONCIERGE' });
  expect(getPlxCardRouting(query, table)).toEqual({ main: 'CURRENT_PLX', chin: null });
  expect(getPlxRouting({ ...query, valueType: 'REDEEM_POINTS' }, table)).toEqual({ main: 'MAP_PDP', chin: null });
  expect(getPlxRouting({ ...query, platform: 'web' }, table).main).toBeUndefined();
  expect(getPlxRouting({ ...query, entityType: 'ITEM', platform: 'web' }, table).main).toBe('CURRENT_PLX');
});

test.each<[ConciergePayload['when'], string]>([
  [undefined, 'MERCHANT'],
  [{ field: 'a.zero', exists: true, equals: 5 }, 'MERCHANT'],
  [{ field: 'a.none', exists: false }, 'MERCHANT'],
  [{ field: 'a.zero', equals: '0' }, 'OTHER'],
  [[{ field: 'a.zero' }, { field: 'a.zero', notEquals: 0 }], 'OTHER'],
])('a concierge payload for %j gives the %s entry', (when, variant) => {
  const entries = [
    { variant: 'OTHER', default: true },
    { variant: 'MERCHANT', when },
  ].map((entry) => ({ ...entry, fields: [], prompts: [] }));
  expect(matchConciergeVariant(entries, 'MERCHANT', { a: { zero: 0, none: null } })?.variant).toBe(variant);
});

test('button texts', () => {
  expect([
    resolveChinButtonText(true, 'Book'),
    resolveChinButtonText(true, '', true),
    resolveChinButtonText(false),
  ]).toEqual(['Ask', 'Ask', 'Ask']);
  expect([resolveChinButtonText(true, 'Book', true), resolveChinButtonText(false, '')]).toEqual(['Book', '']);
  const label = (...times: string[]) =>
    buildPlxFeatureCardFallbackActionLabel({
      activeTimeSlots: times.map((time) => ({ time })),
      fallbackStudioLabel: 'studio',
    });
  expect([label('2026-03-05T19:05:00'), label('6:30 AM', '7:30 AM')]).toEqual(['Book 7:05 PM', 'View studio']);
});

test('media benefits come from the search’s offers, else from the stacked ones, and never from our own card', () => {
  const times = (primaryValue: string): PlxOffer => ({
    displayConfig: {},
    offerConfig: { primaryValue, valueFormat: 'multiplier' },
  });
  const ours = { ...times('5'), issuerId: 'ZELK_MASTERCARD' };
  const labels = (entry: PlxOffer) => extractMediaBenefits(entry).map(({ label }) => label);
  const offers = [{ ...times('9'), stackedOffers: [times('2.0'), ours] }, times('1.5')];
  expect(labels({ _serviceSearch: { offers }, stackedOffers: [times('3')] })).toEqual(['+2X', '+1.5X']);
  expect(labels({ _serviceSearch: { offers: [ours] }, stackedOffers: [times('3')] })).toEqual(['+3X']);
});

test('an empty list of campaigns to claim doesn’t fall back to the offer’s own', () => {
  expect(getOfferClaimCampaignIds({ campaignId: 'own' })).toEqual(['own']);
  expect(getOfferClaimCampaignIds({ campaignId: 'own', routing: { pdp: { metadata: { campaignIds: [] } } } })).toEqual(
    [],
  );
});

test.each([
  ['2026-02-10T05:09:30Z', 'Ends in 40D : 5H : 9M'],
  ['2026-01-01T00:00:00Z', 'Ends in 0D : 0H : 0M'],
  ['2025-12-31T23:59:59Z', null],
  [undefined, null],
])('on January 1, a countdown to %s reads %s', (end, text) => {
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2026-01-01T00:00:00Z'));
  expect(renderHook(() => useCountdown(end)).result.current).toMatchObject({
    formattedCountdown: text,
    isExpired: !text,
  });
});

test('placement flags take only booleans for known keys', () => {
  const on = plxFeatureFlagsReducer(initialState, setPLXFlags({ ZORAV_CALLS_ENABLED: true, OTHER: true }));
  expect(plxFeatureFlagsReducer(on, setPLXFlags({ ZORAV_CALLS_ENABLED: 0 }))).toEqual({ ZORAV_CALLS_ENABLED: true });
});

test('a card reports each threshold once, and its time starts over when it leaves the view', () => {
  jest.useFakeTimers();
  const reports: number[] = [];
  const see = createViewMeter((milestone) => reports.push(...Object.values(milestone)));
  see(60);
  jest.advanceTimersByTime(2000);
  expect(reports).toEqual([10, 25, 50]);
  see(100);
  jest.advanceTimersByTime(600);
  see(0);
  see(95);
  jest.advanceTimersByTime(700);
  expect(reports).toEqual([10, 25, 50, 75, 90, 500]);
  jest.advanceTimersByTime(5000);
  expect(reports.slice(6)).toEqual([750, 1000]);
});
