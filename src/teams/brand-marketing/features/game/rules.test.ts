import type { SundrelGameDetail } from '@core/features/game/types';
import { getParticleFrame } from './particles';
import {
  formatPrizesDisplayName,
  type GamePhase,
  getEntryPosition,
  getGamePhase,
  getPositionAfterVideo,
  getRoundPoints,
  getSkipTarget,
  inRevealPhase,
  isScreenCurrent,
  isValidSectionKey,
  type ScreenPhase,
  toggleGuess,
} from './rules';
import type { ViewMode } from './view-mode';

test.each([
  ['DRAFT', 'PRE_GAME', false],
  ['ACTIVE', 'PRE_GAME', false],
  ['GUESSING_LOCKED', 'GUESSING_LOCKED', false],
  ['FINALIZED', 'FINALIZED', true],
  ['PAUSED', 'LOADING', false],
  ['toString', 'LOADING', false],
])('the status %s is the phase %s', (status, phase, isReveal) => {
  expect(getGamePhase({ status })).toBe(phase);
  expect(inRevealPhase(getGamePhase({ status }))).toBe(isReveal);
  expect(getGamePhase(undefined)).toBe('LOADING');
});

/** Of three rounds. */
const at = (phase: ScreenPhase, roundIndex: number, viewMode: ViewMode) => ({
  phase,
  roundIndex,
  viewMode,
  isLastRound: roundIndex === 2,
});

test.each<[ScreenPhase, number, ViewMode, string | undefined]>([
  ['QUESTION', 0, 'PLAYER', undefined],
  ['LOCKED_IN', 0, 'PLAYER', undefined],
  ['END_GAME', 2, 'PLAYER', undefined],
  ['REVEAL_ROUND_INTRO', 1, 'SPECTATOR', 'REVEAL_ROUND 1'],
  ['REVEAL_ROUND', 1, 'PLAYER', 'REVEAL_SCORE 1'],
  ['REVEAL_ROUND', 1, 'SPECTATOR', 'REVEAL_ROUND_INTRO 2'],
  ['REVEAL_ROUND', 2, 'SPECTATOR', 'END_GAME 2'],
  ['REVEAL_SCORE', 0, 'PLAYER', 'REVEAL_ROUND_INTRO 1'],
  ['REVEAL_SCORE', 2, 'PLAYER', 'END_GAME 2'],
])('skipping %s in round %i as a %s leads to %s', (phase, roundIndex, viewMode, expected) => {
  const state = at(phase, roundIndex, viewMode);
  const target = getSkipTarget(state);
  expect(target && `${target.phase} ${target.roundIndex}`).toBe(expected);
  // The end of a video does what skipping it does.
  if (phase === 'REVEAL_ROUND') expect(getPositionAfterVideo(state)).toEqual(target);
});

const rounds = ['one', 'two'].map((id) => ({ id, questions: [{ id }] })) as SundrelGameDetail['rounds'];

test.each<[GamePhase, Record<string, string[]>, ScreenPhase, number]>([
  ['PRE_GAME', {}, 'LANDING', 0],
  ['GUESSING_OPEN', {}, 'LANDING', 0],
  ['GUESSING_OPEN', { one: ['a'] }, 'QUESTION', 1],
  ['GUESSING_OPEN', { one: ['a'], two: ['b'] }, 'LOCKED_IN', 0],
  ['GUESSING_LOCKED', { one: ['a'] }, 'LOCKED_IN', 0],
  ['REVEAL_OPEN', { one: ['a'] }, 'REVEAL_ROUND_INTRO', 0],
  ['FINALIZED', {}, 'END_GAME', 1],
])('who opens a game in %s with the guesses %j gets %s', (gamePhase, guesses, phase, roundIndex) => {
  const position = getEntryPosition(gamePhase, { rounds, userSession: { guesses } });
  expect(position).toEqual({ phase, roundIndex });
  expect(isScreenCurrent(gamePhase, position.phase)).toBe(true);
});

test('a member who still chooses when guesses are locked is moved on, and one who watches the reveal is not', () => {
  expect(isScreenCurrent('GUESSING_LOCKED', 'QUESTION')).toBe(false);
  expect(isScreenCurrent('FINALIZED', 'REVEAL_ROUND')).toBe(true);
});

test('points, prizes, guesses and sections', () => {
  expect([0, 2].map((round) => getRoundPoints(50, round))).toEqual([50, 150]);
  expect([getRoundPoints(null, 1), getRoundPoints(0, 1)]).toEqual([null, 0]);
  expect(formatPrizesDisplayName([{ displayName: 'A', description: 'B' }, { displayName: 'C' }])).toBe('A - B & C');
  expect(formatPrizesDisplayName([])).toBe('');
  expect(toggleGuess(['a', 'b', 'c'], 'd', 3)).toEqual(['a', 'b', 'c']);
  expect(toggleGuess(['a', 'b', 'c'], 'b', 3)).toEqual(['a', 'c']);
  expect(toggleGuess(['a'], 'b', 1)).toEqual(['b']);
  expect(['how_to_win', 'HOW_TO_WIN', 'toString'].map(isValidSectionKey)).toEqual([true, false, false]);
});

test.each([
  [0, 0.3, 1, 1.12],
  [350, 0.5, 0, 0],
  [350, 1, 5 / 7, 0.96],
  [0, 1, 0, 0.56],
])('a particle with a delay of %i ms at %f of the burst', (delay, burst, opacity, scale) => {
  const frame = getParticleFrame({ delay, angle: 0, distance: 100, size: 6, color: '' }, burst);
  expect(frame.opacity).toBeCloseTo(opacity);
  expect(frame.scale).toBeCloseTo(scale);
});
