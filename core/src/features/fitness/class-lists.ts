import { ownValue } from '@core/services/utilities/own-value';
import { useLatestData } from '@core/services-query/use-latest-data';
import { getBrandFromZelkLocationId, toLocationFields } from './class-records';
import {
  type CatalogClassesArgs,
  type FitnessClassFilters,
  type NearestLocationsArgs,
  useGetClassesByRegionQuery,
  useGetFitnessClassesByMerchantCatalogIdQuery,
  useGetFitnessClassesQuery,
  useGetFitnessLocationsQuery,
  useGetFitnessRegionsQuery,
  useGetNearestFitnessRegionQuery,
  useGetNearestLocationsForBrandQuery,
} from './requests';
import type { FitnessClassRecord, FitnessLocation } from './types';

const CLASSES_PER_STUDIO = 50;
const STUDIOS_PER_REGION = 25;
const CLASSES_PER_REGION = 100;
const NO_CLASSES: FitnessClassRecord[] = [];
const ALL_BRANDS = 'all';

interface Options {
  skip?: boolean;
}

interface BrandPlace {
  brand: string;
  regionId?: string;
  latitude?: number;
  longitude?: number;
}

/** A brand's regions, and its studios in the given region or the nearest one. */
export function useRegionsAndLocationsByBrand(
  { brand, regionId, latitude, longitude }: BrandPlace,
  { skip = false }: Options = {},
) {
  const isSkipped = skip || !brand;
  const regions = useGetFitnessRegionsQuery({ brand }, { skip: isSkipped });
  const nearest = useGetNearestFitnessRegionQuery({ brand, latitude, longitude }, { skip: isSkipped });
  const nearestRegionId = isSkipped ? undefined : nearest.currentData?.nearestRegion?.regionId;
  const shownRegionId = regionId ?? nearestRegionId;
  const studios = useGetFitnessLocationsQuery(
    { brand, regionId: shownRegionId, latitude, longitude },
    { skip: isSkipped || !shownRegionId },
  );

  const regionsList = (!isSkipped && regions.currentData?.regions) || [];
  const places = (!isSkipped && studios.currentData?.nearestLocations) || [];
  const queries = [regions, nearest, studios];
  return {
    regions: Object.fromEntries(regionsList.map((region) => [region.regionId, region])),
    regionsList,
    nearestRegionId,
    locations: Object.fromEntries(places.map(({ location }) => [location.zelkLocationId, location])) as Record<
      string,
      FitnessLocation | undefined
    >,
    isLoading: queries.some((query) => query.isLoading),
    isFetching: queries.some((query) => query.isFetching),
    isError: queries.some((query) => query.isError),
    isSuccess: studios.isSuccess,
    error: queries.find((query) => query.error)?.error,
    refetch() {
      for (const query of queries) if (!query.isUninitialized) void query.refetch();
    },
  };
}

type StudioClassesArgs = Omit<CatalogClassesArgs, 'merchantCatalogId'> &
  Omit<BrandPlace, 'brand'> & { zelkLocationId: string };

/** One studio's classes, each with the studio's own details. */
export function useFitnessClassesByLocation(
  { zelkLocationId, regionId, latitude, longitude, limit = CLASSES_PER_STUDIO, ...filters }: StudioClassesArgs,
  { skip = false }: Options = {},
) {
  const brand = getBrandFromZelkLocationId(zelkLocationId);
  const places = useRegionsAndLocationsByBrand({ brand, regionId, latitude, longitude }, { skip: skip || !brand });
  const location = ownValue(places.locations, zelkLocationId);
  const merchantCatalogId = location?.merchantCatalogId ?? '';
  const classes = useGetFitnessClassesByMerchantCatalogIdQuery(
    { merchantCatalogId, limit, ...filters },
    { skip: skip || !merchantCatalogId },
  );
  const isShown = Boolean(location && classes.currentData);
  return {
    classes: isShown
      ? (classes.currentData ?? []).map((item) => ({ ...item, ...toLocationFields(location as FitnessLocation) }))
      : NO_CLASSES,
    isLoading: classes.isLoading || places.isLoading,
    isFetching: classes.isFetching || places.isFetching,
    isError: classes.isError || places.isError,
    isSuccess: classes.isSuccess && places.isSuccess,
    error: classes.error ?? places.error,
    refetch() {
      if (!classes.isUninitialized) void classes.refetch();
      places.refetch();
    },
  };
}

type RegionArgs = FitnessClassFilters & { brand: string; regionId?: string };

/** The classes of a region; of the nearest one when none is given. */
export function useFitnessClassesByRegion(
  { regionId, locationsLimit = STUDIOS_PER_REGION, classesLimit = CLASSES_PER_REGION, ...filters }: RegionArgs,
  { skip = false }: Options = {},
) {
  const { brand, latitude, longitude } = filters;
  const needsRegion = !regionId && !skip;
  const nearest = useGetNearestFitnessRegionQuery({ brand, latitude, longitude }, { skip: !needsRegion || !brand });
  const effectiveRegionId = regionId ?? (needsRegion ? nearest.currentData?.nearestRegion?.regionId : undefined);
  const classes = useGetClassesByRegionQuery(
    { ...filters, regionId: effectiveRegionId ?? '', locationsLimit, classesLimit },
    { skip: skip || !effectiveRegionId || !brand },
  );
  return {
    data: classes.isError ? undefined : classes.currentData,
    /** Also after reading them again has failed. */
    knownClasses: classes.currentData,
    effectiveRegionId,
    isLoading: (needsRegion && nearest.isLoading) || classes.isLoading,
    isFetching: classes.isFetching,
    isError: classes.isError || nearest.isError,
    error: classes.error ?? nearest.error,
    refetch() {
      const query = classes.isUninitialized ? nearest : classes;
      if (!query.isUninitialized) void query.refetch();
    },
  };
}

interface ClassListArgs extends Omit<FitnessClassFilters, 'filter'> {
  showFavoritesOnly?: boolean;
}

/** The classes near a position, or only those of the member's favorite studios. */
export function useFitnessClassesV2(
  { showFavoritesOnly, velloraClasses = false, ...filters }: ClassListArgs,
  { skip = false, refetchOnMountOrArgChange }: Options & { refetchOnMountOrArgChange?: boolean | number } = {},
) {
  const { currentData, isLoading, isFetching, isError, error, refetch } = useGetFitnessClassesQuery(
    { ...filters, velloraClasses, filter: showFavoritesOnly ? 'FAVORITES' : undefined },
    { skip, refetchOnMountOrArgChange },
  );
  return {
    fitnessClasses: isError ? undefined : currentData,
    /** Also after reading them again has failed. */
    knownClasses: currentData,
    isLoadingClasses: isLoading || isFetching,
    isQueryError: isError,
    queryError: error,
    handleRetry: () => void refetch(),
  };
}

export function useNearestLocationsForBrand(args: NearestLocationsArgs, { skip = false }: Options = {}) {
  const query = useGetNearestLocationsForBrandQuery(args, { skip: skip || !args.brand });
  const latest = useLatestData(query);
  const nearestLocations = latest?.nearestLocations ?? [];
  const { data, isLoading, isFetching, isError, isSuccess, error, refetch } = query;
  return {
    nearestLocations,
    sentCount: latest?.sentCount ?? 0,
    nearestZelkLocationId: nearestLocations[0]?.location.zelkLocationId,
    /** False while the locations still answer the arguments before these. */
    isCurrent: data !== undefined,
    isLoading,
    isFetching,
    isError,
    isSuccess,
    error,
    refetch,
  };
}

type VelloraArgs = Pick<FitnessClassFilters, 'latitude' | 'longitude' | 'startDateTime' | 'endDateTime'> & {
  selectedRegionId?: string;
};

/** The member-day classes of every brand, in one of the cycling partner's regions. */
export function useVelloraFitnessClasses(
  { selectedRegionId, ...filters }: VelloraArgs,
  { skip = false }: Options = {},
) {
  const { latitude, longitude } = filters;
  const places = useRegionsAndLocationsByBrand(
    { brand: 'soulcycle', latitude, longitude, regionId: selectedRegionId },
    { skip },
  );
  // Far from every region, the member starts with the first one.
  const firstRegionId = places.isFetching || places.isError ? undefined : places.regionsList[0]?.regionId;
  const region = selectedRegionId ?? places.nearestRegionId ?? firstRegionId;
  const classes = useFitnessClassesByRegion(
    { ...filters, brand: ALL_BRANDS, regionId: region, velloraClasses: true },
    { skip: skip || !region },
  );
  const hasNoRegion = !skip && !region && !places.isFetching && !places.isError;
  return {
    fitnessClasses: hasNoRegion ? [] : classes.data,
    knownClasses: hasNoRegion ? [] : classes.knownClasses,
    isLoadingClasses: places.isLoading || classes.isLoading || classes.isFetching,
    isQueryError: classes.isError || (!region && places.isError),
    queryError: classes.error ?? places.error,
    handleRetry: region ? classes.refetch : places.refetch,
    regions: places.regions,
    regionsList: places.regionsList,
    nearestRegionId: places.nearestRegionId,
    effectiveRegionId: region,
  };
}
