import type { Point } from '@core/features/location/distance';
import type { PlxOffer, RecommendationModel } from '@core/features/placements/types';
import { z } from 'zod';
import { MERCHANTS, type Merchant, merchantsNear } from '../town/merchants.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { withAvailability } from './availability.ts';
import { categoryFilters, matchesCategoryFilters } from './category-filters.ts';
import { milesBetween, offersOf } from './merchant-offers.ts';
import { homeLocationOf, type Viewer } from './placement.ts';
import {
  CARD_OFFER,
  CARDHOLDER_OFFERS,
  memberDayOffers,
  REWARD_OFFERS,
  RIDE_OFFERS,
  TRAVEL_OFFERS,
} from './program-offers.ts';

export const RADIUS_KM = 15;

/** Each filter that is present narrows the result. A new one needs a field here and a test in `matches`. */
export const offerFilters = z.strictObject({
  categories: z.array(z.string()).optional(),
  /** Cuisines, disciplines or lines of goods. */
  specialties: z.array(z.string()).optional(),
  priceLevels: z.array(z.int()).optional(),
  maxMiles: z.number().optional(),
  ...categoryFilters.shape,
});
type OfferFilters = z.infer<typeof offerFilters>;

const allows = <Value>(wanted: readonly Value[] | undefined, value: Value) => !wanted?.length || wanted.includes(value);

const matches = (merchant: Merchant, miles: number, filters: OfferFilters, now: Date) =>
  matchesCategoryFilters(merchant, miles, filters, now) &&
  allows(filters.specialties, merchant.specialty) &&
  allows(filters.priceLevels, merchant.priceLevel) &&
  miles <= (filters.maxMiles ?? Number.POSITIVE_INFINITY);

/** A model ranks merchants, adds offers of its own ahead of them, or both. */
interface Model {
  includes?: (merchant: Merchant) => boolean;
  /** Higher comes first. Well rated and close by default. */
  score?: (merchant: Merchant, miles: number) => number;
  /** Takes the categories in turn, so that a short row shows a bit of everything. */
  isMixed?: boolean;
  /** Advertises a merchant's points ahead of its other benefits. */
  leadsWithPoints?: boolean;
  offers?: (viewer: Viewer) => PlxOffer[];
}

const multiplierOf = ({ benefits }: Merchant) =>
  Math.max(...benefits.map((benefit) => (benefit.type === 'points' ? benefit.multiplier : 0)));

const earnsPoints = ({ valueType }: PlxOffer) => valueType === 'EARN_POINTS';

const wellRatedAndClose = ({ rating }: Merchant, miles: number) => rating - miles;
const nearest = (_: Merchant, miles: number) => -miles;
const mostPoints = (merchant: Merchant, miles: number) => multiplierOf(merchant) - miles;

const inCategory = (category: string) => (merchant: Merchant) => merchant.category === category;
const isDining = inCategory('DINING');
const isFitness = inCategory('FITNESS');

export const MODELS: Record<RecommendationModel, Model> = {
  ALL_DINING: { includes: isDining, score: nearest },
  TOP_DINING: { includes: isDining },
  NEW_DINING: { includes: isDining, score: ({ reviewCount }, miles) => -reviewCount - 10 * miles },
  EARN_POINTS_DINING: { includes: isDining, score: mostPoints, leadsWithPoints: true },
  DATE_NIGHT_DINING: { includes: ({ kind, priceLevel }) => kind === 'restaurant' && priceLevel >= 3 },
  MOBILE_CHECKOUT_DINING: { includes: ({ bookingProvider }) => Boolean(bookingProvider) },
  ALL_FITNESS: { includes: isFitness, score: nearest },
  TOP_FITNESS: { includes: ({ kind }) => kind === 'studio' || kind === 'gym' },
  TOP_TRAVEL: { includes: inCategory('TRAVEL'), offers: () => TRAVEL_OFFERS },
  TOP_SHOPPING: { includes: inCategory('SHOPPING') },
  TOP_RIDESHARE: { includes: inCategory('RIDESHARE'), offers: () => RIDE_OFFERS },
  TOP_HOME: { includes: inCategory('HOME') },
  RELEVANT_PHARMACY: { includes: inCategory('PHARMACY'), score: nearest },
  EARN_POINTS_NEIGHBORHOOD: { includes: () => true, isMixed: true, leadsWithPoints: true },
  TOP_OFFERS: { includes: ({ benefits }) => benefits[0]?.type === 'zelk-cash', isMixed: true },
  TOP_VELLORA: { offers: memberDayOffers },
  TOP_VELLORA_NATIONAL_FOCUS: { offers: memberDayOffers },
  VELLORA_EVENT_EXPERIENCES: { offers: memberDayOffers },
  ALL_BENEFITS: { includes: () => true, offers: () => [...REWARD_OFFERS, CARD_OFFER, ...CARDHOLDER_OFFERS] },
};

/** The best of each category, then the second best of each, and so on. */
function mixCategories(ranked: Merchant[]): Merchant[] {
  const seen = new Map<string, number>();
  const withRound = ranked.map((merchant) => {
    const round = seen.get(merchant.category) ?? 0;
    seen.set(merchant.category, round + 1);
    return { merchant, round };
  });
  return withRound.sort((a, b) => a.round - b.round).map(({ merchant }) => merchant);
}

export interface RankingRequest {
  recommendationModel: RecommendationModel;
  coordinates?: Point;
  merchantIds?: string[];
  campaignIds?: string[];
  entityType?: string;
  filters?: OfferFilters;
  limit?: number;
}

function rankMerchants(
  model: Model,
  from: Point,
  { merchantIds, filters = {} }: RankingRequest,
  now: Date,
): Merchant[] {
  const { includes, score = wellRatedAndClose } = model;
  // A merchant that is asked for by name is in range wherever the member is.
  const candidates = merchantIds
    ? MERCHANTS.filter(({ id, catalogId }) => merchantIds.includes(id) || merchantIds.includes(catalogId))
    : merchantsNear(from, RADIUS_KM);
  const ranked = candidates
    .map((merchant) => ({ merchant, miles: milesBetween(from, merchant) }))
    .filter(({ merchant, miles }) => includes?.(merchant) && matches(merchant, miles, filters, now))
    .sort((a, b) => score(b.merchant, b.miles) - score(a.merchant, a.miles))
    .map(({ merchant }) => merchant);
  return model.isMixed ? mixCategories(ranked) : ranked;
}

/** A merchant is one entry, with its other offers stacked on the first, unless each benefit is asked for by itself. */
export function rankOffers(viewer: Viewer, request: RankingRequest): PlxOffer[] {
  const { entityType = 'MERCHANT', merchantIds, campaignIds, filters } = request;
  const model = MODELS[request.recommendationModel];
  const from = request.coordinates ?? homeLocationOf(viewer) ?? TOWN_CENTER;
  const isWanted = ({ campaignId, zelkCategory }: PlxOffer) =>
    allows(campaignIds, campaignId) && allows(filters?.categories, zelkCategory);

  const own = merchantIds || entityType === 'MERCHANT' ? [] : (model.offers?.(viewer) ?? []).filter(isWanted);
  const ofMerchants = rankMerchants(model, from, request, viewer.world.now()).flatMap((merchant) => {
    const offers = offersOf(merchant, from).filter(isWanted);
    if (model.leadsWithPoints) offers.sort((a, b) => Number(earnsPoints(b)) - Number(earnsPoints(a)));
    const [first, ...stackedOffers] = offers;
    return entityType === 'INLINE_OFFER' || !first ? offers : { ...first, stackedOffers };
  });
  return [...own, ...ofMerchants]
    .slice(0, request.limit)
    .map((offer, rank) => ({ ...withAvailability(offer, viewer, request), rank }));
}
