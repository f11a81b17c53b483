import { usePaymentBreakdown } from '@core/features/fitness/payment-breakdown';
import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { createContext, type ReactNode, use } from 'react';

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

function useRidePaymentBreakdown({ partner, costCents, cardId }: BreakdownInput) {
  const { points: pointsUseCase, cash: cashUseCase } = USE_CASES[partner];
  const availablePoints = useAvailablePoints();
  const worth = useGetConversionRateQuery(
    { useCase: pointsUseCase, pointAmount: availablePoints },
    { skip: !availablePoints },
  );
  const total = costCents ?? ZERO_CENTS;
  const cash = useZelkCash({ amount: total, useCase: cashUseCase, creditCardId: cardId });
  const paymentBreakdown = usePaymentBreakdown(total, {
    // Rounded first: 169.26 dollars are 16925.999… cents.
    points: asCents(Math.floor(Number(((worth.data?.pointsValue ?? 0) * 100).toFixed(4)))),
    zelkCash: cash.eligibleCash,
  });
  return {
    /** False while an amount may still change. */
    ready: costCents !== undefined && !worth.isFetching && !cash.isFetching,
    paymentBreakdown,
    pointsUseCase,
    cashUseCase,
    availablePoints,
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
