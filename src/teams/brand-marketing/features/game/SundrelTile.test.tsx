/*
 * Mounts the tile on a store with a fake fetcher. The first test moves focus away and back and
 * counts requests; the second checks how the member's guesses change the action text.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import SundrelTile from './SundrelTile';

/**
 * Jest lifts jest.mock above the other code and lets its factory use outer variables only if their
 * names start with "mock". The hook reads it at each call, so a new value counts from the next
 * render.
 */
let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => mockIsFocused,
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

test('the tile keeps its place under another screen, and is read again when the member comes back', async () => {
  const game = { id: 'may', status: 'FINALIZED', title: 'May', guessingOpensAt: '2026-05-01T12:00:00Z' };
  const get = jest.fn().mockResolvedValue({ data: game });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  // A function, so each rerender gets a new element. React may skip an element it has already
  // rendered, and the changed focus would go unread.
  const tree = () => (
    <Provider store={store}>
      <SundrelTile />
    </Provider>
  );
  const { rerender } = render(tree());
  await screen.findByText('See the results');
  // Compared with later instead of a fixed number, since the tile subscribes to the current game
  // twice.
  const before = get.mock.calls.length;

  mockIsFocused = false;
  rerender(tree());
  expect(screen.getByText('See the results')).toBeTruthy();
  mockIsFocused = true;
  rerender(tree());
  await waitFor(() => expect(get).toHaveBeenCalledTimes(before + 1));
});

// Each of the two questions takes one guess, so one answer leaves the game open to play and two
// complete it.
test.each([
  [{ first: ['a'] }, 'Play now'],
  [{ first: ['a'], second: ['b'] }, 'Take a look'],
])('with the guesses %j the tile says “%s”', async (guesses, action) => {
  const game = { id: 'may', status: 'GUESSING_OPEN', title: 'May', guessingOpensAt: '2026-05-01T12:00:00Z' };
  const questions = ['first', 'second'].map((id) => ({ id, questionText: id, guessCount: 1 }));
  const detail = { ...game, rounds: [{ id: 'round', title: 'Round', questions }], userSession: { guesses } };
  const get = jest.fn(async ({ url }: { url: string }) => ({ data: url.endsWith('/current') ? game : detail }));
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <SundrelTile />
    </Provider>,
  );
  // "Play now" also shows before the detail has arrived, so the test first waits for that request
  // and then lets its answer render. Checking earlier could pass the first case for the wrong
  // reason.
  await waitFor(() => expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: '/sundrel/games/may' })));
  await act(async () => {});
  expect(screen.getByText(action)).toBeTruthy();
});
