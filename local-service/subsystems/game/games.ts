import type {
  QuestionResult,
  RoundResult,
  SundrelGameDetail,
  SundrelGameMedia,
  SundrelGameStatus,
  SundrelUserSession,
} from '@core/features/game/types';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS, SECOND_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { currentMemberDay } from '../member-day/period.ts';
import { GUEST, HOST, optionsOf, PRIZE_AMOUNTS, PRIZES, ROUNDS, type Round, WINNING_SCORE } from './content.ts';

const GUESSING = DAY_MS;
/** The other players finish soon after the first member of the demo. */
const LAST_CALL = 5 * SECOND_MS;
const BEFORE_REVEAL = 6 * SECOND_MS;
const REVEAL = 45 * SECOND_MS;
const COUNTING = 5 * SECOND_MS;
const OTHER_WINNERS = 1183;
/** When a round's clip gets to the third, second and first response. */
const REVEAL_TIMES = [6, 4, 2];

interface Player {
  guesses: Record<string, string[]>;
  isPrizeClaimed?: boolean;
}

interface Game {
  id: string;
  opensAt: number;
  locksAt: number;
  players: Record<string, Player>;
}

export const games = piece('sundrel', (): Game[] => []);

const makeGame = (id: string, opensAt: number, locksAt = opensAt + GUESSING): Game => ({
  id,
  opensAt,
  locksAt,
  players: {},
});

const isExtra = ({ id }: Game) => id.startsWith('extra-');

/** Long enough to see the winners, and to claim a prize. */
const RESULTS = 7 * DAY_MS;

/** Whether members can still open a game that has begun. One that was started by hand lasts until the next. */
const isKept = (game: Game, now: number) =>
  game.opensAt <= now && (isExtra(game) || (Object.keys(game.players).length > 0 && now < game.locksAt + RESULTS));

/** The member day's, unless one has been started by hand since or the results of the last one are still new. */
export function currentGame(world: World): Game {
  const now = world.now().getTime();
  const all = games(world);
  const opensAt = Date.parse(currentMemberDay(world).velloraPeriodStart);
  const id = `member-day-${opensAt}`;
  const last = all.findLast((game) => game.id !== id && isKept(game, now));
  if (last && (opensAt > now || opensAt < last.opensAt)) return last;
  const scheduled = all.find((game) => game.id === id) ?? makeGame(id, opensAt);
  if (!all.includes(scheduled)) all.push(scheduled);
  return scheduled;
}

/** Starts a game now, or one whose guesses have just been locked. */
export function startGame(world: World, at: 'guessing' | 'reveal'): Game {
  const now = world.now().getTime();
  const id = `extra-${games(world).filter(isExtra).length + 1}`;
  const game = makeGame(id, now, at === 'reveal' ? now : undefined);
  games(world).push(game);
  return game;
}

export function findGame(world: World, id = ''): Game {
  const game = [currentGame(world), ...games(world)].find((known) => known.id === id);
  if (!game) throw refuse({ status: 404, code: 'GAME_NOT_FOUND' });
  return game;
}

export function statusOf({ opensAt, locksAt }: Game, now: number): SundrelGameStatus {
  const revealAt = locksAt + BEFORE_REVEAL;
  if (now < opensAt) return 'PRE_GAME';
  if (now < locksAt) return 'GUESSING_OPEN';
  if (now < revealAt) return 'GUESSING_LOCKED';
  if (now < revealAt + REVEAL) return 'REVEAL_OPEN';
  if (now < revealAt + REVEAL + COUNTING) return 'REVEAL_COMPLETE';
  return now < revealAt + REVEAL + 2 * COUNTING ? 'FINALIZING' : 'FINALIZED';
}

function roundResult(round: Round, index: number, guesses: Player['guesses'] = {}): RoundResult {
  const matches = round.questions.flatMap(({ id, popular }) =>
    (guesses[id] ?? []).filter((given) => popular.includes(given)),
  );
  const questions = round.questions.map((question): QuestionResult => {
    const all = optionsOf(round, question);
    const { id, questionText, popular, guestGuesses } = question;
    return {
      id,
      questionText,
      correctAnswers: popular.map((answerOptionId, place) => ({
        answerOptionId,
        position: place + 1,
        label: all.find((option) => option.id === answerOptionId)?.label ?? '',
        revealAtSecs: REVEAL_TIMES[place],
      })),
      userGuesses: (guesses[id] ?? []).map((answerOptionId) => ({ answerOptionId })),
      guestGuesses: guestGuesses.map((answerOptionId) => ({ answerOptionId })),
    };
  });
  const points = (round.basePoints ?? 0) * (index + 1);
  const isPerfect = matches.length === round.questions.reduce((sum, { guessCount }) => sum + guessCount, 0);
  const totalWinners = round.otherWinners + (isPerfect ? 1 : 0);
  return { id: round.id, playerRoundScore: matches.length * points, totalWinners, questions };
}

const resultsOf = (guesses?: Player['guesses']) => ROUNDS.map((round, index) => roundResult(round, index, guesses));
const totalOf = (guesses: Player['guesses']) =>
  resultsOf(guesses).reduce((total, { playerRoundScore }) => total + playerRoundScore, 0);

const clipUrl = (name: string) => `/-/static/media/game/${name}`;
export const POSTER_URL = clipUrl('landing.jpg');

const MEDIA: SundrelGameMedia[] = [
  {
    type: 'PROMO',
    stage: 'PREDICTION',
    videoUrl: clipUrl('landing.mp4'),
    imageUrl: POSTER_URL,
  },
  ...ROUNDS.map(
    ({ id: roundId }): SundrelGameMedia => ({
      type: 'ROUND_REVEAL',
      stage: 'REVEAL',
      roundId,
      videoUrl: clipUrl(`${roundId}.mp4`),
      imageUrl: clipUrl(`${roundId}.jpg`),
    }),
  ),
];

/** Before the lock everybody may play; after it only those who guessed have a session. */
function sessionOf(game: Game, memberId: string, status: SundrelGameStatus): SundrelUserSession | null {
  const player = game.players[memberId];
  if (!player) return status === 'PRE_GAME' || status === 'GUESSING_OPEN' ? { guesses: {} } : null;
  const { guesses, isPrizeClaimed } = player;
  if (status !== 'FINALIZED') return { guesses };
  const totalScore = totalOf(guesses);
  return {
    guesses,
    totalScore,
    percentile: Math.round(99 / (1 + Math.exp((1000 - totalScore) / 250))),
    isWinner: totalScore >= WINNING_SCORE,
    isPrizeClaimed,
  };
}

const instant = (time: number) => new Date(time).toISOString();

export function detailOf(world: World, memberId: string, game: Game): SundrelGameDetail {
  const now = world.now().getTime();
  const status = statusOf(game, now);
  const isLockNear = game.locksAt - now < GUESSING / 2;
  const isRevealed = ['REVEAL_OPEN', 'REVEAL_COMPLETE', 'FINALIZING', 'FINALIZED'].includes(status);
  const winners = Object.values(game.players).filter(({ guesses }) => totalOf(guesses) >= WINNING_SCORE);
  const revealAt = game.locksAt + BEFORE_REVEAL;
  return {
    id: game.id,
    status,
    title: 'Sundrel',
    userSession: sessionOf(game, memberId, status),
    guessingOpensAt: instant(game.opensAt),
    ...(isLockNear && {
      guessingLocksAt: instant(game.locksAt),
      revealOpensAt: instant(revealAt),
      winnersAt: instant(revealAt + REVEAL + 2 * COUNTING),
    }),
    // The answers stay here until the reveal.
    rounds: ROUNDS.map(({ questions, otherWinners: _, ...round }) => ({
      ...round,
      questions: questions.map(({ popular, guestGuesses, ...question }) => question),
    })),
    media: MEDIA,
    host: HOST,
    guest: GUEST,
    prizes: PRIZES,
    ...(isRevealed && { results: resultsOf(game.players[memberId]?.guesses) }),
    ...(status === 'FINALIZED' && { totalWinners: OTHER_WINNERS + winners.length }),
  };
}

/** The first complete set of guesses makes it the last call for everybody. */
export function guess(world: World, memberId: string, game: Game, questionId: string, answerOptionIds: string[]) {
  const now = world.now().getTime();
  if (statusOf(game, now) !== 'GUESSING_OPEN') throw refuse({ status: 409, code: 'GUESSES_LOCKED' });
  const round = ROUNDS.find(({ questions }) => questions.some(({ id }) => id === questionId));
  const question = round?.questions.find(({ id }) => id === questionId);
  if (!round || !question) throw refuse({ status: 404, code: 'QUESTION_NOT_FOUND' });
  const known = optionsOf(round, question).map(({ id }) => id);
  const isValid =
    new Set(answerOptionIds).size === question.guessCount &&
    answerOptionIds.length === question.guessCount &&
    answerOptionIds.every((id) => known.includes(id));
  if (!isValid) throw refuse({ status: 400, code: 'INVALID_GUESSES' });

  game.players[memberId] ??= { guesses: {} };
  const { guesses } = game.players[memberId];
  guesses[questionId] = answerOptionIds;
  const isComplete = ROUNDS.every(({ questions }) => questions.every(({ id }) => guesses[id]));
  if (isComplete) game.locksAt = Math.min(game.locksAt, now + LAST_CALL);
}

/** Claiming again changes nothing, so a member who never saw the response can repeat it. */
export function claimPrize(world: World, memberId: string, game: Game) {
  const player = game.players[memberId];
  const isWinner =
    statusOf(game, world.now().getTime()) === 'FINALIZED' && player && totalOf(player.guesses) >= WINNING_SCORE;
  if (!isWinner) throw refuse({ status: 409, code: 'NO_PRIZE' });
  if (player.isPrizeClaimed) return;
  award(world, memberId, 'Sundrel prize', PRIZE_AMOUNTS);
  player.isPrizeClaimed = true;
}
