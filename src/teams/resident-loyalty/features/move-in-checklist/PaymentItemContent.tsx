import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { useStartPayment } from '@app/shared/home/use-start-payment';
import type { ChecklistItem } from '@core/features/move-in-checklist/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';

export function PaymentItemContent({
  item: { charges = [], completionTime },
  onLeave,
}: {
  item: ChecklistItem;
  onLeave: () => void;
}) {
  const paymentState = usePaymentButtons();
  const startPayment = useStartPayment();
  function pay() {
    onLeave();
    startPayment(paymentState);
  }
  return (
    <>
      <Box>
        {charges.map(({ id, description, amount }) => (
          <ValueLine key={id} label={description} value={toCurrencyString(amount ?? 0)} />
        ))}
        {completionTime && <ValueLine label="Completed" value={formatDate(new Date(completionTime), 'MMM D, YYYY')} />}
      </Box>
      {!completionTime && <Button behavior="fill" size="large" content="Pay now" onPress={pay} />}
    </>
  );
}
