import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import DeclineBenefits from './screens/DeclineBenefits';
import ForfeitPoints from './screens/ForfeitPoints';

test('whoever has used their benefits, as the step advises, finds none when they come back', async () => {
  let declinedBenefits = [{ id: '1', benefit: { ctaText: '$75 flight credit', title: 'Expires Mar 3' } }];
  const get = jest.fn(async () => ({ data: { statusBenefits: [], declinedBenefits } }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const open = () => renderScreen(store, { DeclineBenefits });
  const first = open();
  await screen.findByText('$75 flight credit');
  first.unmount();
  declinedBenefits = [];
  const second = open();
  await screen.findByText('No unused benefits');

  // Nobody knows whether that still holds once the list can't be read again.
  second.unmount();
  get.mockRejectedValue(new Error('Offline'));
  open();
  await screen.findByText('We couldn’t load your benefits');
  expect(screen.queryByText('No unused benefits')).toBeNull();
});

test('points that are still on their way are named among what is lost', async () => {
  const user = { availablePoints: 0, isEligibleForPendingPoints: true, pendingPoints: 250 };
  const get = async ({ url }: { url: string }) => ({ data: url === '/loyalty/user' ? user : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { ForfeitPoints });
  await screen.findByText('Plus 250 on the way');
  expect(screen.queryByText('No points to lose')).toBeNull();
});

test('nobody reads that they have no points to lose while those from their property can’t be read', async () => {
  const get = async ({ url }: { url: string }) => {
    if (url.includes('escrow')) throw new Error('Offline');
    return { data: url === '/loyalty/user' ? { availablePoints: 0 } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { ForfeitPoints });
  await screen.findByText('Plus any points from your property that you haven’t deposited');
  expect(screen.queryByText('No points to lose')).toBeNull();
});
