import { credit_strings } from '@core/features/loyalty-credits/texts';
import { formatCents } from '@core/services/format/money';
import { useClock } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Amount } from '@kit/typography/Amount';
import { Label } from '@kit/typography/families';
import { useZelkCashBalance } from '../use-zelk-cash-balance';

const texts = credit_strings.ZELK_CASH_BALANCE;

export function ZelkCashBalance() {
  const { balance, ...query } = useZelkCashBalance();
  const label = useClock(() => texts.WIDGET_LABEL);
  const expiration = useClock(() => texts.WIDGET_FOOTER);
  return (
    <Box gap="between-2xs" testID="zelk-cash-balance">
      <Label.Md color={SECONDARY_COLOR}>{label}</Label.Md>
      <QueryView
        query={{ ...query, currentData: balance }}
        errorTitle="We couldn’t load your balance"
        loading={
          <LoadingState>
            <Skeleton width="45%" height={76} />
          </LoadingState>
        }
      >
        {(cents) => (
          <>
            <Amount>{formatCents(cents)}</Amount>
            {cents > 0 && <Secondary.Xs>{expiration}</Secondary.Xs>}
          </>
        )}
      </QueryView>
    </Box>
  );
}
