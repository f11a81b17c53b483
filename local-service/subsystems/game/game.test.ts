/** @jest-environment node */
import type { SundrelGameDetail } from '@core/features/game/types';
import { World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { ROUNDS } from './content.ts';
import { claimPrize, currentGame, detailOf, guess, startGame } from './games.ts';

const QUESTIONS = ROUNDS.flatMap(({ questions }) => questions);
let now: number;
let world: World;
beforeEach(() => {
  now = Date.parse('2026-12-28T23:00:00Z');
  world = new World(() => new Date(now));
});

const pass = (seconds: number) => {
  now += seconds * 1000;
};

test('a game runs to its end by itself, and a winner gets the prize once', () => {
  const game = startGame(world, 'guessing');
  const see = (memberId: string): SundrelGameDetail => detailOf(world, memberId, game);
  expect(see(ADA_ID)).toMatchObject({ status: 'GUESSING_OPEN', userSession: { guesses: {} } });

  const [first] = QUESTIONS;
  expect(() => guess(world, ADA_ID, game, 'moving-day', ['order-pizza', 'order-pizza', 'take-a-nap'])).toThrow(
    'INVALID_GUESSES',
  );
  expect(() => guess(world, ADA_ID, game, 'moving-day', ['tacos', 'ramen', 'pizza'])).toThrow('INVALID_GUESSES');
  expect(JSON.stringify(see(ADA_ID))).not.toMatch(/popular"|correctAnswers|guestGuesses/);
  for (const { id, popular } of QUESTIONS) guess(world, ADA_ID, game, id, popular);

  pass(5);
  expect(see(ADA_ID).status).toBe('GUESSING_LOCKED');
  expect(() => guess(world, BEN_ID, game, first?.id ?? '', first?.popular ?? [])).toThrow('GUESSES_LOCKED');
  expect(see(BEN_ID).userSession).toBeNull();
  pass(6);
  expect(see(ADA_ID).status).toBe('REVEAL_OPEN');
  expect(see(ADA_ID).results?.map(({ playerRoundScore }) => playerRoundScore)).toEqual([400, 1200, 1200]);
  expect(see(BEN_ID).results?.map(({ playerRoundScore }) => playerRoundScore)).toEqual([0, 0, 0]);
  expect(() => claimPrize(world, ADA_ID, game)).toThrow('NO_PRIZE');

  pass(60);
  expect(see(ADA_ID)).toMatchObject({ status: 'FINALIZED', userSession: { totalScore: 2800, isWinner: true } });
  claimPrize(world, ADA_ID, game);
  claimPrize(world, ADA_ID, game);
  const prizes = booksOf(world, ADA_ID).entries.filter(({ description }) => description === 'Sundrel prize');
  expect(prizes.map(({ received }) => received)).toEqual([{ points: 500, zelkCashCents: 500 }]);
  expect(() => claimPrize(world, BEN_ID, game)).toThrow('NO_PRIZE');
});

test('the member day has a game of its own, which follows one that was started by hand', () => {
  const scheduled = currentGame(world);
  expect(detailOf(world, ADA_ID, scheduled)).toMatchObject({
    status: 'PRE_GAME',
    guessingOpensAt: '2027-01-01T05:00:00.000Z',
  });
  const extra = startGame(world, 'reveal');
  expect(detailOf(world, ADA_ID, extra)).toMatchObject({ status: 'GUESSING_LOCKED', userSession: null });
  expect(currentGame(world)).toBe(extra);
  now = Date.parse('2027-01-01T05:00:00Z');
  expect(currentGame(world)).toBe(scheduled);
});

test('who has played finds the results of their game after the member day, until they are old', () => {
  now = Date.parse('2027-01-01T20:00:00Z');
  const game = currentGame(world);
  const [first] = QUESTIONS;
  guess(world, ADA_ID, game, first?.id ?? '', first?.popular ?? []);
  now = Date.parse('2027-01-02T15:00:00Z');
  expect(currentGame(world)).toBe(game);
  expect(detailOf(world, ADA_ID, game).status).toBe('FINALIZED');
  now = Date.parse('2027-01-20T15:00:00Z');
  expect(detailOf(world, ADA_ID, currentGame(world)).status).toBe('PRE_GAME');
});
