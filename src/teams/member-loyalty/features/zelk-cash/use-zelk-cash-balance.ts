import { useGetZelkCashQuery } from '@core/features/checkout/requests';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents } from '@core/services/format/money';

/** Unlike `useZelkCash`, this gives no balance until one is known, so a failure never reads as $0.00. */
export function useZelkCashBalance() {
  const { currentData, isError, error, isFetching, refetch } = useGetZelkCashQuery(
    { useCase: ZelkCashUseCase.GENERIC },
    { refetchOnFocus: true },
  );
  const balance = currentData && asCents(currentData.zelkCashBalanceCents ?? 0);
  return { balance, isError, error, isFetching, refetch };
}
