import type { HistoryEntry, PeriodStatus } from '@core/features/rent-reporting/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { AmountRow } from '@kit/screen/rows';
import type { ColorToken } from '@kit/theme/color-tokens';

const STATUSES: Partial<Record<PeriodStatus, { label: string; color?: ColorToken }>> = {
  REPORTED: { label: 'Reported', color: 'validation/foreground/content/success' },
  SCHEDULED: { label: 'In next report' },
  PAYMENT_VERIFICATION_REQUIRED: { label: 'Needs verification', color: 'validation/foreground/content/warning' },
  PAYMENT_VERIFICATION_PENDING: { label: 'In review' },
};

export const RentReportingPaymentItem = ({ entry: { dueOn, amount, status } }: { entry: HistoryEntry }) => (
  <AmountRow
    title={formatCalendarDate(dueOn, 'MMMM YYYY')}
    note={`Due ${formatCalendarDate(dueOn, 'MMM D')}`}
    amount={toCurrencyString(amount)}
    amountNote={STATUSES[status]?.label}
    amountNoteColor={STATUSES[status]?.color}
  />
);
