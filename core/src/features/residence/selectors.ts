import type { RootState } from '@core/features/store/slices';
import type { PropertyParameters } from './types';

export const selectPropertyUnit = (state: RootState) => state.property;
export const selectResidentUnit = (state: RootState) => state.property.data;
export const selectUnitUuid = (state: RootState) => selectResidentUnit(state)?.uuid;
export const selectPropertyUuid = (state: RootState) => selectResidentUnit(state)?.propertyUuid;
/** Some properties identify a resident by `residentId` alone. */
export const selectResidentUuid = (state: RootState) =>
  selectResidentUnit(state)?.residentUuid ?? selectResidentUnit(state)?.residentId;
export const inNetworkSelector = (state: RootState) => selectResidentUnit(state)?.inNetwork === true;
export const selectMortgageLoanUuid = (state: RootState) => selectResidentUnit(state)?.loanUuid;
export const lineOneSelector = (state: RootState) => selectResidentUnit(state)?.lineOne;
export const unitNameSelector = (state: RootState) => selectResidentUnit(state)?.name;
export const overPaymentAllowedSelector = (state: RootState) => selectResidentUnit(state)?.overPaymentAllowed;
export const selectPropertyStatus = (state: RootState) => selectResidentUnit(state)?.propertyStatus;
export const selectIsColorado = (state: RootState) =>
  /^(co|colorado)$/i.test(selectResidentUnit(state)?.state?.trim() ?? '');

export const selectAddressComponents = (state: RootState) => state.residence.addressComponents;
export const selectAddressCoordinates = (state: RootState) => state.residence.addressCoordinates;
export const selectLandlordForm = (state: RootState) => state.residence.landlordForm;
export const selectBuildingInfo = (state: RootState) => state.residence.buildingInfo;

export const isServiceRequestPicturesAllowed = (parameters?: PropertyParameters): boolean =>
  parameters?.SERVICE_REQUEST_PICTURES_ALLOWED?.value !== false;
