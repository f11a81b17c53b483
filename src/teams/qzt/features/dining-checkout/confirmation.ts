import { displayMethod } from '@app/shared/wallet/method-display';
import type { PaymentBreakdown } from '@core/features/dining/rules';
import {
  type CardNetwork,
  type DiningCheck,
  type DiningPaymentResult,
  type DiningVisit,
  SplitType,
} from '@core/features/dining/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import {
  asCents,
  type Cents,
  convertCentsToDollarTyped,
  type Dollars,
  type Points,
  ZERO_CENTS,
} from '@core/services/format/money';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { SplitPaymentValues } from './use-split-payment-values';

/** For `useSubmission`. */
export const nameSubmission = (checkId: string) => `dining-payment:${checkId}`;

/** What the confirmation of a paid check shows. */
export interface DiningConfirmation {
  checkId: string;
  orderId: string;
  visitId?: string;
  merchantId: string;
  merchantName: string;
  isMember: boolean;
  /** What the member agreed to pay: their part of the check and the tip. */
  total: Cents;
  subtotal: Cents;
  tax: Cents;
  credit: Dollars;
  tip: Cents;
  /** Still to be paid by others. */
  amountDue: Cents;
  /** By card, for the check and a ride that was booked with it. */
  amountPaid: Cents;
  /** Part of `amountPaid`. The ride's other details stay on the device. */
  ridePriceCents?: Cents;
  zelkCashUsed?: Cents;
  /** Absent when the member paid nothing. */
  pointsUsed?: Points;
  estimatedPointsEarned: number;
  /** As the checkout called it. Absent when the card has left the wallet. */
  cardName?: string;
  cardNetwork?: CardNetwork;
  cardLastFour?: string;
  isSplitCheck: boolean;
  splitType?: SplitType;
  itemIds?: string[];
  sharesSelected?: number;
  numOfSplitters?: number;
}

interface PaidCheck {
  visit: DiningVisit;
  check: DiningCheck;
  breakdown: PaymentBreakdown;
  points: Points;
  /** The member's cards, the chosen one first. */
  cards: readonly WalletCreditCard[];
  ridePriceCents?: Cents;
  split: Pick<SplitPaymentValues, 'splitType' | 'itemIds' | 'sharesSelected' | 'numberOfShares'>;
}

const detailsOf = ({ visit, check, breakdown }: PaidCheck) => ({
  checkId: check.id,
  orderId: visit.orderId ?? '',
  visitId: visit.id,
  merchantId: visit.merchantId,
  merchantName: visit.merchantName,
  isMember: true,
  total: breakdown.totalCents,
  subtotal: check.checkAmounts.subtotalAmountCents,
  tax: check.taxAmountCents,
  credit: convertCentsToDollarTyped(breakdown.creditCents),
  tip: breakdown.tipCents,
});

function splitOf({ splitType, itemIds, sharesSelected, numberOfShares }: PaidCheck['split']) {
  if (splitType === SplitType.BY_ITEM) return { isSplitCheck: true, splitType, itemIds: [...itemIds] };
  if (splitType !== SplitType.EVEN_SPLIT) return { isSplitCheck: false };
  return { isSplitCheck: true, splitType, sharesSelected, numOfSplitters: numberOfShares };
}

export function toPaidConfirmation(paid: PaidCheck, result: DiningPaymentResult | undefined): DiningConfirmation {
  const { check, breakdown } = paid;
  const { cardCharge, pointsRedemption, cardPaymentDetails, zelkCashRedemption, creditRedemptions } =
    result?.methodDetails ?? {};
  const { requiredAmountCents, electiveTipAmountCents } = result?.amountDetails ?? {};
  const card = paid.cards.find(({ cardNumberLastFour }) => cardNumberLastFour === cardPaymentDetails?.lastFour);
  const creditCents = creditRedemptions?.reduce((sum, { amountCents }) => sum + amountCents, 0);
  return {
    ...detailsOf(paid),
    // The answer may be to a payment from before a reload, when the screen had other choices. An answer without details
    // is to the payment that the screen shows.
    ...(requiredAmountCents !== undefined &&
      electiveTipAmountCents !== undefined && {
        total: asCents(requiredAmountCents + electiveTipAmountCents),
        tip: electiveTipAmountCents,
      }),
    ...(creditCents !== undefined && { credit: convertCentsToDollarTyped(asCents(creditCents)) }),
    ...splitOf(paid.split),
    amountDue:
      result?.checkDetails?.dueAmountCents ?? asCents(Math.max(0, check.dueAmountCents - breakdown.shareCents)),
    amountPaid: asCents((cardCharge?.amountCents ?? breakdown.cardCents) + (paid.ridePriceCents ?? 0)),
    ridePriceCents: paid.ridePriceCents,
    pointsUsed: pointsRedemption?.pointAmount ?? paid.points,
    zelkCashUsed: result?.methodDetails ? zelkCashRedemption?.amountCents : breakdown.zelkCashCents,
    estimatedPointsEarned: result?.estimatedPointsEarned ?? 0,
    cardName: card && displayMethod(card).title,
    cardNetwork: cardPaymentDetails?.network,
    cardLastFour: cardPaymentDetails?.lastFour,
  };
}

/** For a bill that someone else has paid. */
export const toAlreadyPaidConfirmation = (paid: PaidCheck): DiningConfirmation => ({
  ...detailsOf(paid),
  isSplitCheck: false,
  amountDue: ZERO_CENTS,
  amountPaid: ZERO_CENTS,
  estimatedPointsEarned: 0,
});

/** Opens over the tabs alone: nobody can go back to a check that is paid. */
export function showConfirmation(params: DiningConfirmation) {
  const confirmation = { name: 'DiningCheckoutStack', params: { screen: 'DiningPaymentConfirmation', params } };
  replaceScreens((name) => name !== 'HomeTabs', confirmation);
}
