import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { HubHero } from './HubHero';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

const Hub = () => <HubHero isVellora={false} />;

test('a reminder isn’t offered before it is known whether the member has one', async () => {
  const { promise, resolve } = Promise.withResolvers<unknown>();
  const store = createAppStore({ fetcher: { get: () => promise }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Hub });
  expect(screen.getByRole('button', { name: 'Notify me' }).getAttribute('aria-busy')).toBe('true');
  resolve({ data: { isOn: true } });
  const button = await screen.findByRole('button', { name: 'We’ll text you' });
  expect(button.getAttribute('aria-busy')).not.toBe('true');
});

test('why a reminder wasn’t saved stands at its button until the next press', async () => {
  const put = jest.fn(async () => ({ data: {} })).mockRejectedValueOnce({ status: 409, code: 'NOT_NOW' });
  const get = async () => ({ data: { isOn: put.mock.calls.length > 1 } });
  const store = createAppStore({ fetcher: { get, put }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Hub });
  const button = screen.getByRole('button', { name: 'Notify me' });
  await waitFor(() => expect(button.getAttribute('aria-busy')).not.toBe('true'));
  fireEvent.click(button);
  await screen.findByText(/^We couldn’t save your reminder/);
  fireEvent.click(button);
  await screen.findByRole('button', { name: 'We’ll text you' });
  expect(screen.queryByText(/^We couldn’t save your reminder/)).toBeNull();
});
