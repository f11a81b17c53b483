import type { SundrelGameDetail, SundrelGameSummary, SundrelStaticContent } from '@core/features/game/types';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { railwayApiSlice } from '@core/services-query/railway-api';

/** Whoever only watches has no guesses. */
const answersSchema = s.withDefault(s.array(s.object({ answerOptionId: s.string })), []);

const gameSchema = s.object<SundrelGameDetail>({
  id: s.string,
  status: s.string,
  title: s.string,
  guessingOpensAt: s.dateString,
  rounds: s.array(
    s.object({
      id: s.string,
      title: s.string,
      questions: s.array(s.object({ id: s.string, questionText: s.string, guessCount: s.number })),
    }),
  ),
  media: s.withDefault(s.array(s.object({ type: s.string, stage: s.string, videoUrl: s.string })), []),
  prizes: s.withDefault(s.array(s.object({ displayName: s.string })), []),
  results: s.optional(
    s.array(s.object({ questions: s.array(s.object({ correctAnswers: answersSchema, userGuesses: answersSchema })) })),
  ),
  userSession: s.nullable(s.object({ guesses: s.withDefault(s.record(s.array(s.string)), {}) })),
} as never);

const summarySchema = s.object<SundrelGameSummary>({
  id: s.string,
  status: s.string,
  title: s.string,
  guessingOpensAt: s.dateString,
});

interface Guesses {
  id: string;
  questionId: string;
  answerOptionIds: string[];
}

interface PrizeClaim {
  id: string;
  body: Record<string, never>;
  headers?: Record<string, string>;
}

export const sundrelApi = railwayApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** The game that is running, else the next one. */
    getCurrentSundrelGame: build.query<SundrelGameSummary, void>({
      query: () => ({ method: 'get', url: '/sundrel/games/current', auth: true, schema: summarySchema }),
    }),
    getSundrelDetail: build.query<SundrelGameDetail, { id: string }>({
      query: ({ id }) => ({ method: 'get', url: path`/sundrel/games/${id}`, auth: true, schema: gameSchema }),
    }),
    getAllStaticContent: build.query<SundrelStaticContent, { gameId: string }>({
      query: ({ gameId }) => ({ method: 'get', url: path`/sundrel/games/${gameId}/content`, auth: true }),
    }),
    /** Replaces earlier guesses, and then reads the game that holds them, also if only the response was lost. */
    sendSundrelGuesses: build.mutation<null, Guesses>({
      async queryFn(
        { id, questionId, answerOptionIds },
        { dispatch },
        _options,
        baseQuery,
      ): Promise<{ data: null } | { error: ZelkErrorDetails }> {
        const url = path`/sundrel/games/${id}/questions/${questionId}/guesses`;
        const { error } = await baseQuery({ method: 'put', url, auth: true, body: { answerOptionIds } });
        const { data: game } = await dispatch(
          sundrelApi.endpoints.getSundrelDetail.initiate({ id }, { forceRefetch: true, subscribe: false }),
        );
        const held = game?.userSession?.guesses[questionId];
        const isHeld = held !== undefined && answerOptionIds.every((guess) => held.includes(guess));
        return error && !isHeld ? { error } : { data: null };
      },
    }),
    claimPrizes: build.mutation<unknown, PrizeClaim>({
      query: ({ id, body, headers }) => ({
        method: 'post',
        url: path`/sundrel/games/${id}/prizes/claim`,
        auth: true,
        body,
        extraHeaders: headers,
      }),
    }),
  }),
});

export const {
  useGetCurrentSundrelGameQuery,
  useGetSundrelDetailQuery,
  useGetAllStaticContentQuery,
  useSendSundrelGuessesMutation,
} = sundrelApi;
