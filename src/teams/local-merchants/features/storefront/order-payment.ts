import { useFittingPoints } from '@app/teams/platform/features/checkout-core/use-fitting-points';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import type { DeliveryCredit } from '@core/features/storefront/types';
import { findCashProblem } from '@core/features/zelk-cash/messages';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, toCents } from '@core/services/format/money';
import { useState } from 'react';
import { useGetDeliveryCreditsQuery } from './requests';
import { useOrderChoices } from './state';

interface Options {
  cartId?: string;
  cardId?: number;
}

/** What pays for an order of this total: the credit first, then points, then Zelk Cash. The card pays the rest. */
export function useOrderPayment(totalCents: Cents, { cartId, cardId }: Options = {}) {
  const credits = useGetDeliveryCreditsQuery(undefined, { refetchOnMountOrArgChange: true });
  const { choices, choose } = useOrderChoices(cartId);
  const { isCreditOn = true, isCashOn = false, points = NO_POINTS } = choices;
  const [arePointsSettled, setArePointsSettled] = useState(true);
  const cash = useZelkCash({ amount: totalCents, useCase: ZelkCashUseCase.HOME_DELIVERY, creditCardId: cardId });

  const offered = credits.currentData?.credits ?? [];
  const fits = ({ amount }: DeliveryCredit) => toCents(amount) <= totalCents;
  // Without one that fits, the first says from which total on it does.
  const credit = offered.find(fits) ?? offered[0];
  const canUseCredit = credit !== undefined && fits(credit);
  const creditCents = canUseCredit && isCreditOn ? toCents(credit.amount) : 0;
  const afterCreditCents = asCents(totalCents - creditCents);
  const fitting = useFittingPoints({
    useCase: ConvertPointsUseCase.STOREFRONT,
    chosen: points,
    payableCents: afterCreditCents,
  });
  const afterPointsCents = afterCreditCents - fitting.applied.valueCents;
  const zelkCashCents = isCashOn ? Math.min(cash.eligibleCash, afterPointsCents) : 0;
  return {
    creditCents: asCents(creditCents),
    points: fitting,
    zelkCashCents: asCents(zelkCashCents),
    cardCents: asCents(afterPointsCents - zelkCashCents),
    setPoints: (chosen: PointsSelection) => choose({ points: chosen }),
    setArePointsSettled,
    credit,
    isLoadingCredit: credits.isLoading,
    /** Asks for the credit again, if nobody can say whether there is one. */
    retryCredit: credits.isError && !credits.currentData ? credits.refetch : undefined,
    canUseCredit,
    isCreditOn,
    setIsCreditOn: (isOn: boolean) => choose({ isCreditOn: isOn }),
    cash,
    isCashOn,
    setIsCashOn: (isOn: boolean) => choose({ isCashOn: isOn }),
    /** Why nobody can say what the card has to pay. */
    offReason: fitting.offReason ?? findCashProblem({ isOn: isCashOn, dueCents: afterPointsCents, cash }),
    /** False while an amount may still change. */
    isSettled: arePointsSettled && !fitting.isSettling && !credits.isLoading && !(isCashOn && cash.isFetching),
  };
}

export type OrderPayment = ReturnType<typeof useOrderPayment>;
