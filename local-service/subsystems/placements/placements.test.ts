/** @jest-environment node */
import { BlockType, DisplayTypeV2, DisplayTypeVariant } from '@core/features/placements/display-types';
import { World } from '../../kit/world.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { type RankingRequest, rankOffers } from './ranking.ts';
import { SCREENS } from './screens.ts';

const world = new World();
const rank = (request: RankingRequest, memberId = ADA_ID) => rankOffers({ world, memberId }, request);

test('every kind of card and layout is sent, and no placement is empty', () => {
  const placements = [ADA_ID, BEN_ID].flatMap((memberId) =>
    SCREENS.flatMap((screen) => screen.placements({ world, memberId })),
  );
  const used = placements.flatMap(({ blockType, blockDisplayMobile: display }) => [
    blockType?.blockName,
    display?.blockDisplayType,
    display?.variant,
  ]);
  const known = Object.keys({ ...BlockType, ...DisplayTypeV2, ...DisplayTypeVariant });
  expect(known.filter((name) => !used.includes(name as BlockType))).toEqual([]);

  const empty = placements.filter(
    ({ recommendationModel, campaignIdsList, blockVariant, merchantsList }) =>
      recommendationModel &&
      rank({
        recommendationModel: recommendationModel.name,
        campaignIds: campaignIdsList,
        merchantIds: merchantsList?.map(({ merchantId }) => merchantId),
        entityType: blockVariant?.blockVariantName,
      }).length === 0,
  );
  expect(empty.map(({ name }) => name)).toEqual([]);
});

test('offers are ranked for the member’s home unless a place is given', () => {
  const cities = (memberId: string, coordinates?: RankingRequest['coordinates']) =>
    new Set(
      rank({ recommendationModel: 'ALL_DINING', coordinates }, memberId).map(
        ({ merchant }) => merchant?.address?.state,
      ),
    );
  expect(cities(ADA_ID)).toEqual(new Set(['NY']));
  expect(cities(BEN_ID)).toEqual(new Set(['IL']));
  expect(cities(ADA_ID, { latitude: 41.92, longitude: -87.65 })).toEqual(new Set(['IL']));

  const miles = rank({ recommendationModel: 'ALL_DINING' }).map(({ merchant }) => merchant?.distance?.value ?? 0);
  expect(miles).toEqual([...miles].sort((a, b) => a - b));
});

test('filters narrow the ranking before it is cut to length', () => {
  const filters = { specialties: ['Japanese'], priceLevels: [3], maxMiles: 1.5 };
  const offers = rank({ recommendationModel: 'ALL_DINING', filters, limit: 2 });
  const wanted = { merchant: expect.objectContaining({ cuisineName: 'Japanese', priceRange: '3' }) };
  expect(offers).toMatchObject([wanted, wanted]);
  expect(rank({ recommendationModel: 'ALL_DINING', filters: { ...filters, maxMiles: 0.01 } })).toEqual([]);
});

test('a merchant’s benefits are stacked on one offer, or listed one by one', () => {
  const request: RankingRequest = { recommendationModel: 'ALL_BENEFITS', merchantIds: ['catalog-sora-table'] };
  const [cash, points] = [{ campaignId: 'sora-table-zelk-cash' }, { campaignId: 'sora-table-points' }];
  expect(rank(request)).toMatchObject([{ ...cash, stackedOffers: [points] }]);
  expect(rank({ ...request, entityType: 'INLINE_OFFER' })).toMatchObject([cash, points]);
});
