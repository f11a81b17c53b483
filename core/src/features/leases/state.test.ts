/*
 * Checks that lease choices last no longer than the member's session: it stores three of them,
 * reads them back, logs out and expects all three to be gone.
 */
import { TextDecoder } from 'node:util';
import { logoutUser } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import {
  selectLeaseRenewalSelectedBundle,
  selectLeaseRenewalSelectedLeaseId,
  selectNewLeaseSelectedBundle,
  setNewLeaseSelectedBundle,
  setRenewalSelectedBundle,
  setRenewalSelectedLeaseId,
} from './state';

// Imports run before this line, so it serves code that looks up `TextDecoder` while the test is
// running.
Object.assign(globalThis, { TextDecoder });

test('the next member gets none of the former member’s lease choices', async () => {
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra, {});
  setStore(store);
  const bundle = { id: 'points', items: [] };
  // A function, so that each call reads the state as it is then.
  const choices = () =>
    [selectLeaseRenewalSelectedBundle, selectLeaseRenewalSelectedLeaseId, selectNewLeaseSelectedBundle].map((select) =>
      select(store.getState()),
    );
  store.dispatch(setRenewalSelectedBundle(bundle));
  store.dispatch(setRenewalSelectedLeaseId('lease-1'));
  store.dispatch(setNewLeaseSelectedBundle(bundle));
  // Proves that the choices were stored; otherwise the check after the logout would also pass on a
  // store that was never filled.
  expect(choices()).toEqual([bundle, 'lease-1', bundle]);

  await store.dispatch(logoutUser());
  expect(choices()).toEqual([undefined, undefined, undefined]);
});
