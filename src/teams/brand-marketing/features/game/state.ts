import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import type { Position, ScreenPhase } from './rules';

export { GamePhase, LEGAL_TRANSITIONS, ScreenPhase } from './rules';

interface SundrelGameState {
  screenPhase: ScreenPhase;
  currentRoundIndex: number;
  roundCount: number;
}

const initialState: SundrelGameState = { screenPhase: 'INTRO_ANIMATION', currentRoundIndex: 0, roundCount: 0 };

export const sundrelGameSlice = createSlice({
  name: 'sundrelGame',
  initialState,
  reducers: {
    /** Begins with the logo. */
    enterGame: (_, { payload: roundCount }: PayloadAction<number>) => ({ ...initialState, roundCount }),
    leaveGame: () => initialState,
    advancePhase(state, { payload }: PayloadAction<ScreenPhase>) {
      state.screenPhase = payload;
    },
    setCurrentRound(state, { payload }: PayloadAction<number>) {
      state.currentRoundIndex = payload;
    },
  },
});

const selectGame = registerSlice(sundrelGameSlice, 'member');

export const { enterGame, leaveGame, advancePhase, setCurrentRound } = sundrelGameSlice.actions;
export const selectScreenPhase = (state: RootState) => selectGame(state).screenPhase;
export const selectCurrentRoundIndex = (state: RootState) => selectGame(state).currentRoundIndex;
export const selectIsLastRound = (state: RootState) =>
  selectGame(state).currentRoundIndex >= selectGame(state).roundCount - 1;

/** Where the game stands, and how to move it. The round is set first, so that no screen draws the old one. */
export function useGamePosition() {
  const dispatch = useAppDispatch();
  return {
    phase: useSelector(selectScreenPhase),
    roundIndex: useSelector(selectCurrentRoundIndex),
    isLastRound: useSelector(selectIsLastRound),
    goTo({ phase, roundIndex }: Position) {
      dispatch(setCurrentRound(roundIndex));
      dispatch(advancePhase(phase));
    },
  };
}
