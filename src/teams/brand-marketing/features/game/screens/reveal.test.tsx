import type { SundrelGameDetail } from '@core/features/game/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { VideoPlaybackProvider } from '../playback';
import { sundrelApi } from '../requests';
import { advancePhase, enterGame, selectScreenPhase } from '../state';
import { ViewModeProvider } from '../view-mode';
import { RevealRoundScreen, SundrelRevealScoreScreen } from './reveal';

jest.mock('@kit/motion/reduced-motion', () => ({ useReducedMotion: () => false }));

const question = { id: 'snack', questionText: 'A late snack?', userGuesses: [] };
const correctAnswers = [{ answerOptionId: 'toast', position: 1, label: 'Toast', revealAtSecs: 2 }];
const game = {
  id: 'game',
  rounds: [{ id: 'food', title: 'Food', questions: [] }],
  media: [],
  results: [{ id: 'food', playerRoundScore: 0, questions: [{ ...question, correctAnswers }] }],
} as unknown as SundrelGameDetail;

function renderScreen(phase: 'REVEAL_ROUND' | 'REVEAL_SCORE', shown: SundrelGameDetail) {
  const store = createAppStore({} as ThunkExtra);
  store.dispatch(enterGame(1));
  store.dispatch(advancePhase(phase));
  const Screen = phase === 'REVEAL_ROUND' ? RevealRoundScreen : SundrelRevealScoreScreen;
  render(
    <Provider store={store}>
      <ViewModeProvider>
        <VideoPlaybackProvider>
          <Screen game={shown} gamePhase="REVEAL_OPEN" />
        </VideoPlaybackProvider>
      </ViewModeProvider>
    </Provider>,
  );
  return () => selectScreenPhase(store.getState());
}

test('a round without a clip shows its answers and a way on', () => {
  const getPhase = renderScreen('REVEAL_ROUND', game);
  screen.getByText('Toast');
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  expect(getPhase()).toBe('REVEAL_SCORE');
});

test('answers wait for their time in the clip, and one without a time is there at once', () => {
  const media = [{ type: 'ROUND_REVEAL', stage: 'REVEAL', roundId: 'food', videoUrl: '/food.mp4' }];
  const untimed = { answerOptionId: 'ramen', position: 2, label: 'Ramen' };
  const questions = [{ ...question, correctAnswers: [untimed, ...correctAnswers] }];
  const results = [{ id: 'food', playerRoundScore: 0, questions }];
  renderScreen('REVEAL_ROUND', { ...game, media, results } as unknown as SundrelGameDetail);
  expect(screen.getByText(question.questionText).parentElement?.textContent).toMatch(/1• • •2Ramen$/);
});

test('a round without a result still leads on', () => {
  const getPhase = renderScreen('REVEAL_SCORE', { ...game, results: [] });
  fireEvent.click(screen.getByRole('button', { name: 'See the final results' }));
  expect(getPhase()).toBe('END_GAME');
});

test('who only watches sees the answers, also where the service sends no guesses', async () => {
  const results = [{ id: 'food', questions: [{ ...question, userGuesses: null, correctAnswers }] }];
  const answer = { ...game, title: 'Sundrel', status: 'REVEAL_OPEN', guessingOpensAt: '2027-01-01T05:00:00Z', results };
  const fetcher = { get: async () => ({ data: answer }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { data } = await store.dispatch(sundrelApi.endpoints.getSundrelDetail.initiate({ id: 'game' }));
  renderScreen('REVEAL_ROUND', data as SundrelGameDetail);
  screen.getByText('Toast');
});
