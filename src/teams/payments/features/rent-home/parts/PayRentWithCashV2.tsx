import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useSelector } from 'react-redux';

/** Explains how to pay in cash, where the property accepts it. */
export function PayRentWithCashV2() {
  const acceptsCash = useSelector(selectAcceptablePaymentMethods).includes('CASH');
  const home = useSelector(selectResidentUnit);
  const { ref, open, close } = useZelkSheet();
  if (!acceptsCash) return null;
  const lines = [
    { label: 'Pay to', value: home?.propertyManagerName },
    { label: 'Unit', value: home?.name },
    { label: 'Resident code', value: home?.residentCode },
  ].filter(({ value }) => value);
  return (
    <>
      <ButtonLink size="small" content="Pay with cash" onPress={open} />
      <SheetPartial ref={ref} accessibilityLabel="Pay with cash">
        <Box gap="between-lg">
          <Heading.Md>Pay with cash</Heading.Md>
          <Secondary.Md>
            Your property accepts cash. Give your property manager these details when you pay, and keep your receipt.
          </Secondary.Md>
          <SummaryList size="small" items={lines} />
          <Button content="Got it" size="large" behavior="fill" onPress={close} />
        </Box>
      </SheetPartial>
    </>
  );
}
