import type { MapRegion } from '@platform/map/types';
import { DEFAULT_ANNUAL_INCOME, DEFAULT_FICO_SCORE, LowestDownPayment } from './constants';
import type { BuyingPowerProfile, HomeListing, PropertySearchParams, SearchPreferences } from './types';

const NEW_CONSTRUCTION_YEAR = 2010;
const DEFAULT_SEARCH_RADIUS = 10;
/** Kilometers per degree. The service reads the product as miles, so it searches a little past the map's edges. */
const RADIUS_PER_DEGREE = 111.32;

export const appendStandardStatusFilter = <Params extends Pick<PropertySearchParams, 'filter'>>(params: Params) => ({
  ...params,
  filter: { ...params.filter, standardStatus: params.filter?.standardStatus ?? ['Active'] },
});

export const ficoScoreOf = (profile?: BuyingPowerProfile) =>
  profile?.manualFicoScore ?? profile?.experianFicoScore ?? DEFAULT_FICO_SCORE;

interface AreaSearch {
  preferences: SearchPreferences;
  profile?: BuyingPowerProfile;
  /** Wins over the place and the position in `preferences`. */
  region?: MapRegion;
  sessionToken?: string;
}

/** Null when there is nowhere to search. */
export function getAreaSearchParams(search: AreaSearch): PropertySearchParams | null {
  const { preferences, profile, region, sessionToken } = search;
  const { latitude, longitude } = region ?? preferences;
  const { googlePlaceId } = preferences;
  const isByPlace = googlePlaceId && latitude === undefined && longitude === undefined;
  if (!isByPlace && (latitude === undefined || longitude === undefined)) return null;
  return {
    updateProfile: false,
    searchRadiusMiles: region ? region.latitudeDelta * RADIUS_PER_DEGREE : DEFAULT_SEARCH_RADIUS,
    maxPaymentAmount: preferences.maxPaymentAmount,
    mortgageOptimization: preferences.mortgageOptimization ?? LowestDownPayment,
    pageCount: 100,
    annualIncome: profile?.annualIncome || DEFAULT_ANNUAL_INCOME,
    liabilitiesSum: profile?.liabilitiesSum ?? 0,
    ficoScore: ficoScoreOf(profile),
    location: isByPlace
      ? { googlePlaceId, isDefaultLocation: true, sessionToken }
      : { latitude, longitude, isDefaultLocation: true },
    filter: {
      ...preferences,
      minimumYearBuilt: preferences.isNewConstruction ? NEW_CONSTRUCTION_YEAR : null,
      hasPool: preferences.hasPool || null,
      hasGarage: preferences.hasGarage || null,
      hasBasement: preferences.hasBasement || null,
    },
    keywordSearch: preferences.keywordSearch,
  };
}

export function getSimilarHomesSearchParams(
  home: HomeListing,
  profile?: BuyingPowerProfile,
): PropertySearchParams | null {
  if (!profile) return null;
  const preferences = profile.buyingPowerPreferences ?? {};
  const { monthlyMortgage, livingArea, yearBuilt } = home;
  return {
    updateProfile: false,
    maxPaymentAmount: monthlyMortgage ? monthlyMortgage + 100 : preferences.maxPaymentAmount,
    mortgageOptimization: preferences.mortgageOptimization ?? LowestDownPayment,
    pageCount: 6,
    annualIncome: profile.annualIncome ?? DEFAULT_ANNUAL_INCOME,
    liabilitiesSum: profile.liabilitiesSum ?? 0,
    ficoScore: ficoScoreOf(profile),
    lastRetrieved: null,
    location: { latitude: home.latitude, longitude: home.longitude, isDefaultLocation: false },
    filter: {
      minimumLivingArea: livingArea ? livingArea * 0.85 : (preferences.minimumLivingArea ?? null),
      maximumLivingArea: livingArea ? livingArea * 1.15 : (preferences.maximumLivingArea ?? null),
      minimumBedroomsTotal: home.bedroomsTotal ?? preferences.minimumBedroomsTotal ?? null,
      minimumBathroomsTotal: home.bathroomsTotal ?? preferences.minimumBathroomsTotal ?? null,
      hasPool: home.hasPool ?? null,
      hasBasement: home.hasBasement ?? null,
      minimumYearBuilt: yearBuilt ? yearBuilt - 5 : null,
    },
  };
}

export const NO_FILTERS = {
  minimumBedroomsTotal: null,
  minimumBathroomsTotal: null,
  minimumLivingArea: null,
  maximumLivingArea: null,
  hasPool: null,
  hasGarage: null,
  hasBasement: null,
  isNewConstruction: false,
  keywordSearch: undefined,
} satisfies SearchPreferences;

export const countFilters = (preferences: SearchPreferences) =>
  (Object.keys(NO_FILTERS) as (keyof typeof NO_FILTERS)[]).filter((key) => preferences[key]).length;

/** A collection narrows the member's search and never loosens it. */
export const narrowPreferences = (preferences: SearchPreferences, collection: SearchPreferences = {}) => ({
  ...preferences,
  ...collection,
  minimumBedroomsTotal: Math.max(preferences.minimumBedroomsTotal ?? 0, collection.minimumBedroomsTotal ?? 0) || null,
});
