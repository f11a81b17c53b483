import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen } from '@testing-library/react';
import HotelScreen from './screens/HotelScreen';

test('a link to the hotel that is open shows it for the stay that the link names', async () => {
  const request = async ({ url }: { url: string }) => ({
    data: url.endsWith('/details') ? { id: 'maison', name: 'Maison Violette', rooms: [] } : {},
  });
  const fetcher = { get: request, post: request };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const march = { hotelId: 'maison', checkInDate: '2087-03-09', checkOutDate: '2087-03-12' };
  renderScreen(store, { Hotel: HotelScreen }, { params: march });
  fireEvent.click(await screen.findByRole('tab', { name: 'Rooms' }));
  const open = (params: object) => act(async () => navigationRef.navigate('Hotel', { hotelId: 'maison', ...params }));

  await open({ checkInDate: '2087-04-01', checkOutDate: '2087-04-03' });
  await screen.findByText('Apr 1 - 3');
  // One that names no stay, such as the concierge's, keeps what the member has chosen.
  await open({});
  await screen.findByText('Apr 1 - 3');
  expect(screen.getByRole('tab', { name: 'Rooms' }).getAttribute('aria-selected')).toBe('true');
});
