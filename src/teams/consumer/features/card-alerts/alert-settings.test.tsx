import { fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import NotificationSettingsScreen from './screens/NotificationSettingsScreen';

test('why an alert wasn’t saved stands at the button until the member changes it', async () => {
  const message = 'Failed to save notification settings. Please try again.';
  const channels = ['push', 'email'].map((method) => ({ method, enabled: false, mandatory: false }));
  const get = async () => ({ data: [{ notificationId: 'balance', title: 'Balance', channels }] });
  const put = () => Promise.reject({ status: 409 });
  showCardScreen(NotificationSettingsScreen, { get, put }, { notificationId: 'balance' });
  fireEvent.click(await screen.findByRole('switch', { name: /^Get this alert/ }));
  fireEvent.click(screen.getByText('Save'));
  await screen.findByText(message);
  fireEvent.click(screen.getByRole('switch', { name: /^Email/ }));
  expect(screen.queryByText(message)).toBeNull();
});
