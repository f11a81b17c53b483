import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import type { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';

interface Props {
  cash: Pick<ReturnType<typeof useZelkCash>, 'isFetching' | 'refetch'>;
  /** Of Zelk Cash that the member had turned on. */
  onTurnOff?: () => void;
}

/** Takes the place of the switch while nobody can say how much Zelk Cash there is. */
export const ZelkCashNotLoaded = ({ cash, onTurnOff }: Props) => (
  <BalanceNotLoaded
    balance="balance"
    title="Zelk Cash"
    isRetrying={cash.isFetching}
    onRetry={cash.refetch}
    onTurnOff={onTurnOff}
  />
);
