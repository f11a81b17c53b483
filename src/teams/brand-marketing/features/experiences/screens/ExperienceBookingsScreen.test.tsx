/*
 * Renders the bookings screen over a store whose fetcher answers each request with the same two
 * bookings, then checks the note line of their rows in the past part of the list.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import ExperienceBookingsScreen from './ExperienceBookingsScreen';

test('an experience that is over still says when it was, with the year, and what was paid for it', async () => {
  // Midnight UTC on March 2 is 7 pm on March 1 in New York, so "Mar 1" appears only if the date is
  // formatted in the booking's own zone.
  const dinner = {
    id: 'dinner',
    experienceId: 'larkin',
    title: 'Dinner at The Larkin',
    startsAt: '2026-03-02T00:00:00Z',
    timeZone: 'America/New_York',
    points: 1500,
    zelkCashCents: 1500,
    cardCents: 2000,
  };
  const get = async () => ({ data: [dinner, { ...dinner, id: 'tour', title: 'A tour', status: 'CANCELLED' }] });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { ExperienceBookings: ExperienceBookingsScreen });
  await screen.findByText('Mar 1, 2026 · 1,500 points + $15.00 Zelk Cash + $20.00');
  screen.getByText('Mar 1, 2026 · Canceled');
});
