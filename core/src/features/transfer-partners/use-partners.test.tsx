import { setupListeners } from '@reduxjs/toolkit/query/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setAuthTokens } from '../auth/state';
import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { useTransferPartnerMembership } from './use-partners';

test('a link that the partner confirms later is there when the member comes back to the app', async () => {
  let isRegistered = false;
  const get = async () => ({ data: { delta: { memberId: '42', isRegistered } } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  let comeBack = () => {};
  setupListeners(store.dispatch, (dispatch, { onFocus }) => {
    comeBack = () => void dispatch(onFocus());
    return () => {};
  });
  const { result } = renderHook(() => useTransferPartnerMembership('delta'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.status).toBe('pending'));

  isRegistered = true;
  act(comeBack);
  await waitFor(() => expect(result.current.status).toBe('linked'));
});
