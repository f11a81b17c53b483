/*
 * Connects game requests to the functions in games.ts and serves the clip files from disk. The
 * handlers that take a game id look the game up first and hand it on with the world and the
 * member, so game rules and state stay outside the handlers. The last route, marked testOnly,
 * starts a game for the partner host.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { answerRange } from '../media/routes.ts';
import { CONTENT } from './content.ts';
import { claimPrize, currentGame, detailOf, findGame, guess, POSTER_URL, startGame, statusOf } from './games.ts';

/**
 * At least one option id is required, and a body with any other key is rejected.
 */
const guessesBody = z.strictObject({ answerOptionIds: z.array(z.string()).min(1) });
const startBody = z.strictObject({ at: z.enum(['guessing', 'reveal']) });

/** `clips/make-clips.ts` draws them. */
async function answerClip({ params: { file = '' }, headers }: Exchange) {
  // The name must be lower-case letters, one dot and mp4 or jpg. With no slash or second dot
  // possible, the joined path stays inside the clips folder.
  if (!/^[a-z]+\.(mp4|jpg)$/.test(file)) throw refuse({ status: 404, code: 'NOT_FOUND' });
  // Any read error, not just a missing file, becomes the same 404.
  const bytes = await readFile(join(__dirname, 'clips', file)).catch(() => {
    throw refuse({ status: 404, code: 'NOT_FOUND' });
  });
  // Video needs the Range header so that a player can ask for parts. Images go out whole and may
  // be cached for 86400 seconds, one day.
  if (file.endsWith('.mp4')) return answerRange(bytes, headers.range);
  return answer({
    status: 200,
    body: bytes,
    headers: { 'content-type': 'image/jpeg', 'cache-control': 'max-age=86400' },
  });
}

export const gameRoutes: Route[] = [
  {
    host: 'brand',
    method: 'GET',
    path: '/sundrel/games/current',
    auth: true,
    handle({ world }) {
      const game = currentGame(world);
      // Status is worked out on each request from the world's clock, not the system's.
      const status = statusOf(game, world.now().getTime());
      const guessingOpensAt = new Date(game.opensAt).toISOString();
      return { id: game.id, status, title: 'Sundrel', guessingOpensAt, imageUrl: POSTER_URL };
    },
  },
  {
    host: 'brand',
    method: 'GET',
    path: '/sundrel/games/:id',
    auth: true,
    handle: ({ world, memberId, params }) => detailOf(world, memberId, findGame(world, params.id)),
  },
  {
    host: 'brand',
    method: 'GET',
    path: '/sundrel/games/:id/content',
    auth: true,
    // The lookup only gates the reply: the content is one constant, whichever game is asked for.
    handle: ({ world, params }) => findGame(world, params.id) && CONTENT,
  },
  {
    host: 'brand',
    method: 'PUT',
    path: '/sundrel/games/:id/questions/:questionId/guesses',
    auth: true,
    body: guessesBody,
    handle({ world, memberId, params, body }: Exchange<z.infer<typeof guessesBody>>) {
      const game = findGame(world, params.id);
      guess(world, memberId, game, params.questionId ?? '', body.answerOptionIds);
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/sundrel/games/:id/prizes/claim',
    auth: true,
    body: z.strictObject({}),
    handle({ world, memberId, params }) {
      claimPrize(world, memberId, findGame(world, params.id));
      return {};
    },
  },
  { host: 'static', method: 'GET', path: '/media/game/:file', handle: answerClip },
  // Plays the show's producers.
  {
    host: 'partner',
    method: 'POST',
    path: '/sundrel/games',
    testOnly: true,
    body: startBody,
    handle: ({ world, body }: Exchange<z.infer<typeof startBody>>) => ({ id: startGame(world, body.at).id }),
  },
];
