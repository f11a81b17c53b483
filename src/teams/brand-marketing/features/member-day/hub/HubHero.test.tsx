import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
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
