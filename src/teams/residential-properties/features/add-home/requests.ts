import { selectFeatureFlags } from '@core/features/flags/state';
import { getAddressDetails } from '@core/features/residence/place-details';
import { setPropertyInfo } from '@core/features/residence/state';
import type { BuildingInfo, BuildingUnit, PlaceDetails } from '@core/features/residence/types';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showNotification } from '@core/features/ui/notifications';
import { setLoading } from '@core/features/ui/state';
import { addressUnitsPath } from '@core/features/unit-connection/lookups';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { AddressErrors } from '@core/services/errors/zelk-error-codes';
import * as s from '@core/services/network/schema';
import { SvcTypes } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';

const buildingSchema = s.object<BuildingInfo>({
  // A house has no unit number.
  units: s.withDefault(s.list(s.object<BuildingUnit>({ uuid: s.string, unitName: s.withDefault(s.string, '') })), []),
});

async function fetchBuilding(address: PlaceDetails['result'], { fetcher }: ThunkExtra): Promise<BuildingInfo> {
  try {
    const { data } = await fetcher.get({ url: addressUnitsPath(address.place_id), auth: true });
    return { ...buildingSchema(data), address, inNetwork: true };
  } catch (error) {
    if (checkIsSameErrorCode(error, AddressErrors.NOT_IN_NETWORK)) return { address, inNetwork: false, units: [] };
    throw error;
  }
}

/** Looks up the building at a place and stores it. Never rejects: the result says whether it was found. */
export const getPropertyInfo = createAsyncThunk<
  boolean,
  { placeId: string; sessionToken?: string },
  { state: RootState; extra: ThunkExtra }
>('residence/getPropertyInfo', async ({ placeId, sessionToken }, { dispatch, getState, extra }) => {
  const flags = selectFeatureFlags(getState());
  dispatch(setLoading({ type: 'propertyInfo', value: true }));
  try {
    const useV2 = Boolean(flags.appUseV2AddressAutocomplete);
    const usePlaces = Boolean(flags.appUsePlacesAutocomplete);
    const { result } = await getAddressDetails(placeId, sessionToken, useV2, false, usePlaces);
    dispatch(setPropertyInfo({ response: await fetchBuilding(result, extra) }));
    return true;
  } catch (err) {
    extra.handleError({ err, tags: { svc: SvcTypes.RESIDENTIAL } });
    const description = getErrorMessage(err);
    dispatch(showNotification({ type: 'error', title: 'Could not get building info', description }));
    return false;
  } finally {
    dispatch(setLoading({ type: 'propertyInfo', value: false }));
  }
});
