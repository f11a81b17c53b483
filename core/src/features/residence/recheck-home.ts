import { getStore } from '@core/features/store/current-store';
import type { FetcherOperation, ThunkExtra } from '@core/features/store/thunk-extra';
import { showNotification } from '@core/features/ui/notifications';
import { isAbortError } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { FetcherRequest } from '@core/services/network/types';
import { getCurrentUnitAndDetails, NO_HOME, readCurrentUnit } from './requests';
import { selectUnitUuid } from './selectors';

export const REMOVED = 'This home is no longer on your account. Go to the Rent tab to choose or add a home.';
export const SWITCHED = 'You’ve switched to another home. Go to the Rent tab to see what’s due there.';

/**
 * What is wrong if the service no longer holds the home that the member reviewed. It may have been switched or removed on
 * another device, and requests that name no home count for the one that it holds; the app then follows the change.
 */
export async function recheckHome(unitUuid?: string): Promise<string | undefined> {
  const loaded = await getStore().dispatch(getCurrentUnitAndDetails());
  if (getCurrentUnitAndDetails.rejected.match(loaded) && loaded.payload?.code === NO_HOME) return REMOVED;
  if (getCurrentUnitAndDetails.rejected.match(loaded)) throw loaded.payload ?? loaded.error;
  return loaded.payload.uuid === unitUuid ? undefined : SWITCHED;
}

/** The `recheck` of a submission that names no home. Any other request is marked `forHomeOnScreen`. */
export async function recheckShownHome(): Promise<string | undefined> {
  const unitUuid = selectUnitUuid(getStore().getState());
  return unitUuid ? recheckHome(unitUuid) : undefined;
}

/** The code of a request that wasn't sent, because the service holds another home than the one on screen. */
export const OTHER_HOME = 'OTHER_HOME';

const UNCONFIRMED: ZelkErrorDetails = {
  code: 'HOME_UNCONFIRMED',
  status: 424,
  message: 'We couldn’t confirm your home. Please try again.',
};

/**
 * Throws the error record of a refusal unless the service holds the home on screen, and tells the member. The app then
 * follows the change, and the forms of the former home close.
 */
export const requireHomeOnScreen = () =>
  getStore().dispatch(async (dispatch, getState, extra: ThunkExtra): Promise<void> => {
    if (!selectUnitUuid(getState())) return;
    const held = await readCurrentUnit(extra).catch((failure: unknown) => {
      throw isAbortError(failure) ? failure : UNCONFIRMED;
    });
    if (held && held.uuid === selectUnitUuid(getState())) return;
    const message = held ? SWITCHED : REMOVED;
    dispatch(showNotification({ type: 'error', title: message }));
    // Once the refusal has arrived: a change of the home gives up the mutations that are still on their way.
    setTimeout(() => void dispatch(getCurrentUnitAndDetails()));
    throw { code: OTHER_HOME, status: 422, message, humanReadableMessage: true } satisfies ZelkErrorDetails;
  });

/** The fetcher of all actions and queries: it first asks about the home where a request is marked `forHomeOnScreen`. */
export function withHomeCheck(extra: Pick<ThunkExtra, 'fetcher'>): ThunkExtra['fetcher'] {
  const operation =
    (method: keyof ThunkExtra['fetcher']): FetcherOperation =>
    <T>(request: FetcherRequest) => {
      const send = () => extra.fetcher[method]<T>(request);
      return request.forHomeOnScreen ? requireHomeOnScreen().then(send) : send();
    };
  return {
    get: operation('get'),
    post: operation('post'),
    put: operation('put'),
    patch: operation('patch'),
    delete: operation('delete'),
  };
}
