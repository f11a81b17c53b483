/*
 * Renders the card in a store whose fetcher is a stub, then waits for the texts that the stubbed
 * visits should lead to. Each case builds its visits with the two helpers, so the amounts and
 * hours in the table are the ones looked for on the screen.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import OpenCheckCard from './OpenCheckCard';

/**
 * Subtotal, total and due amount are equal and there is no tax, so 4000 can only show up as
 * $40.00.
 */
const checkOf = (id: string, cents: number) => ({
  id,
  checkState: 'open',
  checkAmounts: { subtotalAmountCents: cents, requiredTotalAmountCents: cents },
  dueAmountCents: cents,
  taxAmountCents: 0,
  items: [],
});

/**
 * The hour doubles as visit, order and check id, so visits of one case need different hours.
 */
const visitAt = (hour: string, status: string, dueCents = 0) => ({
  visit: { id: hour, merchantId: 'lina', orderId: hour, status, startsAt: `2099-01-05T${hour}:00:00-05:00` },
  checks: [checkOf(hour, dueCents)],
});

test.each([
  ['open checks', [visitAt('12', 'ONGOING', 4000), visitAt('13', 'ONGOING', 1500)], [/\$40\.00/, /\$15\.00/]],
  ['reservations', [visitAt('19', 'UPCOMING'), visitAt('12', 'UPCOMING')], [/12:00 PM/, /7:00 PM/]],
  [
    'open checks and reservations',
    [visitAt('12', 'ONGOING', 4000), visitAt('19', 'UPCOMING')],
    [/\$40\.00/, /7:00 PM/],
  ],
])('a restaurant’s page lists all of the member’s %s there', async (_, visits, expected) => {
  // Any address but that of the visits gets the restaurant's record.
  const get = async ({ url }: { url: string }) => ({ data: url === '/pos/visits' ? { visits } : { id: 'lina' } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { RestaurantDetails: <OpenCheckCard merchant={{ id: 'lina' } as never} otherwise={null} /> });
  for (const text of expected) await screen.findByText(text);
});
