import type { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';

interface Props {
  cash: Pick<ReturnType<typeof useZelkCash>, 'isFetching' | 'refetch'>;
  /** Of Zelk Cash that the member had turned on. */
  onTurnOff?: () => void;
}

/** Takes the place of the switch while nobody can say how much Zelk Cash there is. */
export const ZelkCashNotLoaded = ({ cash, onTurnOff }: Props) => (
  <ItemRow
    icon="money-regular"
    title="Zelk Cash"
    note="We couldn’t check your balance."
    trailing={
      <Box alignItems="center" gap="between-2xs">
        <RetryButton size="small" color="secondary" isLoading={cash.isFetching} onRetry={cash.refetch} />
        {onTurnOff && (
          <ButtonLink
            content="Turn off"
            size="small"
            accessibilityLabel="Turn off Zelk Cash"
            onPress={onTurnOff}
            style={{ alignSelf: 'center' }}
          />
        )}
      </Box>
    }
  />
);
