import { useLazyGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { readPointsValue } from '@core/features/points-to-cash/rules';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { getCardProductSlug } from '@core/features/zelk-card/products';
import { CARD_BALANCE_TAGS, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { CardTransaction } from '@core/features/zelk-card/types';
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { asDollars } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { useDispatch } from 'react-redux';
import {
  type StatementCredit,
  type StatementCreditOrder,
  useCreateStatementCreditMutation,
  useLazyFindStatementCreditsQuery,
} from './requests';
import { isTransactionCoverWithPointsEligible, MIN_TRANSACTION_COVER_POINTS } from './rules';

const GATEWAY_TIMEOUT = 504;

export function useStatementCreditLookUp(cardId: string): LookUpOptions<StatementCredit | undefined> {
  const dispatch = useDispatch();
  const { invalidateAvailablePoints } = useLoyalty();
  const [findCredits] = useLazyFindStatementCreditsQuery();
  return {
    name: `card-statement-credit:${cardId}`,
    readAnswer: acceptAnyAnswer,
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await findCredits({ cardId, idempotencyKey }).unwrap()),
    onAccepted() {
      dispatch(zelkCardServicingApi.util.invalidateTags([...CARD_BALANCE_TAGS]));
      return invalidateAvailablePoints();
    },
  };
}

interface PricedOrder extends StatementCreditOrder {
  /** What the member was shown for the points. */
  creditValue?: number;
  /** Of the purchase to cover, in dollars. Its points follow from it. */
  purchaseAmount?: number;
}

/** Redeems points against the card. The key changes only once the service has answered. */
export function useStatementCredit(cardId: string, partnerId?: string) {
  const lookUp = useStatementCreditLookUp(cardId);
  const [createStatementCredit] = useCreateStatementCreditMutation();
  const [getConversionRate] = useLazyGetConversionRateQuery();
  return useSubmission({
    ...lookUp,
    async recheck({ pointAmount, creditValue, purchaseAmount }: PricedOrder) {
      const useCase = ConvertPointsUseCase.STATEMENT_CREDIT;
      if (purchaseAmount !== undefined) {
        const question = { useCase, dollarAmount: purchaseAmount, partnerId };
        const { pointsAmount = 0 } = await getConversionRate(question).unwrap();
        if (pointsAmount === pointAmount) return undefined;
        return `It now takes ${formatNumber(pointsAmount)} points to cover this purchase.`;
      }
      const latest = readPointsValue(await getConversionRate({ useCase, pointAmount, partnerId }).unwrap()).creditValue;
      if (latest === creditValue) return undefined;
      return `${formatNumber(pointAmount)} points are now worth ${formatCardAmount(latest)}.`;
    },
    send: ({ creditValue, purchaseAmount, ...order }: PricedOrder, { idempotencyKey }) =>
      createStatementCredit({ ...order, idempotencyKey }).unwrap(),
    // The issuer goes on with a credit that outlasts the gateway's time limit.
    readError: ({ status }) => (status === GATEWAY_TIMEOUT ? 'accepted' : undefined),
    describe: ({ pointAmount }) => `Statement credit for ${formatNumber(pointAmount)} points`,
  });
}

interface CoverOptions {
  transaction?: CardTransaction;
  cardProduct?: CardProduct;
  hasCoveredWithPoints: boolean;
}

export function useShowTransactionCoverWithPoints({ transaction, cardProduct, hasCoveredWithPoints }: CoverOptions) {
  const { availablePoints } = useLoyalty();
  const isEligible = transaction !== undefined && isTransactionCoverWithPointsEligible(transaction);
  const partnerId = cardProduct && getCardProductSlug(cardProduct);
  const { neededPoints: pointsNeeded, isLoading } = useCashToPoints({
    useCase: ConvertPointsUseCase.STATEMENT_CREDIT,
    cash: asDollars(Math.abs(transaction?.amount.amount ?? 0)),
    partnerId,
    skip: !isEligible,
  });
  const isAffordable = pointsNeeded >= MIN_TRANSACTION_COVER_POINTS && pointsNeeded <= availablePoints;
  return {
    partnerId,
    pointsNeeded,
    showCoverWithPointsButton: isEligible && !hasCoveredWithPoints && !isLoading && isAffordable,
  };
}
