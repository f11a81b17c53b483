import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import SundrelTile from './SundrelTile';

let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

test('the tile keeps its place under another screen, and is read again when the member comes back', async () => {
  const game = { id: 'may', status: 'FINALIZED', title: 'May', guessingOpensAt: '2026-05-01T12:00:00Z' };
  const get = jest.fn().mockResolvedValue({ data: game });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const tree = () => (
    <Provider store={store}>
      <SundrelTile />
    </Provider>
  );
  const { rerender } = render(tree());
  await screen.findByText('See the results');
  const before = get.mock.calls.length;

  mockIsFocused = false;
  rerender(tree());
  expect(screen.getByText('See the results')).toBeTruthy();
  mockIsFocused = true;
  rerender(tree());
  await waitFor(() => expect(get).toHaveBeenCalledTimes(before + 1));
});
