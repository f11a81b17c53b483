import { PERMISSION_ACCESS, type PermissionAccess } from '@platform/location/types';
import { createSlice, isAnyOf, type PayloadAction } from '@reduxjs/toolkit';
import { checkLocationPermission, requestLocationPermission } from './requests';

export interface PermissionEntry {
  /** Absent until the system has been asked. */
  access?: PermissionAccess;
  loading: boolean;
}

export interface PermissionsState {
  location: PermissionEntry;
  pushNotifications: PermissionEntry;
}

const initialState: PermissionsState = { location: { loading: false }, pushNotifications: { loading: false } };

const permissions = createSlice({
  name: 'permissions',
  initialState,
  reducers: {
    setPushNotificationPermission(state, { payload }: PayloadAction<PermissionAccess>) {
      state.pushNotifications = { access: payload, loading: false };
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(requestLocationPermission.pending, (state) => {
        state.location.loading = true;
      })
      // Looked up again at every return to the app, and screens have the last answer until then.
      .addCase(checkLocationPermission.pending, (state) => {
        state.location.loading ||= state.location.access === undefined;
      })
      .addMatcher(
        isAnyOf(checkLocationPermission.fulfilled, requestLocationPermission.fulfilled),
        (state, { payload }) => {
          state.location = { access: payload, loading: false };
        },
      )
      .addMatcher(isAnyOf(checkLocationPermission.rejected, requestLocationPermission.rejected), (state) => {
        state.location = { access: state.location.access ?? PERMISSION_ACCESS.UNAVAILABLE, loading: false };
      });
  },
});

export const { setPushNotificationPermission } = permissions.actions;
export const permissionsReducer = permissions.reducer;

interface PermissionsRoot {
  permissions: PermissionsState;
}

export const locationPermissionSelector = (state: PermissionsRoot) => state.permissions.location;
export const pushNotificationPermissionSelector = (state: PermissionsRoot) => state.permissions.pushNotifications;
