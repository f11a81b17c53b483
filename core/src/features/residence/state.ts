import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { LatLng } from './address';
import type { AddressRecord, BuildingInfo, LandlordForm } from './types';

export interface ResidenceState {
  addressComponents: Partial<AddressRecord>;
  addressCoordinates: Partial<LatLng>;
  landlordForm: LandlordForm;
  buildingInfo?: BuildingInfo;
  isCurrentlyConnectingToNewUnit: boolean;
}

const initialState: ResidenceState = {
  addressComponents: {},
  addressCoordinates: {},
  landlordForm: {},
  isCurrentlyConnectingToNewUnit: false,
};

const residenceSlice = createSlice({
  name: 'residence',
  initialState,
  reducers: {
    setPropertyLatLng(state, { payload }: PayloadAction<Partial<LatLng>>) {
      state.addressCoordinates = payload;
    },
    updateAddressComponents(state, { payload }: PayloadAction<Partial<AddressRecord>>) {
      state.addressComponents = payload;
    },
    updateAddressForm(state, { payload }: PayloadAction<LandlordForm>) {
      Object.assign(state.landlordForm, payload);
    },
    clearLandlordForm(state) {
      state.landlordForm = {};
    },
    setPropertyInfo(state, { payload }: PayloadAction<{ response: BuildingInfo }>) {
      state.buildingInfo = payload.response;
    },
    resetAddress: (state) => ({
      ...initialState,
      isCurrentlyConnectingToNewUnit: state.isCurrentlyConnectingToNewUnit,
    }),
    setIsCurrentlyConnectingToNewUnit(state, { payload }: PayloadAction<boolean>) {
      state.isCurrentlyConnectingToNewUnit = payload;
    },
  },
});

export const {
  setPropertyLatLng,
  updateAddressComponents,
  updateAddressForm,
  clearLandlordForm,
  setPropertyInfo,
  resetAddress,
  setIsCurrentlyConnectingToNewUnit,
} = residenceSlice.actions;
export const residenceReducer = residenceSlice.reducer;
