import { asCents, type Cents } from '@core/services/format/money';

/** The program's cash pays at most this part of a home's costs. */
export const ZELK_CASH_SHARE = 0.03;

export const mostZelkCash = (amountInCents: Cents): Cents => asCents(Math.round(amountInCents * ZELK_CASH_SHARE));

export interface PaymentParts {
  amountInCents: Cents;
  pointsValueInCents: Cents;
  /** All the credit that the member has. */
  rentCreditInCents: Cents;
  zelkCashInCents: Cents;
}

/** Points pay first, then rent credit, then Zelk Cash; each pays no more than is left. The rest goes to the method. */
export function splitPayment({ amountInCents, pointsValueInCents, rentCreditInCents, zelkCashInCents }: PaymentParts) {
  let left: number = amountInCents;
  const take = (available: number): Cents => {
    const part = Math.max(Math.min(available, left), 0);
    left -= part;
    return asCents(part);
  };
  return {
    payWithPointsAmountInCents: take(pointsValueInCents),
    effectiveRentCreditAmountInCents: take(rentCreditInCents),
    dueAfterRewardsInCents: asCents(left),
    zelkCashAmountInCents: take(zelkCashInCents),
    netPaymentAmountInCents: asCents(left),
  };
}
