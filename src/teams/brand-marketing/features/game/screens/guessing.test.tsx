import type { SundrelGameDetail } from '@core/features/game/types';
import { createAppStore } from '@core/features/store/create-store';
import { showErrorBanner } from '@kit/toasts/banners';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { VideoPlaybackProvider } from '../playback';
import { enterGame } from '../state';
import { ViewModeProvider } from '../view-mode';
import { QuestionScreen } from './guessing';

jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));

const question = { id: 'toast', questionText: 'Toast or ramen?', guessCount: 1 };
const answerOptions = [{ id: 'ramen', label: 'Ramen' }];
const game = {
  id: 'game',
  status: 'GUESSING_OPEN',
  rounds: [{ id: 'food', title: 'Food', poolType: 'shared', answerOptions, questions: [question] }],
  userSession: { guesses: {} },
} as unknown as SundrelGameDetail;

test.each([
  [409, 'Guessing just closed, so these guesses don’t count.'],
  [500, 'We couldn’t save your guesses. Please try again.'],
])('a member whose guesses end with status %i reads: %s', async (status, message) => {
  const put = () => Promise.reject({ status, code: 'REFUSED' });
  const store = createAppStore({ fetcher: { put, get: async () => ({ data: game }) }, handleError() {} } as never);
  store.dispatch(enterGame(1));
  render(
    <Provider store={store}>
      <ViewModeProvider>
        <VideoPlaybackProvider>
          <QuestionScreen game={game} gamePhase="GUESSING_OPEN" />
        </VideoPlaybackProvider>
      </ViewModeProvider>
    </Provider>,
  );
  fireEvent.click(screen.getByRole('radio', { name: /Ramen/ }));
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Lock in my guesses' })));
  expect(showErrorBanner).toHaveBeenLastCalledWith(message);
  screen.getByText(message);
});
