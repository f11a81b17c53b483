import { logoutUser } from '@core/features/auth/actions';
import { selectFeatureFlags } from '@core/features/flags/state';
import type { RootState } from '@core/features/store/slices';
import { showNotification } from '@core/features/ui/notifications';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registeredRoutes } from '@core/services/navigation/registered-routes';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { Middleware, MiddlewareAPI } from '@reduxjs/toolkit';
import { getAddressObject, locationOf, parseLatitudeLongitude } from './address';
import { forgetFormerHome } from './forget-home';
import { getAddressDetails } from './place-details';
import { REMOVED, SWITCHED } from './recheck-home';
import { getResidentUnit } from './requests';
import { selectResidentUnit } from './selectors';
import { setPropertyLatLng, updateAddressComponents } from './state';
import type { ResidentUnit } from './types';

type Store = MiddlewareAPI;

let newest = 0;
let shownUuid: string | undefined;

/** What the service sent of the home itself. Nothing of a former home may stay beside a new one. */
function takeOwnAddress({ dispatch }: Store, unit: ResidentUnit) {
  const { uuid, lineOne, city = '', state = '', zip = '' } = unit;
  const coordinates = parseLatitudeLongitude(unit.propertyLatitudeLongitude ?? '');
  const isNewHome = uuid !== shownUuid;
  shownUuid = uuid;
  if (lineOne) dispatch(updateAddressComponents({ lineOne, city, state, zip }));
  else if (isNewHome) dispatch(updateAddressComponents({}));
  if (coordinates) dispatch(setPropertyLatLng(coordinates));
  else if (isNewHome) dispatch(setPropertyLatLng({}));
}

async function completeFromPlace({ dispatch, getState }: Store, unit: ResidentUnit, turn: number) {
  const { appUseV2AddressAutocomplete, appUsePlacesAutocomplete } = selectFeatureFlags(getState() as RootState);
  const details = await getAddressDetails(
    unit.googlePlaceId ?? '',
    undefined,
    Boolean(appUseV2AddressAutocomplete),
    false,
    Boolean(appUsePlacesAutocomplete),
  );
  // The member has moved on to another home meanwhile.
  if (turn !== newest) return;
  const location = locationOf(details);
  if (!unit.propertyLatitudeLongitude && location) dispatch(setPropertyLatLng(location));
  const address = getAddressObject(details.result.address_components ?? []);
  const lineOne = address.lineOne.trim();
  if (!unit.lineOne && lineOne) dispatch(updateAddressComponents({ ...address, lineOne }));
}

/** What was typed for the former home would be sent for the other one. */
function closeHomeForms({ dispatch }: Store, reason: string) {
  const isHomeForm = (name: string) => registeredRoutes.get(name)?.isHomeForm === true;
  if (!navigationRef.isReady() || !navigationRef.getRootState()?.routes.some(({ name }) => isHomeForm(name))) return;
  replaceScreens(isHomeForm);
  dispatch(showNotification({ type: 'error', title: reason }));
}

/** Follows each load of the current home with its address and coordinates, in the background. */
export const residenceMiddleware: Middleware = (store) => (next) => (action) => {
  const result = next(action);
  if (logoutUser.fulfilled.match(action)) {
    // A look-up that is still under way was for a member who has left.
    newest += 1;
    shownUuid = undefined;
  }
  if (!getResidentUnit.fulfilled.match(action)) return result;
  const unit = action.payload;
  const held = selectResidentUnit(store.getState() as RootState);
  if (!unit) {
    // The member removed their home on another device, or the response to that was lost.
    if (held) {
      newest += 1;
      shownUuid = undefined;
      closeHomeForms(store, REMOVED);
      forgetFormerHome(store);
    }
    return result;
  }
  // The member switched on another device, or the response to a switch was lost.
  if (held?.uuid && unit.uuid && held.uuid !== unit.uuid) {
    closeHomeForms(store, SWITCHED);
    forgetFormerHome(store);
  }
  newest += 1;
  takeOwnAddress(store, unit);
  if (unit.googlePlaceId && (!unit.propertyLatitudeLongitude || !unit.lineOne)) {
    completeFromPlace(store, unit, newest).catch((error: unknown) => {
      if (__DEV__) console.warn('Failed to get address details:', error);
    });
  }
  return result;
};
