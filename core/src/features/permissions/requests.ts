import type { LocationCategory } from '@core/features/location/types';
import * as location from '@platform/location';
import { createAsyncThunk } from '@reduxjs/toolkit';

/** Reads what the system allows; the member is not asked. */
export const checkLocationPermission = createAsyncThunk(
  'permissions/checkLocationPermission',
  (_: LocationCategory | undefined) => location.getLocationPermission(),
);

/** Asks the member, through the system, and resolves to the access that this gives. */
export const requestLocationPermission = createAsyncThunk(
  'permissions/requestLocationPermission',
  (_: LocationCategory | undefined) => location.requestLocationPermission(),
);
