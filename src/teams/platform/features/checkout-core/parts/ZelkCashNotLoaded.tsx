import type { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';

interface Props {
  cash: Pick<ReturnType<typeof useZelkCash>, 'isFetching' | 'refetch'>;
}

/** Takes the place of the switch while nobody can say how much Zelk Cash there is. */
export const ZelkCashNotLoaded = ({ cash }: Props) => (
  <ItemRow
    icon="money-regular"
    title="Zelk Cash"
    note="We couldn’t check your balance."
    trailing={<RetryButton size="small" color="secondary" isLoading={cash.isFetching} onRetry={cash.refetch} />}
  />
);
