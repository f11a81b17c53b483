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

export const { useCreateStatementCreditMutation } = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    createStatementCredit: build.mutation<StatementCredit, StatementCreditOrder & { idempotencyKey: string }>({
      query: ({ cardId, ...body }) => ({
        ...cardRequest('post', path`/zelk-card/cards/${cardId}/account/statement-credits`, body),
        schema: s.object<StatementCredit>({ pointAmount: s.number, amount: moneySchema }),
      }),
      // Not after a lost response: the review must stay as it is, so that the retry has the same content and key.
      invalidatesTags: (credit, error) => (credit || error?.status ? CARD_BALANCE_TAGS : []),
    }),
  }),
});
