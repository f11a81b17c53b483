import { useAvailablePoints } from '@core/features/loyalty/requests';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import type { DeliveryCredit } from '@core/features/storefront/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, toCents } from '@core/services/format/money';
import { useState } from 'react';
import { useGetDeliveryCreditsQuery } from './requests';
import { useOrderChoices } from './state';

interface Means {
  /** Of a credit, which is used as a whole or not at all. */
  creditCents: number;
  pointsCents: number;
  zelkCashCents: number;
}

/** What pays for an order: the credit first, then points, then Zelk Cash. The card pays the rest. */
export function splitOrderTotal(totalCents: number, { creditCents, pointsCents, zelkCashCents }: Means) {
  const credit = creditCents <= totalCents ? creditCents : 0;
  const afterCredit = totalCents - credit;
  // Points were priced for an exact amount, so they are never cut.
  const points = pointsCents <= afterCredit ? pointsCents : 0;
  const zelkCash = Math.min(zelkCashCents, afterCredit - points);
  return {
    creditCents: asCents(credit),
    afterCreditCents: asCents(afterCredit),
    pointsCents: asCents(points),
    zelkCashCents: asCents(zelkCash),
    cardCents: asCents(afterCredit - points - zelkCash),
  };
}

interface Options {
  cartId?: string;
  cardId?: number;
}

/** How the member pays for an order of this total. */
export function useOrderPayment(totalCents: Cents, { cartId, cardId }: Options = {}) {
  const credits = useGetDeliveryCreditsQuery(undefined, { refetchOnMountOrArgChange: true });
  const { choices, choose } = useOrderChoices(cartId);
  const { isCreditOn = true, isCashOn = false, points = NO_POINTS } = choices;
  const balance = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const [arePointsSettled, setArePointsSettled] = useState(true);
  const cash = useZelkCash({ amount: totalCents, useCase: ZelkCashUseCase.HOME_DELIVERY, creditCardId: cardId });

  const offered = credits.currentData?.credits ?? [];
  const fits = ({ amount }: DeliveryCredit) => toCents(amount) <= totalCents;
  // Without one that fits, the first says from which total on it does.
  const credit = offered.find(fits) ?? offered[0];
  const split = splitOrderTotal(totalCents, {
    creditCents: credit && isCreditOn ? toCents(credit.amount) : 0,
    pointsCents: points.valueCents,
    zelkCashCents: isCashOn ? cash.eligibleCash : 0,
  });
  /** The order got cheaper, or points were spent elsewhere. One that costs nothing takes none, whatever was chosen. */
  const hasTooManyPoints = totalCents > 0 && (split.pointsCents < points.valueCents || points.points > balance);
  return {
    ...split,
    /** Of the points that are applied. */
    pointsSpent: split.pointsCents > 0 ? points.points : 0,
    hasTooManyPoints,
    points,
    setPoints: (chosen: PointsSelection) => choose({ points: chosen }),
    setArePointsSettled,
    credit,
    isLoadingCredit: credits.isLoading,
    /** Asks for the credit again, if nobody can say whether there is one. */
    retryCredit: credits.isError && !credits.currentData ? credits.refetch : undefined,
    canUseCredit: credit !== undefined && fits(credit),
    isCreditOn,
    setIsCreditOn: (isOn: boolean) => choose({ isCreditOn: isOn }),
    cash,
    isCashOn,
    setIsCashOn: (isOn: boolean) => choose({ isCashOn: isOn }),
    /** False while an amount may still change. */
    isSettled: arePointsSettled && !hasTooManyPoints && !credits.isLoading && !(isCashOn && cash.isFetching),
  };
}

export type OrderPayment = ReturnType<typeof useOrderPayment>;
