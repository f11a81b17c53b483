import { getStore } from '@core/features/store/current-store';
import { getCurrentUnitAndDetails } from './requests';
import { selectUnitUuid } from './selectors';

/**
 * What is wrong if the service no longer holds the home that the member sees. It may have been switched on another
 * device, and requests that name no home count for the one that it holds; the app then follows the switch. Call it
 * before such a request pays, or decides who is paid later.
 */
export async function recheckHome(unitUuid = selectUnitUuid(getStore().getState())): Promise<string | undefined> {
  const { uuid } = await getStore().dispatch(getCurrentUnitAndDetails()).unwrap();
  return uuid === unitUuid ? undefined : 'You’ve switched to another home. Go to the Rent tab to see what’s due there.';
}
