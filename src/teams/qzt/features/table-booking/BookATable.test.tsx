import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import BookATable from './BookATable';

const FAILURE = { isAxiosError: true, request: {} };

function open(loadTables: () => unknown) {
  const record = {
    id: '7',
    name: 'Sora Table',
    booking_provider: { name: 'SevenRooms', url: 'https://tables.example' },
  };
  const get = ({ url }: { url: string }) => (url.endsWith('/availability') ? loadTables() : { data: record });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  followDeviceSignals(store);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  renderScreen(store, { RestaurantDetails: <BookATable merchant={{ id: '7', entityData: {} } as never} /> });
}

test('free tables stay when a member returns to the app and they can’t be checked again', async () => {
  const slot = { platform: 'sevenrooms', time: '2099-12-17T19:30:00-05:00', bookingUrl: 'https://tables.example/1' };
  const availability = { available_slots: [slot], metadata: { platform_capabilities: { sevenrooms: true } } };
  const loadTables = jest.fn().mockResolvedValue({ data: availability });
  open(loadTables);
  await screen.findByText('7:30 pm');
  loadTables.mockRejectedValue(FAILURE);
  await leaveAndReturn();
  expect(loadTables).toHaveBeenCalledTimes(2);
  screen.getByText('7:30 pm');
});

test('a member whose search for tables failed isn’t told to change it', async () => {
  open(jest.fn().mockRejectedValue(FAILURE));
  await screen.findByText('See open tables on SevenRooms');
});
