import type { RecommendationModel, ZelkCategory } from '@core/features/placements/types';
import { z } from 'zod';
import { answer } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { cycle, range } from '../town/random.ts';
import { claimRoutes } from './claims.ts';
import { listingRoutes } from './listing-routes.ts';
import { resultDrivenFiltersOf } from './listing-screens.ts';
import { omnisearchRoutes } from './omnisearch.ts';
import { MODELS, offerFilters, type RankingRequest, rankOffers } from './ranking.ts';
import { placementsOf, replacedScreens } from './screens.ts';
import { isAwaitingTables, withoutTables } from './table-inquiries.ts';

const ids = z.array(z.string()).optional();

const rankingFields = {
  recommendationModel: z.enum(Object.keys(MODELS) as RecommendationModel[]),
  coordinates: z.strictObject({ latitude: z.number(), longitude: z.number() }).optional(),
  campaignIds: ids,
  entityType: z.string().optional(),
};

const compositeBody = z.strictObject({
  ...rankingFields,
  ...offerFilters.shape,
  zelkMerchantIds: ids,
  limit: z.int().min(1).optional(),
});
const COMPOSITE_RESULTS = 40;

function compositeDisplay(exchange: Exchange<z.infer<typeof compositeBody>>) {
  const { body } = exchange;
  const offers = rankOffers(exchange, {
    ...body,
    merchantIds: body.zelkMerchantIds,
    filters: body,
    limit: body.limit ?? COMPOSITE_RESULTS,
  });
  const isWaiting = isAwaitingTables(exchange, body);
  const results = offers.map((offer) => ({
    ...offer,
    serviceDataStatus: 'READY',
    ...(isWaiting && withoutTables(offer)),
    _serviceSearch: {
      category: offer.zelkCategory,
      displayName: offer.merchant?.zelkMerchantName,
      description: offer.merchant?.description,
      offers: [{ ...offer, stackedOffers: undefined }, ...(offer.stackedOffers ?? [])],
    },
  }));
  return { results, resultDrivenFilters: resultDrivenFiltersOf(results) };
}

const BENEFIT_CATEGORIES: { category: ZelkCategory; label: string; title: string; icon: string }[] = [
  { category: 'DINING', label: 'Dining', title: 'More points when you eat out', icon: 'fork-knife-vertical-fill' },
  { category: 'FITNESS', label: 'Fitness', title: 'More points for your workout', icon: 'barbell-regular' },
  { category: 'SHOPPING', label: 'Shopping', title: 'More points at local shops', icon: 'shopping-bag-regular' },
  { category: 'PHARMACY', label: 'Pharmacy', title: 'More points at the pharmacy', icon: 'first-aid-regular' },
  { category: 'TRAVEL', label: 'Travel', title: 'More points on a night away', icon: 'airplane-tilt-regular' },
];

/** Each category as one benefit, made of its best offers. */
function benefitCampaigns(exchange: Exchange) {
  const wanted = exchange.query.get('category');
  const categories = BENEFIT_CATEGORIES.filter(({ category }) => !wanted || category === wanted);
  const campaigns = categories.map(({ category, title, icon }, displayRank) => {
    const filters = { categories: [category] };
    const offers = rankOffers(exchange, { recommendationModel: 'EARN_POINTS_NEIGHBORHOOD', filters, limit: 3 });
    return {
      category,
      valueType: 'EARN_POINTS',
      title,
      icon,
      description: `Pay with any linked card at a nearby spot${category === 'DINING' ? ', with dining rewards on' : ''}.`,
      wideImageUrl: offers[0]?.merchant?.assets?.coverImageUrl,
      displayRank,
      offers,
    };
  });
  return { campaigns };
}

/** The images that cards fall back to when an offer has none. */
const FALLBACK_IMAGES = {
  '/content/benefits/default-cover': pictureUrl('shop', 'street', 'default-cover'),
  '/content/benefits/default-hero': pictureUrl('shop', 'street', 'default-hero'),
  '/43819/1734621105-fitness-general-cover.png': pictureUrl('fitness', 'strength', 'general-cover'),
};

export const placementRoutes: Route[] = [
  ...claimRoutes,
  ...omnisearchRoutes,
  ...listingRoutes,
  {
    host: 'api',
    method: 'GET',
    path: '/marketplace/screens/:screenId/placements',
    handle: (exchange) => ({ placements: placementsOf(exchange.params.screenId ?? '', exchange) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/marketplace/offers/ranked',
    body: z.strictObject({
      ...rankingFields,
      merchantIds: ids,
      filters: offerFilters.optional(),
      limit: z.int().min(0).optional(),
    }),
    handle: (exchange: Exchange<RankingRequest>) => ({ offers: rankOffers(exchange, exchange.body) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/marketplace/composite-display',
    body: compositeBody,
    handle: compositeDisplay,
  },
  { host: 'api', method: 'GET', path: '/benefits/campaigns', handle: benefitCampaigns },
  {
    host: 'api',
    method: 'GET',
    path: '/benefits/categories',
    handle: () => ({ categories: BENEFIT_CATEGORIES.map(({ category, label }) => ({ category, label })) }),
  },
  {
    // A long page for the benchmark: For you's placements over and over, from "Picks no. 1" on.
    host: 'web',
    method: 'POST',
    path: '/demo/placements',
    testOnly: true,
    body: z.strictObject({ screenId: z.string(), count: z.int().min(1).max(200) }),
    handle(exchange: Exchange<{ screenId: string; count: number }>) {
      const samples = placementsOf('ForYou', exchange);
      const placements = range(1, exchange.body.count).map((number) => ({
        ...cycle(samples, number - 1),
        id: `picks-${number}`,
        heading: `Picks no. ${number}`,
        // So that no two share a request.
        displayIndexEnd: 5 + number,
      }));
      replacedScreens(exchange.world).set(exchange.body.screenId, placements);
      return {};
    },
  },
  ...Object.entries(FALLBACK_IMAGES).map(
    ([path, location]): Route => ({
      host: 'static',
      method: 'GET',
      path,
      auth: false,
      handle: () => answer({ status: 302, headers: { location } }),
    }),
  ),
];
