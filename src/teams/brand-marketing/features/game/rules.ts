import type {
  AnswerOption,
  SundrelGameDetail,
  SundrelGameMedia,
  SundrelPrize,
  SundrelQuestion,
  SundrelRound,
  SundrelStaticContent,
} from '@core/features/game/types';
import type { ViewMode } from './view-mode';

/** The service's status as the game's screens use it. */
export const GamePhase = {
  LOADING: 'LOADING',
  PRE_GAME: 'PRE_GAME',
  GUESSING_OPEN: 'GUESSING_OPEN',
  GUESSING_LOCKED: 'GUESSING_LOCKED',
  REVEAL_OPEN: 'REVEAL_OPEN',
  REVEAL_COMPLETE: 'REVEAL_COMPLETE',
  FINALIZING: 'FINALIZING',
  FINALIZED: 'FINALIZED',
} as const;
export type GamePhase = keyof typeof GamePhase;

/** The screen that the game shows. */
export const ScreenPhase = {
  INTRO_ANIMATION: 'INTRO_ANIMATION',
  LANDING: 'LANDING',
  INTRO: 'INTRO',
  ROUND_INTRO: 'ROUND_INTRO',
  QUESTION: 'QUESTION',
  LOCKED_IN: 'LOCKED_IN',
  REVEAL_ROUND_INTRO: 'REVEAL_ROUND_INTRO',
  REVEAL_ROUND: 'REVEAL_ROUND',
  REVEAL_SCORE: 'REVEAL_SCORE',
  POST_GAME: 'POST_GAME',
  END_GAME: 'END_GAME',
} as const;
export type ScreenPhase = keyof typeof ScreenPhase;

/** Which phases may follow a phase. The first is the default. */
export const LEGAL_TRANSITIONS: Partial<Record<ScreenPhase, readonly [ScreenPhase, ...ScreenPhase[]]>> = {
  INTRO_ANIMATION: ['LANDING', 'QUESTION', 'LOCKED_IN', 'REVEAL_ROUND_INTRO', 'END_GAME'],
  LANDING: ['INTRO', 'LOCKED_IN'],
  INTRO: ['ROUND_INTRO', 'LOCKED_IN'],
  ROUND_INTRO: ['QUESTION', 'LOCKED_IN'],
  QUESTION: ['LOCKED_IN', 'ROUND_INTRO'],
  LOCKED_IN: ['REVEAL_ROUND_INTRO'],
  REVEAL_ROUND_INTRO: ['REVEAL_ROUND'],
  REVEAL_ROUND: ['REVEAL_SCORE', 'REVEAL_ROUND_INTRO', 'END_GAME'],
  REVEAL_SCORE: ['REVEAL_ROUND_INTRO', 'END_GAME'],
  END_GAME: ['POST_GAME'],
};

const GAME_PHASES: Partial<Record<string, GamePhase>> = { ...GamePhase, DRAFT: 'PRE_GAME', ACTIVE: 'PRE_GAME' };

export const getGamePhase = (game: { status: string } | undefined): GamePhase =>
  (game && Object.hasOwn(GAME_PHASES, game.status) && GAME_PHASES[game.status]) || 'LOADING';

export const useGamePhase = getGamePhase;

const REVEAL_PHASES: readonly GamePhase[] = ['REVEAL_OPEN', 'REVEAL_COMPLETE', 'FINALIZING', 'FINALIZED'];

export const inRevealPhase = (phase: GamePhase): boolean => REVEAL_PHASES.includes(phase);

/** Where the game stands for the member: a screen and the index of its round. */
export interface Position {
  phase: ScreenPhase;
  roundIndex: number;
}

type Progress = Pick<SundrelGameDetail, 'rounds' | 'userSession'>;

/** The first round with an open question; -1 once all are answered. */
export const getOpenRoundIndex = ({ rounds, userSession }: Progress): number =>
  rounds.findIndex(({ questions }) => questions.some(({ id }) => !userSession?.guesses[id]));

/** Where a member joins a game, or comes back to it. */
export function getEntryPosition(gamePhase: GamePhase, game: Progress): Position {
  if (gamePhase === 'FINALIZED') return { phase: 'END_GAME', roundIndex: Math.max(game.rounds.length - 1, 0) };
  if (inRevealPhase(gamePhase)) return { phase: 'REVEAL_ROUND_INTRO', roundIndex: 0 };
  if (gamePhase === 'GUESSING_LOCKED') return { phase: 'LOCKED_IN', roundIndex: 0 };
  const hasGuesses = Object.keys(game.userSession?.guesses ?? {}).length > 0;
  if (gamePhase !== 'GUESSING_OPEN' || !hasGuesses) return { phase: 'LANDING', roundIndex: 0 };
  const roundIndex = getOpenRoundIndex(game);
  return roundIndex < 0 ? { phase: 'LOCKED_IN', roundIndex: 0 } : { phase: 'QUESTION', roundIndex };
}

const REVEAL_SCREENS: ScreenPhase[] = ['REVEAL_ROUND_INTRO', 'REVEAL_ROUND', 'REVEAL_SCORE', 'END_GAME', 'POST_GAME'];

const SCREENS: Record<GamePhase, ScreenPhase[]> = {
  LOADING: Object.values(ScreenPhase),
  PRE_GAME: ['LANDING'],
  GUESSING_OPEN: ['LANDING', 'INTRO', 'ROUND_INTRO', 'QUESTION', 'LOCKED_IN'],
  GUESSING_LOCKED: ['LOCKED_IN'],
  REVEAL_OPEN: REVEAL_SCREENS,
  REVEAL_COMPLETE: REVEAL_SCREENS,
  FINALIZING: REVEAL_SCREENS,
  FINALIZED: REVEAL_SCREENS,
};

/** False once the service has moved on, as when guesses are locked while a member still chooses. */
export const isScreenCurrent = (gamePhase: GamePhase, screenPhase: ScreenPhase): boolean =>
  screenPhase === 'INTRO_ANIMATION' || SCREENS[gamePhase].includes(screenPhase);

interface RevealState extends Position {
  isLastRound: boolean;
  viewMode: ViewMode;
}

function getNextRound({ roundIndex, isLastRound }: RevealState): Position {
  return isLastRound ? { phase: 'END_GAME', roundIndex } : { phase: 'REVEAL_ROUND_INTRO', roundIndex: roundIndex + 1 };
}

/** Players see their score after a round's video; spectators have none. */
export const getPositionAfterVideo = (state: RevealState): Position =>
  state.viewMode === 'PLAYER' ? { phase: 'REVEAL_SCORE', roundIndex: state.roundIndex } : getNextRound(state);

/** Where "Skip" leads; nothing outside the reveal. */
export function getSkipTarget(state: RevealState): Position | undefined {
  if (state.phase === 'REVEAL_SCORE') return getNextRound(state);
  if (state.phase === 'REVEAL_ROUND') return getPositionAfterVideo(state);
  const next = LEGAL_TRANSITIONS[state.phase]?.[0];
  return state.phase === 'REVEAL_ROUND_INTRO' && next ? { phase: next, roundIndex: state.roundIndex } : undefined;
}

/** A later round is worth more. */
export const getRoundPoints = (basePoints: number | null | undefined, roundIndex: number): number | null =>
  basePoints === null || basePoints === undefined ? null : basePoints * (roundIndex + 1);

export const formatPrizesDisplayName = (prizes: SundrelPrize[]): string =>
  prizes.map(({ displayName, description }) => [displayName, description].filter(Boolean).join(' - ')).join(' & ');

export const getAnswerOptions = (round: SundrelRound, question: SundrelQuestion): AnswerOption[] =>
  (round.poolType === 'shared' ? round.answerOptions : question.answerOptions) ?? [];

/** Picks an answer or takes it back. A full selection takes no more, but a single choice is replaced. */
export function toggleGuess(selected: string[], id: string, guessCount: number): string[] {
  if (selected.includes(id)) return selected.filter((other) => other !== id);
  if (guessCount === 1) return [id];
  return selected.length < guessCount ? [...selected, id] : selected;
}

export type SectionKey = keyof SundrelStaticContent;

const SECTION_KEYS: Record<SectionKey, true> = {
  sundrel_winners_header: true,
  how_you_stacked_up_header: true,
  collaboration: true,
  prize_breakdown_header: true,
  meet_host_and_guest_header: true,
  round_intro_header: true,
  how_to_win: true,
  cta_labels: true,
  guesses_locked_header: true,
  winners_countdown_header: true,
  streak_header: true,
  scores_live_header: true,
  your_answers_header: true,
  landing_sub_header: true,
  sundrel_non_winner: true,
  score_breakdown_footer: true,
  sundrel_winner_confirmation: true,
  collaboration_placement_id: true,
  collaboration_screen_id: true,
};

export const isValidSectionKey = (key: string): key is SectionKey => Object.hasOwn(SECTION_KEYS, key);

export const getSectionContent = <Key extends SectionKey>(
  content: SundrelStaticContent | undefined,
  key: Key,
): SundrelStaticContent[Key] | undefined => content?.[key];

/** The clip behind a screen: the round's own during the reveal, the game's otherwise. */
export const getMedia = (media: SundrelGameMedia[], revealedRoundId?: string): SundrelGameMedia | undefined =>
  revealedRoundId
    ? media.find(({ type, roundId }) => type === 'ROUND_REVEAL' && roundId === revealedRoundId)
    : media.find(({ stage }) => stage === 'PREDICTION');
