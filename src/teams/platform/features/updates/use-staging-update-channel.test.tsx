import { store } from '@app/store';
import { showNotification } from '@core/features/ui/notifications';
import { copyText } from '@platform/clipboard';
import { updateService } from '@platform/updates';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useStagingUpdateChannel } from './use-staging-update-channel';

jest.mock('@platform/clipboard', () => ({ copyText: jest.fn(async () => {}) }));
jest.mock('@platform/updates', () => ({
  updateService: { check: jest.fn(async () => ({ isAvailable: false })), overrideRequestHeaders: jest.fn() },
}));
const service = jest.mocked(updateService);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

test('the staging channel is told of, and each later switch looks for an update', async () => {
  const dispatch = jest.spyOn(store, 'dispatch');
  const told = () =>
    dispatch.mock.calls.flatMap(([action]) => (showNotification.match(action) ? action.payload.title : []));
  const { rerender } = renderHook(({ isOn }) => useStagingUpdateChannel(isOn), {
    initialProps: { isOn: false },
    wrapper,
  });
  expect(service.overrideRequestHeaders).toHaveBeenLastCalledWith(undefined);
  expect(service.check).not.toHaveBeenCalled();
  rerender({ isOn: true });
  expect(service.overrideRequestHeaders).toHaveBeenLastCalledWith({ 'expo-channel-name': 'staging' });
  expect(service.check).toHaveBeenCalledTimes(1);
  expect(told()).toEqual(['Staging Channel Enabled']);

  service.overrideRequestHeaders.mockImplementation(() => {
    throw new Error('not supported');
  });
  rerender({ isOn: false });
  expect(told()).toHaveLength(1);
  rerender({ isOn: true });
  expect(told()).toEqual(['Staging Channel Enabled', 'Unable to configure update channel']);
  await waitFor(() => expect(copyText).toHaveBeenCalledWith(expect.stringContaining('not supported')));
});
