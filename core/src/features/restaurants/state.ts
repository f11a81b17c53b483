import { findClosestLocation, type Point } from '@core/features/location/distance';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { getSearchParamDate } from '@core/services/time/dates';
import { MINUTE_MS } from '@core/services/time/durations';
import { createAction, createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { ENROLLMENT_PATH, fetchEligibility } from './rewards-enrollment';
import {
  fetchBestOfRestaurants,
  fetchDiningCities,
  fetchNearbyRestaurants,
  fetchRestaurants,
  type RestaurantPage,
  type RestaurantQuery,
} from './search-requests';
import {
  type DiningCity,
  type DiningCityRecord,
  type LoyaltyReward,
  type Restaurant,
  type RestaurantSearchFilters,
  RewardsEligibilityEnum,
  SORT_BY_RATING,
} from './types';

export interface FoundRestaurants {
  /** Undefined until a first answer. They stay while newer ones load. */
  restaurants?: Restaurant[];
  /** The search that found them. */
  query?: RestaurantSearchFilters;
  sentCount?: number;
  isLoading: boolean;
  hasFailed: boolean;
  error?: ZelkErrorDetails;
  /** Of the newest request: answers to older ones are dropped. */
  requestId?: string;
}

export type RestaurantList = 'search' | 'nearby' | 'bestOf';

interface DiningState {
  searchFilters: RestaurantSearchFilters;
  cities?: DiningCityRecord[];
  closestCity?: DiningCity;
  currentCity?: DiningCity;
  rewardsEligibility?: RewardsEligibilityEnum;
  appliedPxRewards: Record<string, LoyaltyReward[]>;
  found: Record<RestaurantList, FoundRestaurants>;
  lastNearbyRestaurantsFetchParamsString: string;
  lastBestOfRestaurantsFetchParamsString: string;
}

interface ActionConfig {
  state: RootState;
  extra: ThunkExtra;
  rejectValue: ZelkErrorDetails;
}

type Fetch = (args: RestaurantQuery) => Promise<{ data: RestaurantPage }>;

/** Where a list keeps the parameters that it was last loaded with, so that it isn't loaded with them again. */
interface LastParams {
  select: (state: RootState) => string;
  set: (params: string) => { type: string; payload: string };
}

function createSearch(name: string, fetch: Fetch, last?: LastParams) {
  return createAsyncThunk<RestaurantPage, RestaurantQuery, ActionConfig>(
    `dining/${name}`,
    async (args, { dispatch, extra, rejectWithValue }) => {
      if (last) dispatch(last.set(JSON.stringify(args)));
      try {
        return (await fetch(args)).data;
      } catch (err) {
        if (last) dispatch(last.set(''));
        extra.handleError({ err, tags: { operationId: name, path: '/public/merchants' } });
        return rejectWithValue(format(err));
      }
    },
    { condition: (args, { getState }) => last?.select(getState()) !== JSON.stringify(args) },
  );
}

export const setLastNearbyRestaurantsFetchParamsString = createAction<string>(
  'dining/setLastNearbyRestaurantsFetchParamsString',
);
export const setLastBestOfRestaurantsFetchParamsString = createAction<string>(
  'dining/setLastBestOfRestaurantsFetchParamsString',
);

export const getDiningRestaurants = createSearch('getDiningRestaurants', fetchRestaurants);
export const getNearbyRestaurants = createSearch('getNearbyRestaurants', fetchNearbyRestaurants, {
  select: (state) => selectDining(state).lastNearbyRestaurantsFetchParamsString,
  set: setLastNearbyRestaurantsFetchParamsString,
});
export const getBestOfRestaurants = createSearch('getBestOfRestaurants', fetchBestOfRestaurants, {
  select: (state) => selectDining(state).lastBestOfRestaurantsFetchParamsString,
  set: setLastBestOfRestaurantsFetchParamsString,
});

const SEARCHES = { search: getDiningRestaurants, nearby: getNearbyRestaurants, bestOf: getBestOfRestaurants };

export const getDiningCities = createAsyncThunk<DiningCityRecord[], { around?: Point | null }, ActionConfig>(
  'dining/getDiningCities',
  async (_, { extra, rejectWithValue }) => {
    try {
      return (await fetchDiningCities()).data.cities;
    } catch (err) {
      extra.handleError({ err, tags: { operationId: 'getDiningCities', path: '/public/dining/cities' } });
      return rejectWithValue(format(err));
    }
  },
);

/** Whether the member's cards earn dining rewards. */
export const getRNEligibility = createAsyncThunk<RewardsEligibilityEnum, void, ActionConfig>(
  'dining/getRNEligibility',
  async (_, { extra, rejectWithValue }) => {
    try {
      return (await fetchEligibility()).data.status;
    } catch (err) {
      extra.handleError({ err, tags: { operationId: 'getRNEligibility', path: ENROLLMENT_PATH } });
      return rejectWithValue(format(err));
    }
  },
);

export const toDiningCity = ({ id, name, latitude, longitude }: DiningCityRecord): DiningCity => ({
  id: id || -1,
  title: name,
  latitude,
  longitude,
});

/** A search for this very minute is not over yet. */
export const isSearchOver = ({ datetime = '' }: RestaurantSearchFilters) =>
  !(Date.parse(datetime) + MINUTE_MS > Date.now());

const nothingFound = (): FoundRestaurants => ({ isLoading: false, hasFailed: false });

const dining = createSlice({
  name: 'dining',
  initialState: (): DiningState => ({
    searchFilters: {
      query: '',
      sort_by: SORT_BY_RATING,
      cuisine: [],
      partySize: 2,
      datetime: getSearchParamDate(),
    },
    appliedPxRewards: {},
    found: { search: nothingFound(), nearby: nothingFound(), bestOf: nothingFound() },
    lastNearbyRestaurantsFetchParamsString: '',
    lastBestOfRestaurantsFetchParamsString: '',
  }),
  reducers: {
    /** Takes the whole record: spread the old one to change a field. */
    updateCurrentRestaurantSearchFilters: (state, { payload }: PayloadAction<RestaurantSearchFilters>) => {
      state.searchFilters = payload;
    },
    /** The search can stay open past its time. */
    renewSearchTime: ({ searchFilters }) => {
      if (isSearchOver(searchFilters)) searchFilters.datetime = getSearchParamDate();
    },
    /** Without a city, the search goes around the member. */
    setCurrentDiningCity: (state, { payload }: PayloadAction<DiningCity | undefined>) => {
      state.currentCity = payload;
    },
    setAppliedPxRewards: (state, { payload }: PayloadAction<{ checkId: string; rewards: LoyaltyReward[] }>) => {
      state.appliedPxRewards[payload.checkId] = payload.rewards;
    },
    /** The eligibility is read again as well, but that may fail. */
    diningRewardsTurnedOn: (state) => {
      state.rewardsEligibility = RewardsEligibilityEnum.ELIGIBLE;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(setLastNearbyRestaurantsFetchParamsString, (state, { payload }) => {
        state.lastNearbyRestaurantsFetchParamsString = payload;
      })
      .addCase(setLastBestOfRestaurantsFetchParamsString, (state, { payload }) => {
        state.lastBestOfRestaurantsFetchParamsString = payload;
      })
      .addCase(getRNEligibility.fulfilled, (state, { payload }) => {
        state.rewardsEligibility = payload;
      })
      .addCase(getDiningCities.fulfilled, (state, { payload, meta }) => {
        state.cities = payload;
        const closest = meta.arg.around && findClosestLocation(meta.arg.around, payload);
        state.closestCity = closest ? toDiningCity(closest) : undefined;
      });
    for (const list of ['search', 'nearby', 'bestOf'] as const) {
      const search = SEARCHES[list];
      builder
        .addCase(search.pending, ({ found }, { meta }) => {
          found[list] = { ...found[list], isLoading: true, hasFailed: false, requestId: meta.requestId };
        })
        .addCase(search.fulfilled, ({ found }, { payload, meta }) => {
          if (found[list].requestId !== meta.requestId) return;
          found[list] = { ...nothingFound(), ...payload, query: meta.arg.query };
        })
        .addCase(search.rejected, ({ found }, { payload, meta }) => {
          const last = found[list];
          if (last.requestId !== meta.requestId) return;
          // A longer list that fails leaves the one that is there.
          const isSameSearch = JSON.stringify(last.query) === JSON.stringify(meta.arg.query);
          found[list] = { ...(isSameSearch && last), isLoading: false, hasFailed: true, error: payload };
        });
    }
  },
});

export const {
  updateCurrentRestaurantSearchFilters,
  renewSearchTime,
  setCurrentDiningCity,
  setAppliedPxRewards,
  diningRewardsTurnedOn,
} = dining.actions;

const selectDining = registerSlice(dining, 'member');

export const restaurantSearchFiltersSelector = (state: RootState) => selectDining(state).searchFilters;
export const diningCitiesSelector = (state: RootState) => selectDining(state).cities;
export const diningClosestCitySelector = (state: RootState) => selectDining(state).closestCity;
export const diningCurrentCitySelector = (state: RootState) => selectDining(state).currentCity;
/** The day of the visit that restaurants are searched for, which decides the points they give. */
export const diningDateSelector = (state: RootState) => selectDining(state).searchFilters.datetime;
export const appliedPxRewardsSelector = (state: RootState) => selectDining(state).appliedPxRewards;
export const foundRestaurantsSelector = (state: RootState) => selectDining(state).found;
export const rewardsEligibilitySelector = (state: RootState) => selectDining(state).rewardsEligibility;
export const eligibleForRewardsSelector = (state: RootState) =>
  rewardsEligibilitySelector(state) === RewardsEligibilityEnum.ELIGIBLE;
