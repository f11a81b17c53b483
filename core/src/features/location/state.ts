import { logoutUser } from '@core/features/auth/actions';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Coordinates, LocationMode, Metro } from './types';

export interface LocationState {
  /** The device's last known position. */
  coordinates: Coordinates;
  homeCoordinates: Coordinates;
  isLoadingLocation: boolean;
  selectedMetro: Metro;
  locationMode: LocationMode;
  /** The mode is `home` only until the device's position is found again. */
  isHomeStandIn?: boolean;
  lastLocationFetchedAt?: number;
}

const initialState: LocationState = {
  coordinates: {},
  homeCoordinates: {},
  isLoadingLocation: false,
  selectedMetro: { title: 'Near You', id: -1 },
  locationMode: 'home',
};

/** The device has no position for now. */
function showHome(state: LocationState) {
  if (state.locationMode !== 'nearby') return;
  state.locationMode = 'home';
  state.isHomeStandIn = true;
}

const location = createSlice({
  name: 'location',
  initialState,
  reducers: {
    setLocationCoordinates: {
      reducer(
        state,
        { payload }: PayloadAction<{ coordinates: Coordinates; fetchedAt: number; source?: 'device' | 'ip' }>,
      ) {
        state.coordinates = payload.coordinates;
        state.lastLocationFetchedAt = payload.fetchedAt;
        // The home is a better guess than an IP address. Without a home, that mode uses the stored position anyway.
        if (payload.source === 'ip') showHome(state);
        if (!state.isHomeStandIn || payload.source !== 'device') return;
        state.locationMode = 'nearby';
        state.isHomeStandIn = false;
      },
      prepare: ({ coords }: { coords: Required<Coordinates> & { source?: 'device' | 'ip' }; timestamp?: number }) => ({
        payload: {
          coordinates: { latitude: coords.latitude, longitude: coords.longitude },
          fetchedAt: Date.now(),
          source: coords.source,
        },
      }),
    },
    setIsLoadingLocation(state, { payload }: PayloadAction<boolean>) {
      state.isLoadingLocation = payload;
    },
    setSelectedMetro(state, { payload }: PayloadAction<Metro>) {
      state.selectedMetro = payload;
    },
    setLocationMode(state, { payload }: PayloadAction<LocationMode>) {
      state.locationMode = payload;
      state.isHomeStandIn = false;
    },
    standInWithHome: showHome,
    setHomeCoordinates(state, { payload }: PayloadAction<Coordinates>) {
      state.homeCoordinates = payload;
    },
  },
  extraReducers: (builder) => {
    // The device stays where it is; the home was the member's.
    builder.addCase(logoutUser.fulfilled, (state) => {
      state.homeCoordinates = {};
    });
  },
});

export const {
  setLocationCoordinates,
  setIsLoadingLocation,
  setSelectedMetro,
  setLocationMode,
  standInWithHome,
  setHomeCoordinates,
} = location.actions;
export const locationReducer = location.reducer;

interface LocationRoot {
  location: LocationState;
}

export const locationCoordinatesSelector = (state: LocationRoot) => state.location.coordinates;
export const homeCoordinatesSelector = (state: LocationRoot) => state.location.homeCoordinates;
export const locationIsLoadingLocation = (state: LocationRoot) => state.location.isLoadingLocation;
export const selectedMetroSelector = (state: LocationRoot) => state.location.selectedMetro;
export const locationModeSelector = (state: LocationRoot) => state.location.locationMode;
export const lastLocationFetchedAtSelector = (state: LocationRoot) => state.location.lastLocationFetchedAt;

export const isUsingHomeCoordinatesSelector = createSelector(
  [locationModeSelector, homeCoordinatesSelector],
  (mode, home) => mode === 'home' && typeof home.latitude === 'number' && typeof home.longitude === 'number',
);

/** The app works from where the member is, and the device is still finding that for the first time. */
export const isDeviceAwaitedSelector = ({ location }: LocationRoot) =>
  location.locationMode === 'nearby' && location.isLoadingLocation && location.coordinates.latitude === undefined;

export const effectiveLocationCoordinatesSelector = (state: LocationRoot) =>
  isUsingHomeCoordinatesSelector(state) ? homeCoordinatesSelector(state) : locationCoordinatesSelector(state);
