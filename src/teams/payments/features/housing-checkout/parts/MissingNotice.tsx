import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { MissingForPayment } from '../submission/use-rent-payment-quote';

/** Why the main button is off until the total is known. */
export const CALCULATING = 'Calculating your total';
export const PRICE_FAILED = 'Try again to see your total';

interface Props {
  waitsFor?: MissingForPayment;
  feeError?: unknown;
  retry: () => void;
  payWithoutRentCredit: () => void;
}

/** What could not be read, so that nobody pays an amount they don't know. */
export function MissingNotice({ waitsFor, feeError, retry, payWithoutRentCredit }: Props) {
  const isCredit = waitsFor === 'rentCredit';
  const creditName = useHousingCreditName() ?? 'Payment credit';
  return (
    <Box role="alert" bg="validation/background/warning-container" radius="radius-lg" p="padding-3xl" gap="between-md">
      <Box gap="between-2xs">
        <Strong.Xxs>{`We couldn’t load ${isCredit ? `your ${creditName.toLowerCase()}` : 'the fee'}`}</Strong.Xxs>
        <Paragraph.Sm>
          {isCredit
            ? 'You can pay without it now and use it on your next payment.'
            : getErrorMessage(feeError, 'You can pay once we’ve confirmed the fee.')}
        </Paragraph.Sm>
      </Box>
      <Row style={styles.actions}>
        <RetryButton size="small" onRetry={retry} />
        {isCredit && <Button content="Pay without it" size="small" color="secondary" onPress={payWithoutRentCredit} />}
      </Row>
    </Box>
  );
}

const styles = StyleSheet.create({ actions: { gap: 8, flexWrap: 'wrap' } });
