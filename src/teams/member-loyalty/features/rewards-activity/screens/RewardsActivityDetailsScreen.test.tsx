import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { fireEvent, screen } from '@testing-library/react';
import RewardsActivityDetailsScreen from './RewardsActivityDetailsScreen';

const entry = {
  uuid: 'one',
  title: 'Osteria Lina',
  datetime: '2027-01-04T19:00:00Z',
  category: 'DINING',
  viewState: 'SETTLED',
  transactionAmount: 0,
  totalPoints: 45,
};

test.each([
  ['for points alone', {}, false],
  ['beside a charge that can be disputed', { transactionAmount: 45, cardId: 7, transactionId: 't' }, true],
])('whoever earned too few points can ask about it, %s', async (_, fields, canDispute) => {
  const get = async () => ({ data: { ...entry, ...fields } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { RewardsActivityDetailsScreen, Support: null }, { params: { transactionId: 'one' } });
  const help = await screen.findByText('Get help with this activity');
  expect(screen.queryByText('Report a problem') !== null).toBe(canDispute);
  fireEvent.click(help);
  expect(navigationRef.getCurrentRoute()?.name).toBe('Support');
});
