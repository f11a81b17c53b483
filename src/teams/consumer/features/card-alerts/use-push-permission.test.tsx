import { permissionsReducer } from '@core/features/permissions/state';
import { onAppStateChange } from '@platform/app-state';
import { pushService } from '@platform/push';
import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { usePushPermission } from './use-push-permission';

jest.mock('@platform/app-state', () => ({ getAppState: () => 'active', onAppStateChange: jest.fn(() => () => {}) }));
jest.mock('@platform/push', () => ({ pushService: { getPermission: jest.fn() } }));

test('follows a member who allows notifications in the phone’s settings and comes back', async () => {
  const store = configureStore({ reducer: { permissions: permissionsReducer } });
  jest.mocked(pushService.getPermission).mockResolvedValueOnce('blocked').mockResolvedValueOnce('granted');
  const { result } = renderHook(usePushPermission, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isBlocked).toBe(true));

  const report = jest.mocked(onAppStateChange).mock.lastCall?.[0];
  act(() => report?.('background'));
  act(() => report?.('active'));
  await waitFor(() => expect(result.current.isBlocked).toBe(false));
});
