import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { validateMortgageDate } from '@core/features/mortgage/dates';
import { formatDate } from '@core/services/time/date-pattern';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { type ReactNode, useState } from 'react';
import { sameDayPaymentMessage } from '../../mortgage/texts';
import { type DatePickerProps, MortgageDatePicker } from './MortgageDatePicker';

export const PaymentDateSectionLoader = () => (
  <Box gap="between-sm">
    <Skeleton width={120} height={20} />
    <Card layout="dense">
      <Skeleton width="60%" height={16} />
      <Skeleton width="40%" height={14} />
    </Card>
  </Box>
);

export const SameDayPaymentNotice = () => (
  <NotificationBanner
    leftIconName="warning-regular"
    description={sameDayPaymentMessage}
    customColors={{
      backgroundColor: 'validation/background/warning-container',
      contentColor: 'validation/foreground/content/on-warning-container',
    }}
  />
);

interface Props extends DatePickerProps {
  title: string;
  /** What the chosen day means. */
  children?: ReactNode;
}

/** The chosen day, which opens into a calendar. It starts open when no day is chosen. */
export default function PaymentDateSection({ title, children, ...picker }: Props) {
  const { date, rules } = picker;
  const [isOpen, setOpen] = useState(date === undefined);
  const { errorMessage } = validateMortgageDate({ ...rules, date });
  return (
    <Box gap="between-sm">
      <RowGroup title={title}>
        <ItemRow
          icon="calendar-blank-regular"
          title={date ? formatDate(date, 'ddd, MMMM D, YYYY') : 'Select a date'}
          note="Eastern time"
          trailing={
            <Icon token={isOpen ? 'caret-up-bold' : 'caret-down-bold'} size="content-xs" color={SECONDARY_COLOR} />
          }
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        />
        {isOpen && (
          <Box py="padding-xl">
            <MortgageDatePicker {...picker} />
          </Box>
        )}
      </RowGroup>
      {errorMessage ? <ErrorText>{errorMessage}</ErrorText> : children}
    </Box>
  );
}
