/*
 * Adds two endpoints to the shared card API, one that creates a statement credit and one that
 * finds credits by idempotency key. Both use the same path and credit schema. The key links them:
 * an attempt whose answer was lost can be looked up under the key it was sent with.
 */
import {
  CARD_BALANCE_TAGS,
  type CardArgs,
  cardRequest,
  moneySchema,
  zelkCardServicingApi,
} from '@core/features/zelk-card/requests';
import type { CardMoney } from '@core/features/zelk-card/types';
import type { PointsPaymentUseCase } from '@core/features/zelk-card/vocabulary';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

export interface StatementCreditOrder extends CardArgs {
  pointAmount: number;
  /** Both are set to cover one transaction. */
  useCase?: PointsPaymentUseCase;
  useCaseIdentifier?: string;
}

export interface StatementCredit {
  pointAmount: number;
  amount: CardMoney;
}

const creditsPath = (cardId: string) => path`/zelk-card/cards/${cardId}/account/statement-credits`;
const creditSchema = s.object<StatementCredit>({ pointAmount: s.number, amount: moneySchema });

export const { useCreateStatementCreditMutation, useLazyFindStatementCreditsQuery } =
  zelkCardServicingApi.injectEndpoints({
    endpoints: (build) => ({
      createStatementCredit: build.mutation<
        StatementCredit | undefined,
        StatementCreditOrder & { idempotencyKey: string }
      >({
        // `cardId` goes into the path and everything else, the key included, into the body. The
        // credit in the answer is optional, so callers must cope with undefined after a success.
        query: ({ cardId, ...body }) => ({
          ...cardRequest('post', creditsPath(cardId), body),
          schema: s.orElse(creditSchema, undefined),
        }),
        // A refusal may mean a stale balance. After a lost response the review stays as it is, for a retry with the same key.
        invalidatesTags: (_credit, error) => (error?.status && error.status < 500 ? CARD_BALANCE_TAGS : []),
      }),
      findStatementCredits: build.query<StatementCredit[], CardArgs & { idempotencyKey: string }>({
        // Here the key travels as a query parameter and narrows the list to one attempt.
        query: ({ cardId, idempotencyKey }) => ({
          ...cardRequest('get', creditsPath(cardId)),
          params: { idempotencyKey },
          schema: s.array(creditSchema),
        }),
      }),
    }),
  });
