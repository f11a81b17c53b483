import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { Trip } from '@travel/trips/types';
import { CancelledRides } from './cancelled-rides';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
const mockNavigate = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigate }),
}));

test('a canceled ride or transfer opens, since only its own page says what came back', async () => {
  const ride = { bookingId: 'r', bookingStatus: 'canceled', pickupLocation: { airportIata: 'JFK' } };
  const transfer = { id: 't', bladeOrderId: 'order', status: 'CANCELLED', originStationName: 'Downtown' };
  const trip = { blacklaneBookings: [ride], bladeBookings: [transfer] } as unknown as Trip;
  render(
    <ThemeProvider>
      <CancelledRides trip={trip} />
    </ThemeProvider>,
  );
  // The icons load.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  fireEvent.click(screen.getByRole('button', { name: /JFK Airport/ }));
  fireEvent.click(screen.getByRole('button', { name: /Downtown/ }));
  expect(mockNavigate.mock.calls).toEqual([
    ['BlacklaneTripDetails', { bookingId: 'r' }],
    ['BladeBooking', { bladeOrderId: 'order' }],
  ]);
});
