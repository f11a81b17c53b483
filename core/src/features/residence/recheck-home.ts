import { getStore } from '@core/features/store/current-store';
import { getCurrentUnitAndDetails } from './requests';
import { selectUnitUuid } from './selectors';

/**
 * What is wrong if the service no longer holds the home that the member reviewed. It may have been switched on another
 * device, and requests that name no home count for the one that it holds; the app then follows the switch.
 */
export async function recheckHome(unitUuid?: string): Promise<string | undefined> {
  const { uuid } = await getStore().dispatch(getCurrentUnitAndDetails()).unwrap();
  return uuid === unitUuid ? undefined : 'You’ve switched to another home. Go to the Rent tab to see what’s due there.';
}

/** For a request that names no home and decides what is paid later, or to whom. */
export async function recheckShownHome(): Promise<string | undefined> {
  const unitUuid = selectUnitUuid(getStore().getState());
  return unitUuid ? recheckHome(unitUuid) : undefined;
}
