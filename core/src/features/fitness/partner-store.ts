import { effectiveLocationCoordinatesSelector } from '@core/features/location/state';
import type { AppDispatch } from '@core/features/store/create-store';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { toInstant } from '@core/services/time/date-time';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { ownValue } from '@core/services/utilities/own-value';
import { createAsyncThunk, createSelector, createSlice } from '@reduxjs/toolkit';
import { formatData, getRegionFromZelkLocationId } from './class-records';
import { fitnessApi } from './requests';
import type { FitnessBooking, FitnessBrandGroup, FitnessClassRecord, FitnessLocation, FitnessRegion } from './types';

export interface NearbyStudio {
  location: FitnessLocation;
  distanceInKm?: number;
  classes: FitnessBooking[];
}

interface FitnessState {
  /** By brand. */
  nearby: Record<string, NearbyStudio[]>;
  isLoadingNearby: boolean;
  hasNearbyError: boolean;
  /** By location id. */
  classes: Record<string, FitnessBooking[]>;
  /** `classes` holds only those with free member-day seats. */
  areVelloraClasses: boolean;
  isLoadingClasses: boolean;
  classesError?: unknown;
  /** Of the latest search. An earlier one that answers late must not replace its classes. */
  classesRequestId?: string;
  /** The search that `classes` last got an answer to. */
  answeredSearch?: StudioClassesArgs;
  /** By brand. */
  regions: Record<string, FitnessRegion[]>;
  /** By what they were searched for, nearest first. */
  studios: Record<string, Omit<NearbyStudio, 'classes'>[]>;
  nearestRegionId?: string;
  hasRegionError: boolean;
  hasLocationsError: boolean;
}

const initialState: FitnessState = {
  nearby: {},
  isLoadingNearby: false,
  hasNearbyError: false,
  classes: {},
  areVelloraClasses: false,
  isLoadingClasses: false,
  regions: {},
  studios: {},
  hasRegionError: false,
  hasLocationsError: false,
};

interface StudioClassesArgs {
  startDateTime: string;
  endDateTime: string;
  locationId: string;
  limit: number;
  velloraClasses?: boolean;
}

const { endpoints } = fitnessApi;
/** The slice keeps the answer, so the query service needn't. */
const once = { subscribe: false, forceRefetch: true } as const;
const createFitnessAction = createAsyncThunk.withTypes<{ state: RootState; dispatch: AppDispatch }>();

const studiosKeyOf = (brand: string, regionId?: string) => (regionId ? `${brand}|${regionId}` : brand);

const toStudios = ({ locations }: FitnessBrandGroup): NearbyStudio[] =>
  locations.map(({ classes = [], ...studio }) => ({
    ...studio,
    classes: classes.map((item) => formatData({ ...item, id: item.zelkClassId })),
  }));

const toClass = (record: FitnessClassRecord, location: FitnessLocation) =>
  formatData({ ...record, id: record.zelkClassId, summaryDetails: record, location });

/** The studios near the member, with their next classes. */
export const getBrandsAndLocations = createFitnessAction(
  'fitness/getBrandsAndLocations',
  async (window: { startDateTime: string; endDateTime: string }, { dispatch, getState }) => {
    const position = effectiveLocationCoordinatesSelector(getState());
    const args = { brand: 'all', ...window, ...position };
    const { locationsByBrand } = await dispatch(endpoints.getNearbyFitnessClasses.initiate(args, once)).unwrap();
    return Object.fromEntries(locationsByBrand.map((group) => [group.brand, toStudios(group)]));
  },
);

export const getClassesByLocation = createFitnessAction(
  'fitness/getClassesByLocation',
  async ({ locationId, ...filters }: StudioClassesArgs, { dispatch, getState }) => {
    const findStudio = endpoints.getFitnessLocation.initiate({ zelkLocationId: locationId }, { subscribe: false });
    const location = await dispatch(findStudio).unwrap();
    // The brand's list of studios has it too.
    const listed = Object.values(selectFitness(getState()).studios).flat();
    const merchantCatalogId =
      location.merchantCatalogId ??
      listed.find((studio) => studio.location.zelkLocationId === locationId)?.location.merchantCatalogId;
    if (!merchantCatalogId) throw new Error(`The studio ${locationId} came without its catalog id`);
    const args = { ...filters, merchantCatalogId };
    const classes = await dispatch(endpoints.getFitnessClassesByMerchantCatalogId.initiate(args, once)).unwrap();
    return classes.map((record) => toClass(record, location));
  },
);

interface RegionsArgs {
  brand: string;
  velloraClasses?: boolean;
  /** Whose studios are wanted. Without one, those near the member. */
  regionId?: string;
}

/** A brand's regions and studios. One that fails doesn't cost the other. */
export const getFitnessRegions = createFitnessAction(
  'fitness/getFitnessRegions',
  async ({ brand, velloraClasses, regionId }: RegionsArgs, { dispatch, getState }) => {
    const place = { brand, ...effectiveLocationCoordinatesSelector(getState()) };
    const [regions, nearest, studios] = await Promise.allSettled([
      dispatch(endpoints.getFitnessRegions.initiate({ brand, velloraClasses }, once)).unwrap(),
      dispatch(endpoints.getNearestFitnessRegion.initiate(place, once)).unwrap(),
      dispatch(endpoints.getFitnessLocations.initiate({ ...place, regionId }, once)).unwrap(),
    ]);
    // The position changes by some meters every few minutes. What was read before outlives a failure then.
    const known = selectFitness(getState());
    const knownRegions = ownValue(known.regions, brand) ?? [];
    const knownStudios = ownValue(known.studios, studiosKeyOf(brand, regionId)) ?? [];
    const isNearestKnown = knownRegions.some((region) => region.regionId === known.nearestRegionId);
    return {
      regions: regions.status === 'fulfilled' ? regions.value.regions : knownRegions,
      nearestRegionId: nearest.status === 'fulfilled' ? nearest.value.nearestRegion?.regionId : known.nearestRegionId,
      studios: studios.status === 'fulfilled' ? studios.value.nearestLocations : knownStudios,
      hasRegionError: !isNearestKnown && (regions.status === 'rejected' || nearest.status === 'rejected'),
      hasLocationsError: knownStudios.length === 0 && studios.status === 'rejected',
    };
  },
);

const BOOKINGS = { includeSoulcycle: true } as const;

/** `resetDataOnRequest` empties the list until the answer arrives. */
export const getFitnessClassBookings = createFitnessAction(
  'fitness/getFitnessClassBookings',
  async ({ resetDataOnRequest }: { resetDataOnRequest: boolean }, { dispatch }) => {
    if (resetDataOnRequest) {
      dispatch(fitnessApi.util.updateQueryData('getFitnessClassBookingsV2', BOOKINGS, () => []));
    }
    await dispatch(endpoints.getFitnessClassBookingsV2.initiate(BOOKINGS, { forceRefetch: true })).unwrap();
  },
);

const fitness = createSlice({
  name: 'fitness',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(getBrandsAndLocations.pending, (state) => {
        state.isLoadingNearby = true;
        state.hasNearbyError = false;
      })
      .addCase(getBrandsAndLocations.fulfilled, (state, { payload }) => {
        state.isLoadingNearby = false;
        state.nearby = payload;
      })
      .addCase(getBrandsAndLocations.rejected, (state) => {
        state.isLoadingNearby = false;
        state.hasNearbyError = true;
      })
      .addCase(getClassesByLocation.pending, (state, { meta }) => {
        state.isLoadingClasses = true;
        state.classesError = undefined;
        state.classesRequestId = meta.requestId;
        const isForVellora = Boolean(meta.arg.velloraClasses);
        if (isForVellora === state.areVelloraClasses) return;
        // Paid classes in a list of free ones would be taken for free.
        Object.assign(state, { areVelloraClasses: isForVellora, classes: {}, answeredSearch: undefined });
      })
      .addCase(getClassesByLocation.fulfilled, (state, { payload, meta }) => {
        if (meta.requestId !== state.classesRequestId) return;
        state.isLoadingClasses = false;
        state.classes[meta.arg.locationId] = payload;
        state.answeredSearch = meta.arg;
      })
      .addCase(getClassesByLocation.rejected, (state, { payload, error, meta }) => {
        if (meta.requestId !== state.classesRequestId) return;
        state.isLoadingClasses = false;
        state.classesError = payload ?? error;
      })
      .addCase(getFitnessRegions.fulfilled, (state, { payload, meta }) => {
        const { regions, studios, ...nearest } = payload;
        Object.assign(state, nearest);
        state.regions[meta.arg.brand] = regions;
        state.studios[studiosKeyOf(meta.arg.brand, meta.arg.regionId)] = studios;
      }),
});

const selectFitness = registerSlice(fitness, 'member');

export const selectBrandsAndAllLocationsFormatted = (state: RootState) => selectFitness(state).nearby;
export const selectIsLoadingBrandsAndLocations = (state: RootState) => selectFitness(state).isLoadingNearby;
export const selectHasBrandsAndLocationsError = (state: RootState) => selectFitness(state).hasNearbyError;
export const selectIsLoadingFitnessClassesByLocation = (state: RootState) => selectFitness(state).isLoadingClasses;
export const selectFitnessClassesError = (state: RootState) => selectFitness(state).classesError;
export const selectHasNearestFitnessRegionError = (state: RootState) => selectFitness(state).hasRegionError;
export const selectHasNearestFitnessLocationsError = (state: RootState) => selectFitness(state).hasLocationsError;

/** On the device's clock, as days are chosen. */
export const selectClassesForSearch = (state: RootState, locationId: string | undefined, day: string) =>
  ((locationId && ownValue(selectFitness(state).classes, locationId)) || []).filter(
    ({ when }) => toCalendarDate(new Date(toInstant(when))) === day,
  );

/** Whether that location's classes of that day are known, even if there are none. */
export function selectHasSearchedClasses(state: RootState, locationId: string | undefined, day: string) {
  const { answeredSearch } = selectFitness(state);
  if (!answeredSearch || answeredSearch.locationId !== locationId) return false;
  return toCalendarDate(new Date(answeredSearch.startDateTime)) === day;
}

export const selectHasLoadedStudios = (state: RootState, brand: string, regionId?: string) =>
  ownValue(selectFitness(state).studios, studiosKeyOf(brand, regionId)) !== undefined;

export const selectNearestFitnessRegion = (state: RootState): FitnessRegion | undefined => {
  const { regions, nearestRegionId } = selectFitness(state);
  return Object.values(regions)
    .flat()
    .find(({ regionId }) => regionId === nearestRegionId);
};

export const selectAllRegions = createSelector(
  (state: RootState) => selectFitness(state).regions,
  (regions) =>
    Object.fromEntries(
      Object.entries(regions).map(([brand, list]) => [
        brand,
        list.map(({ regionId, name }) => ({ id: regionId, name })),
      ]),
    ),
);

export const selectRegionsByBrand = createSelector(
  (state: RootState) => selectFitness(state).regions,
  (regions) =>
    Object.fromEntries(
      Object.entries(regions).map(([brand, list]) => [
        brand,
        list.map(({ regionId, name }) => ({ value: regionId, name })),
      ]),
    ),
);

/** The two texts with a bullet between them, or the one that isn't empty. */
export const bulletPointSepatated = (...texts: (string | undefined)[]) => texts.filter(Boolean).join(' • ');

const getRegionId = ({ region, zelkLocationId }: FitnessLocation) =>
  region ?? getRegionFromZelkLocationId(zelkLocationId);

/** The choices of a studio picker, nearest first. Arguments: the state, brand, region, and whether to name distances. */
export const selectLocationsForBrandInRegion = createSelector(
  [
    // Those near the member may be of several regions.
    (state: RootState, brand: string, regionId: string | undefined) =>
      ownValue(selectFitness(state).studios, studiosKeyOf(brand, regionId)) ??
      ownValue(selectFitness(state).studios, brand),
    (_state, _brand, regionId: string | undefined) => regionId,
    (_state, _brand, _regionId, withDistance: boolean) => withDistance,
  ],
  (studios = [], regionId, withDistance) =>
    studios
      .filter(({ location }) => !regionId || getRegionId(location) === regionId)
      .map(({ location, distanceInKm }) => {
        const labelName = location.name || location.address || 'Studio';
        const distance = withDistance && distanceInKm ? formatKMsToMiles(distanceInKm) : '';
        return { id: location.zelkLocationId, name: bulletPointSepatated(labelName, distance), labelName };
      }),
);

const selectBookings = endpoints.getFitnessClassBookingsV2.select(BOOKINGS);

/** As every other screen has them: a cancellation takes its class off that list at once. */
export const selectFitnessBookedClassesFormatted = createSelector(
  (state: RootState) => selectBookings(state).data,
  (bookings = []) => bookings.map(formatData),
);
