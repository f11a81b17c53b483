import { nextRunDate } from '@core/features/autopay/schedule';
import { useTodayInET } from '@core/features/mortgage/eastern-time';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { StyleSheet } from 'react-native';
import { getPaymentDateWarning, PAYMENT_DATE_COPY, type ScheduledPaymentKind } from '../payment-date';

const DAYS = Array.from({ length: 31 }, (_, index) => index + 1);
const DAY_LABELS = { checkAutoPay: 'Day of the month to pay' };

interface DayProps {
  selectedDay: number;
  onChangeDay: (day: number) => void;
}

interface LastPayment {
  /** YYYY-MM-DD. A month that was paid isn't paid again, whatever day is chosen. */
  lastPaymentDate?: string;
}

export const DaySelector = ({ selectedDay, onChangeDay, variant }: DayProps & { variant: keyof typeof DAY_LABELS }) => (
  <ChipMenu
    content={`${getNumberWithOrdinal(selectedDay)} of the month`}
    accessibilityHint={DAY_LABELS[variant]}
    menuData={DAYS.map((day) => ({ id: day, label: getNumberWithOrdinal(day), variant: 'select-check' }))}
    selectedIds={[selectedDay]}
    onMenuSelect={(day) => onChangeDay(Number(day))}
  />
);

export const DaySelectorRow = ({
  selected,
  selectedDay,
  nextPaymentLabel,
  lastPaymentDate,
  onChangeDay,
}: DayProps & LastPayment & { selected: number; nextPaymentLabel: string }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-md">
    <DaySelector selectedDay={selected} onChangeDay={onChangeDay} variant="checkAutoPay" />
    <Box borderColor="element/foreground/contour/outline-alternate" pl="padding-xl" style={styles.next}>
      <Paragraph.Sm color={SECONDARY_COLOR}>{nextPaymentLabel}</Paragraph.Sm>
      <Paragraph.Md aria-live="polite" color={SECONDARY_COLOR}>
        {formatCalendarDate(nextRunDate(selectedDay, lastPaymentDate, useTodayInET()), 'MMM D, YYYY')}
      </Paragraph.Md>
    </Box>
  </Box>
);

/** The day on which a monthly check or mortgage payment is sent. */
export default function PaymentDate({ kind, ...day }: DayProps & LastPayment & { kind: ScheduledPaymentKind }) {
  const copy = useHousingCopyFor('shared.paymentDate', PAYMENT_DATE_COPY);
  const warning = getPaymentDateWarning(kind, day.selectedDay, copy);
  return (
    <Box gap="between-sm">
      <DaySelectorRow {...day} selected={day.selectedDay} nextPaymentLabel={copy.nextPaymentLabel} />
      <SpokenMessage text={warning} />
      {warning && <Secondary.Xs>{warning}</Secondary.Xs>}
    </Box>
  );
}

const styles = StyleSheet.create({ next: { borderStartWidth: 1 } });
