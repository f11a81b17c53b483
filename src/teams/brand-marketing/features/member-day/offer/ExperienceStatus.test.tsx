/*
 * Puts two ExperienceStatus components on one store and checks that the first shows its own data
 * after the second has come and gone. Focus is a context that the mocked useIsFocused reads, so a
 * rerender can cover or uncover a mounted screen. Only comedy has an entry, so 'You’re going' on
 * the dinner screen would mean that it draws the other offer's record.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen } from '@testing-library/react';
import { createContext, use } from 'react';
import { Provider } from 'react-redux';
import { ExperienceStatus } from './ExperienceStatus';

const Focus = createContext(true);
const mockUseIsFocused = () => use(Focus);
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // The wrapper puts off reading mockUseIsFocused until a component renders. Jest hoists the mock
  // above the constants, which aren't set yet when the factory runs.
  useIsFocused: () => mockUseIsFocused(),
}));
jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

test('an offer shows its own experience again after another offer lay over it', async () => {
  const get = jest.fn(async ({ url }: { url: string }) => {
    const name = url.includes('dinner') ? 'dinner' : 'comedy';
    return { data: url.endsWith('entry') ? { name, hasEntry: name === 'comedy' } : { name, total: 12, available: 7 } };
  });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const offer = (tabGroupId: string, isFocused: boolean) => (
    <Provider store={store}>
      <Focus.Provider value={isFocused}>
        <ExperienceStatus tabGroupId={tabGroupId} />
      </Focus.Provider>
    </Provider>
  );
  const dinner = render(offer('dinner', true));
  await screen.findByText('7 spots left');

  // Dinner stays mounted and only loses focus, like a screen with another one on top. Unmounting
  // it would hide the case, as a new mount starts afresh.
  dinner.rerender(offer('dinner', false));
  const comedy = render(offer('comedy', true));
  await screen.findByText('You’re going');
  comedy.unmount();
  await act(async () => dinner.rerender(offer('dinner', true)));
  expect(await screen.findByText('7 spots left')).toBeTruthy();
  expect(screen.queryByText('You’re going')).toBeNull();
  expect(screen.getByText('Pick a date')).toBeTruthy();
});
