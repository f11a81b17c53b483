import { useGetZelkCashQuery } from '@core/features/checkout/requests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents } from '@core/services/format/money';

/** Unlike `useZelkCash`, this gives no balance until one is known, so a failure never reads as $0.00. */
export function useZelkCashBalance() {
  const { currentData, isError, error, isFetching, refetch } = useGetZelkCashQuery(
    { useCase: ZelkCashUseCase.GENERIC },
    // The balance expires at the year's end, and also moves outside the app, as with a card at a merchant.
    { refetchOnMountOrArgChange: 30, refetchOnFocus: true },
  );
  const { zelkCashBalanceCents, eligibleToUseAmountCents = 0 } = currentData ?? {};
  // As in `useZelkCash`: without the balance, what can be used is there at least.
  const balance = currentData && asCents(zelkCashBalanceCents ?? eligibleToUseAmountCents);
  return { balance, isError, error, isFetching, refetch };
}
