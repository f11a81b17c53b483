import type { Point } from '@core/features/location/distance';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { ContentField } from '../../kit/content.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { balancesOf } from '../books/balances.ts';
import { findPlace } from '../places/directory.ts';
import { within } from '../town/geo.ts';
import { slugOf } from '../town/names.ts';
import { noise } from '../town/random.ts';
import { homeTeamRoutes, requireListing } from './home-team.ts';
import { allListings, type Listing, MARKETS, schoolsOf } from './listings.ts';
import { DOWN_PAYMENT_PERCENTS, type Optimization, priceListing } from './pricing.ts';
import { buyerOf, ficoScoreOf } from './world.ts';

const KM_PER_MILE = 1.609;

const optimization = z.enum(['LowestDownPayment', 'LowestRate']);
const ficoScore = z.int().min(300).max(850);
const bound = z.number().nonnegative().nullish();
const feature = z.boolean().nullish();

const searchBody = z.strictObject({
  updateProfile: z.boolean(),
  maxPaymentAmount: bound,
  mortgageOptimization: optimization,
  pageCount: z.int().min(1).max(100),
  annualIncome: z.number().nonnegative(),
  liabilitiesSum: z.number().nonnegative(),
  ficoScore,
  lastRetrieved: z.null().optional(),
  searchRadiusMiles: z.number().positive().optional(),
  location: z.union([
    z.strictObject({ latitude: z.number(), longitude: z.number(), isDefaultLocation: z.boolean() }),
    z.strictObject({ googlePlaceId: z.string(), isDefaultLocation: z.boolean(), sessionToken: z.string().optional() }),
  ]),
  // The map copies all of its preferences into the filter.
  filter: z.object({
    minimumLivingArea: bound,
    maximumLivingArea: bound,
    minimumBedroomsTotal: bound,
    minimumBathroomsTotal: bound,
    minimumYearBuilt: bound,
    hasPool: feature,
    hasGarage: feature,
    hasBasement: feature,
    standardStatus: z.array(z.string()).nullish(),
  }),
  keywordSearch: z.string().nullish(),
});
type Search = z.infer<typeof searchBody>;

const profileBody = z.strictObject({
  annualIncome: z.number().min(0).max(100_000_000).optional(),
  liabilitiesSum: z.number().min(0).max(1_000_000).optional(),
  manualFicoScore: ficoScore.nullish(),
});

function summaryOf(listing: Listing, mortgageOptimization: Optimization, score: number) {
  const { id, city, photos, status, description, monthlyHoa, ...facts } = listing;
  return {
    ...facts,
    listingId: id,
    city: city.name,
    state: city.state,
    monthlyMortgage: priceListing(listing, DOWN_PAYMENT_PERCENTS[mortgageOptimization], score).monthlyPayment,
    listingActive: status === 'Active',
    primaryListingImageUrl: photos[0]?.url,
    photosCount: photos.length,
  };
}

function matches(listing: Listing, { filter, keywordSearch }: Search): boolean {
  const text = `${listing.street} ${listing.description}`.toLowerCase();
  return (
    listing.livingArea >= (filter.minimumLivingArea ?? 0) &&
    listing.livingArea <= (filter.maximumLivingArea ?? Number.POSITIVE_INFINITY) &&
    listing.bedroomsTotal >= (filter.minimumBedroomsTotal ?? 0) &&
    listing.bathroomsTotal >= (filter.minimumBathroomsTotal ?? 0) &&
    listing.yearBuilt >= (filter.minimumYearBuilt ?? 0) &&
    (['hasPool', 'hasGarage', 'hasBasement'] as const).every((key) => (filter[key] ?? listing[key]) === listing[key]) &&
    (!filter.standardStatus?.length || filter.standardStatus.includes(listing.status)) &&
    text.includes(keywordSearch?.trim().toLowerCase() ?? '')
  );
}

function search(exchange: Exchange<Search>) {
  const { body, world } = exchange;
  const { location, filter, maxPaymentAmount, mortgageOptimization } = body;
  const center: Point | undefined = 'googlePlaceId' in location ? findPlace(world, location.googlePlaceId) : location;
  if (!center) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND' });
  if (body.updateProfile) {
    const { minimumLivingArea, maximumLivingArea, minimumBedroomsTotal, minimumBathroomsTotal } = filter;
    buyerOf(exchange).profile.buyingPowerPreferences = {
      maxPaymentAmount,
      mortgageOptimization,
      minimumLivingArea,
      maximumLivingArea,
      minimumBedroomsTotal,
      minimumBathroomsTotal,
    };
  }
  const homes = within(allListings(), center, (body.searchRadiusMiles ?? 10) * KM_PER_MILE)
    .filter((listing) => matches(listing, body))
    .map((listing) => summaryOf(listing, mortgageOptimization, body.ficoScore))
    .filter(({ monthlyMortgage }) => monthlyMortgage <= (maxPaymentAmount ?? Number.POSITIVE_INFINITY));
  return { homes: homes.slice(0, body.pageCount) };
}

/** Two in five listings hold one on the coming Saturday. The times are on the listing's own clock. */
function openHouseOf(listing: Listing, now: Date) {
  if (listing.status !== 'Active' || noise(listing.id, 'open house') > 0.4) return null;
  const day = new Date(now.getTime() + (6 - now.getUTCDay() || 7) * DAY_MS).toISOString().slice(0, 10);
  return { startTime: `${day}T12:00:00`, endTime: `${day}T14:00:00` };
}

function details(exchange: Exchange) {
  const listing = requireListing(exchange.params.id);
  const buyer = buyerOf(exchange);
  const chosen = optimization.safeParse(exchange.query.get('mortgageOptimization'));
  if (!chosen.success) throw refuse({ status: 400, code: 'INVALID_REQUEST' });
  return {
    ...summaryOf(listing, chosen.data, ficoScoreOf(buyer)),
    description: listing.description,
    zipCode: listing.city.zipCode,
    timeZone: listing.city.timeZone,
    photos: listing.photos,
    schools: schoolsOf(listing),
    openHouse: openHouseOf(listing, exchange.now()),
    zelkPoints: Math.floor(listing.listPrice / 2),
    favorited: buyer.favorites.includes(listing.id),
  };
}

function pricing(exchange: Exchange) {
  const listing = requireListing(exchange.params.id);
  const buyer = buyerOf(exchange);
  const percent = Number(exchange.query.get('downPaymentPercent'));
  if (!(percent >= 3 && percent <= 100)) throw refuse({ status: 400, code: 'INVALID_REQUEST' });
  const price = priceListing(listing, percent, ficoScoreOf(buyer));
  const { points } = balancesOf(exchange.world, exchange.memberId);
  return {
    ...price,
    pointsSavings: points < 1000 ? 0 : Math.min(Math.floor(points / 100), price.downPayment),
    favorited: buyer.favorites.includes(listing.id),
  };
}

const setFavorite = (isFavorite: boolean) => (exchange: Exchange) => {
  const { id } = requireListing(exchange.params.id);
  const buyer = buyerOf(exchange);
  const others = buyer.favorites.filter((other) => other !== id);
  buyer.favorites = isFavorite ? [id, ...others] : others;
  return {};
};

function savedHomes(exchange: Exchange) {
  const buyer = buyerOf(exchange);
  const chosen = buyer.profile.buyingPowerPreferences?.mortgageOptimization ?? 'LowestDownPayment';
  return { homes: buyer.favorites.map((id) => summaryOf(requireListing(id), chosen, ficoScoreOf(buyer))) };
}

const COLLECTIONS = [
  {
    id: 'newer-homes',
    title: 'Newer homes',
    description: 'Built in 2010 or later',
    preferences: { isNewConstruction: true },
  },
  {
    id: 'with-a-garage',
    title: 'With a garage',
    description: 'Never circle the block again',
    preferences: { hasGarage: true },
  },
  {
    id: 'room-to-grow',
    title: 'Room to grow',
    description: 'Three or more bedrooms',
    preferences: { minimumBedroomsTotal: 3 },
  },
];

export const buyAHomeRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/listing/buying-power', handle: (exchange) => buyerOf(exchange).profile },
  {
    host: 'api',
    method: 'PATCH',
    path: '/listing/buying-power',
    body: profileBody,
    handle: (exchange: Exchange<z.infer<typeof profileBody>>) =>
      Object.assign(buyerOf(exchange).profile, exchange.body),
  },
  { host: 'api', method: 'POST', path: '/listing/search', body: searchBody, handle: search },
  { host: 'api', method: 'GET', path: '/listing/collections', handle: () => ({ collections: COLLECTIONS }) },
  { host: 'api', method: 'GET', path: '/listing/properties/:id', handle: details },
  { host: 'api', method: 'GET', path: '/listing/properties/:id/pricing', handle: pricing },
  {
    host: 'api',
    method: 'GET',
    path: '/listing/properties/:id/photos',
    handle: ({ params }) => ({ photos: requireListing(params.id).photos }),
  },
  { host: 'api', method: 'GET', path: '/listing/favorites', handle: savedHomes },
  { host: 'api', method: 'PUT', path: '/listing/favorites/:id', handle: setFavorite(true) },
  { host: 'api', method: 'DELETE', path: '/listing/favorites/:id', handle: setFavorite(false) },
  ...homeTeamRoutes,
];

export const buyAHomeContent: ContentField[] = [
  {
    name: 'buyAHomePage',
    resolve: () => ({
      defaultCities: MARKETS.map(({ city }) => ({
        _modelApiKey: 'google_place',
        description: `${city.name}, ${city.state}`,
        placeId: `city-${slugOf(city.name)}`,
        structuredFormatting: { mainText: city.name, secondaryText: `${city.state}, USA` },
      })),
    }),
  },
];
