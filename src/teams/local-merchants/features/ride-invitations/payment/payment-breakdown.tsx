import { useFittingPoints } from '@app/teams/platform/features/checkout-core/use-fitting-points';
import { usePaymentBreakdown } from '@core/features/fitness/payment-breakdown';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { useAvailablePointsValue } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { findCashProblem } from '@core/features/zelk-cash/messages';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import type { MemberRideFormValues } from '../forms/values';

export type RidePartner = 'lyft' | 'blacklane';

const USE_CASES = {
  lyft: { points: ConvertPointsUseCase.LYFT, cash: ZelkCashUseCase.LYFT_CONCIERGE },
  blacklane: { points: ConvertPointsUseCase.BLACKLANE, cash: ZelkCashUseCase.BLACKLANE },
};

interface BreakdownInput {
  partner: RidePartner;
  /** What the member pays for the ride. Undefined until a car is chosen. */
  costCents?: Cents;
  /** The card that pays the rest: some Zelk Cash depends on it. */
  cardId?: number;
}

/** Of a method that the member uses: how much it pays follows from the price and from what there is. */
const ALL = asCents(Number.MAX_SAFE_INTEGER);

/**
 * Holds what the member chose, because the payment fields leave the page while prices load, and works out how much of it
 * the present price takes. The form gets that as the parts of its payment.
 */
function useRidePaymentBreakdown({ partner, costCents, cardId }: BreakdownInput) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  const { points: pointsUseCase, cash: cashUseCase } = USE_CASES[partner];
  const [chosenPoints, setChosenPoints] = useState(NO_POINTS);
  const [arePointsSettled, setArePointsSettled] = useState(true);
  const total = costCents ?? ZERO_CENTS;
  const balance = useAvailablePointsValue({ useCase: pointsUseCase });
  const cash = useZelkCash({ amount: total, useCase: cashUseCase, creditCardId: cardId });
  const breakdown = usePaymentBreakdown(total, {
    points: chosenPoints.points > balance.points ? balance.valueCents : chosenPoints.valueCents,
    zelkCash: cash.eligibleCash,
  });
  const { amounts, appliedAmounts, setAmount } = breakdown;
  const points = useFittingPoints({
    useCase: pointsUseCase,
    chosen: chosenPoints,
    payableCents: breakdown.getRemainingForMethod('points'),
  });
  const { applied } = points;
  const cashCents = appliedAmounts.zelkCash;

  useEffect(() => {
    const part = { points: applied.points, amountCents: applied.valueCents, isSettled: arePointsSettled };
    setValue('points', part, { shouldValidate: true });
  }, [applied.points, applied.valueCents, arePointsSettled]);
  useEffect(() => setValue('zelkCash', { amountCents: cashCents }, { shouldValidate: true }), [cashCents]);

  const isCashOn = amounts.zelkCash > 0;
  const dueCents = total - applied.valueCents;
  return {
    /** What the member chose, whatever it pays by now. */
    chosen: { points: chosenPoints.points, isCashOn },
    /** Why nobody can say what the card has to pay. */
    offReason: points.offReason ?? findCashProblem({ isOn: isCashOn, dueCents, cash }),
    /** False while an amount may still change. */
    ready: costCents !== undefined && !balance.isLoading && !cash.isFetching && !points.isSettling,
    paymentBreakdown: { ...breakdown, totalRemainingCents: asCents(dueCents - cashCents) },
    pointsUseCase,
    points,
    choosePoints(chosen: PointsSelection) {
      setChosenPoints(chosen);
      setAmount('points', chosen.points > 0 ? ALL : ZERO_CENTS);
    },
    setArePointsSettled,
    cashUseCase,
    cash,
    isCashOn,
    setIsCashOn: (isOn: boolean) => setAmount('zelkCash', isOn ? ALL : ZERO_CENTS),
  };
}

export type PaymentBreakdownValue = ReturnType<typeof useRidePaymentBreakdown>;

const PaymentBreakdownContext = createContext<PaymentBreakdownValue | null>(null);

/** Hands a breakdown to content that is drawn outside its provider, such as a sheet. */
export const PaymentBreakDownContextBridge = PaymentBreakdownContext;

/** Splits the cost of one ride over the member's points, Zelk Cash and card. */
export const PaymentBreakdownProvider = ({ children, ...input }: BreakdownInput & { children: ReactNode }) => (
  <PaymentBreakDownContextBridge value={useRidePaymentBreakdown(input)}>{children}</PaymentBreakDownContextBridge>
);

export function usePaymentBreakdownContext(): PaymentBreakdownValue {
  const value = use(PaymentBreakdownContext);
  if (!value) throw new Error('usePaymentBreakdownContext must be used within PaymentBreakdownProvider');
  return value;
}
