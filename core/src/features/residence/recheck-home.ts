import { getStore } from '@core/features/store/current-store';
import { getCurrentUnitAndDetails, NO_HOME } from './requests';
import { selectUnitUuid } from './selectors';

/**
 * What is wrong if the service no longer holds the home that the member reviewed. It may have been switched or removed on
 * another device, and requests that name no home count for the one that it holds; the app then follows the change.
 */
export async function recheckHome(unitUuid?: string): Promise<string | undefined> {
  const loaded = await getStore().dispatch(getCurrentUnitAndDetails());
  if (getCurrentUnitAndDetails.rejected.match(loaded) && loaded.payload?.code === NO_HOME) {
    return 'This home is no longer on your account. Go to the Rent tab to choose or add a home.';
  }
  if (getCurrentUnitAndDetails.rejected.match(loaded)) throw loaded.payload ?? loaded.error;
  return loaded.payload.uuid === unitUuid
    ? undefined
    : 'You’ve switched to another home. Go to the Rent tab to see what’s due there.';
}

/** For a request that names no home and decides what is paid later, or to whom. */
export async function recheckShownHome(): Promise<string | undefined> {
  const unitUuid = selectUnitUuid(getStore().getState());
  return unitUuid ? recheckHome(unitUuid) : undefined;
}
