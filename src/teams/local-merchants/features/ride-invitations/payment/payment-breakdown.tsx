import { useMostPoints } from '@app/teams/platform/features/checkout-core/use-most-points';
import { useMostPointsKept } from '@app/teams/platform/features/checkout-core/use-most-points-kept';
import { usePaymentBreakdown } from '@core/features/fitness/payment-breakdown';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { useAvailablePointsValue } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asPoints, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { createContext, type ReactNode, use, useEffect } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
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

/**
 * The form holds what the member chose, because the payment fields leave the page while prices load. How much of it the
 * present price takes follows from there.
 */
function useRidePaymentBreakdown({ partner, costCents, cardId }: BreakdownInput) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  const [points, isCashOn] = useWatch<MemberRideFormValues, ['points', 'zelkCash.isSelected']>({
    name: ['points', 'zelkCash.isSelected'],
  });
  const { points: pointsUseCase, cash: cashUseCase } = USE_CASES[partner];
  // As at the slider's end: rounded in another way, all of the points would be more than the member has.
  const balance = useAvailablePointsValue({ useCase: pointsUseCase });
  const total = costCents ?? ZERO_CENTS;
  const cash = useZelkCash({ amount: total, useCase: cashUseCase, creditCardId: cardId });
  const paymentBreakdown = usePaymentBreakdown(total, {
    points: balance.valueCents,
    zelkCash: cash.eligibleCash,
  });
  /** False while an amount may still change. */
  const ready = costCents !== undefined && !balance.isLoading && !cash.isFetching;

  const { amounts, appliedAmounts, setAmount } = paymentBreakdown;
  useEffect(() => setAmount('points', points.amountCents), [points.amountCents]);
  useEffect(() => setAmount('zelkCash', isCashOn ? cash.eligibleCash : ZERO_CENTS), [isCashOn, cash.eligibleCash]);
  useEffect(
    () => setValue('zelkCash.amountCents', appliedAmounts.zelkCash, { shouldValidate: true }),
    [appliedAmounts.zelkCash],
  );
  // A cheaper car, or more Zelk Cash, leaves less for points than was chosen.
  const hasTooManyPoints = ready && appliedAmounts.points < amounts.points;
  useMostPointsKept({
    ...useMostPoints({ useCase: pointsUseCase, payableCents: paymentBreakdown.getRemainingForMethod('points') }),
    useCase: pointsUseCase,
    hasTooManyPoints,
    applied: { points: asPoints(points.points), valueCents: points.amountCents },
    setPoints: ({ points: kept, valueCents }) =>
      setValue('points', { points: kept, amountCents: valueCents, isSettled: true }, { shouldValidate: true }),
  });

  return {
    ready: ready && !hasTooManyPoints,
    paymentBreakdown,
    pointsUseCase,
    cashUseCase,
    cash,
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
