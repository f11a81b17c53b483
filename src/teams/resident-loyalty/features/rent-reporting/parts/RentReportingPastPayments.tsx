import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useGetPastPaymentsQuery } from '../requests';

interface Props {
  form: RentReportingForm;
  onChange: (form: RentReportingForm) => void;
}

export function RentReportingPastPayments({ form, onChange }: Props) {
  const { ref, open, close } = useZelkSheet();
  const { leaseStartDate, monthlyRent, dueDate, enrollInPastPaymentHistory = false } = form;
  const skip = !leaseStartDate || !monthlyRent || !dueDate;
  const query = useGetPastPaymentsQuery({ leaseStartDate, monthlyRent, dueDate }, { skip });
  if (skip) return null;
  return (
    <>
      <RowGroup>
        <SwitchRow
          title="Report past payments"
          note="Add up to 24 months from this lease"
          isOn={enrollInPastPaymentHistory}
          onChange={(isOn) => onChange({ ...form, enrollInPastPaymentHistory: isOn })}
        />
        {enrollInPastPaymentHistory && <LinkRow title="See which payments" onPress={open} />}
      </RowGroup>
      <SheetPartial ref={ref} accessibilityLabel="Past payments">
        <Box gap="between-lg">
          <Heading.Md>Past payments</Heading.Md>
          <Secondary.Md>We’ll add these to your credit history. We may ask you to verify some of them.</Secondary.Md>
          <QueryView
            query={query}
            errorTitle="We couldn’t load your past payments"
            isEmpty={({ payments }) => payments.length === 0}
            empty={<EmptyState icon="receipt-regular" title="No past payments on this lease yet" />}
          >
            {({ payments }) => (
              <Box gap="between-sm">
                {payments.map(({ dueOn, amount }) => (
                  <ValueLine
                    key={dueOn}
                    label={formatCalendarDate(dueOn, 'MMMM YYYY')}
                    value={toCurrencyString(amount)}
                  />
                ))}
              </Box>
            )}
          </QueryView>
          <Button content="Got it" size="large" behavior="fill" onPress={close} />
        </Box>
      </SheetPartial>
    </>
  );
}
