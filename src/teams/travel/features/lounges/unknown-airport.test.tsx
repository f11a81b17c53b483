import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import AvailableLoungesScreen from './screens/AvailableLoungesScreen';

test.each([
  [404, 'No lounges at this airport yet'],
  [500, 'Retry'],
])('an airport’s lounges that answer %s show “%s”', async (status, text) => {
  const get = async () => Promise.reject({ isAxiosError: true, response: { status } });
  renderScreen(
    createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra),
    { AvailableLounges: AvailableLoungesScreen },
    { params: { airport: 'qqq' } },
  );
  await screen.findByText(text);
  expect(screen.getAllByText('Lounges at QQQ')).toBeTruthy();
});
