import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { getCardProductSlug } from '@core/features/zelk-card/products';
import type { CardTransaction } from '@core/features/zelk-card/types';
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { asDollars } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useSubmission } from '@core/services/submission/use-submission';
import { ConvertPointsUseCase } from '@core/services-query/loyalty/types';
import { type StatementCreditOrder, useCreateStatementCreditMutation } from './requests';
import { isTransactionCoverWithPointsEligible, MIN_TRANSACTION_COVER_POINTS } from './rules';

const GATEWAY_TIMEOUT = 504;

/** Redeems points against the card. The key changes only once the service has answered. */
export function useStatementCredit() {
  const { invalidateAvailablePoints } = useLoyalty();
  const [createStatementCredit] = useCreateStatementCreditMutation();
  return useSubmission({
    name: 'card-statement-credit',
    send: (order: StatementCreditOrder, { idempotencyKey }) =>
      createStatementCredit({ ...order, idempotencyKey }).unwrap(),
    readAnswer: ({ pointAmount }) => (pointAmount > 0 ? 'accepted' : 'unknown'),
    // The issuer goes on with a credit that outlasts the gateway's time limit.
    readError: ({ status }) => (status === GATEWAY_TIMEOUT ? 'accepted' : undefined),
    describe: ({ pointAmount }) => `Statement credit for ${formatNumber(pointAmount)} points`,
    onAccepted: invalidateAvailablePoints,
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
  const { calculatedPoints, pointDiscount, hasDiscount, isLoading } = useCashToPoints({
    useCase: ConvertPointsUseCase.STATEMENT_CREDIT,
    cash: asDollars(Math.abs(transaction?.amount.amount ?? 0)),
    partnerId,
    skip: !isEligible,
  });
  const pointsNeeded = hasDiscount ? pointDiscount : calculatedPoints;
  const isAffordable = pointsNeeded >= MIN_TRANSACTION_COVER_POINTS && pointsNeeded <= availablePoints;
  return {
    partnerId,
    pointsNeeded,
    showCoverWithPointsButton: isEligible && !hasCoveredWithPoints && !isLoading && isAffordable,
  };
}
