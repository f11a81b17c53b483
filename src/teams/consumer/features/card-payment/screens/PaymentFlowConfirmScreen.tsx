import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { delinquencyOf, dueDateOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardAccount } from '@core/features/zelk-card/types';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import {
  useCardPaymentFlow,
  useCardPaymentStepViewedAnalytics,
  useRegisterCardPaymentStackNavigation,
} from '../CardPaymentFlowProvider';
import { PaymentMethodBlock, useBankAccountName } from '../parts/bank-accounts';
import { DurationCalendar } from '../parts/DurationCalendar';
import {
  formatPaymentDateDisplay,
  getScheduledPaymentAmountLabel,
  MAX_DAYS_AHEAD,
  paymentToday,
  shiftDay,
  toPaymentDate,
  toPaymentDay,
} from '../rules';

function lateWarningOf(account: CardAccount | undefined, day: string, dueDate?: string): string | undefined {
  if (delinquencyOf(account).showDueDateOverdue) return 'Your account will stay overdue until this payment is made.';
  if (!dueDate || day <= dueDate) return undefined;
  return `This is after your ${formatCalendarDate(dueDate, 'MMMM D')} due date, so your payment will be late.`;
}

function PaymentDateBlock() {
  const { account, scheduledDate, setScheduledDate, isPayLoading } = useCardPaymentFlow();
  const { ref, open, close } = useZelkSheet();
  const today = useClock(paymentToday);
  const day = scheduledDate ? toPaymentDay(scheduledDate) : today;
  // East of New York, the member's own today may be tomorrow there.
  const dayText = scheduledDate ? formatCalendarDate(day, 'MMMM DD, YYYY') : formatPaymentDateDisplay();
  const summary = account.currentData;
  const dueDate = dueDateOf(summary);
  const warning = scheduledDate && lateWarningOf(summary, day, dueDate);

  function pick(picked: string) {
    setScheduledDate(toPaymentDate(picked));
    close();
  }

  return (
    <>
      <RowGroup title="Payment date">
        <LinkRow icon="calendar-regular" title={dayText} note="Change date" isDisabled={isPayLoading} onPress={open} />
      </RowGroup>
      {warning && <NotificationBanner type="warning" leftIconName="warning-regular" description={warning} />}
      <TitledSheet ref={ref} title="Choose a date" description="Payments are dated in Eastern Time.">
        <DurationCalendar
          selected={day}
          minDay={today}
          maxDay={shiftDay(today, MAX_DAYS_AHEAD)}
          dueDate={dueDate}
          onSelect={pick}
        />
      </TitledSheet>
    </>
  );
}

export function PaymentFlowConfirmScreen() {
  useRegisterCardPaymentStackNavigation();
  useCardPaymentStepViewedAnalytics('confirm');
  const goBack = useNavigationGoBack();
  const { selectedOption, bankAccountId, setBankAccountId, scheduledDate, isPayLoading, error, submitPayment } =
    useCardPaymentFlow();
  const bankAccount = useBankAccountName(bankAccountId);
  if (!selectedOption) return null;
  const { id } = selectedOption;
  const amount = formatCardAmount(selectedOption.amount);
  const when = scheduledDate
    ? `on ${formatCalendarDate(toPaymentDay(scheduledDate), 'MMMM DD, YYYY')}`
    : formatPaymentDateDisplay(undefined, false);
  return (
    <ReviewPage
      title="Review and pay"
      testID="card-payment-review"
      total={
        <ReviewTotal label={id === 'FIXED_AMOUNT' ? 'You pay' : getScheduledPaymentAmountLabel(id)} amount={amount} />
      }
      confirm={
        <ConfirmButton
          content={`${scheduledDate ? 'Schedule' : 'Pay'} ${amount}`}
          offReason={
            (!bankAccount && 'Choose a bank account') || (selectedOption.amount <= 0 && 'Go back to enter an amount')
          }
          error={error}
          isLoading={isPayLoading}
          onPress={() => void submitPayment()}
        />
      }
    >
      <PaymentMethodBlock
        selectedAccountId={bankAccountId}
        onSelectBankAccountId={setBankAccountId}
        isDisabled={isPayLoading}
        onPressChange={goBack}
      />
      <PaymentDateBlock />
      <Secondary.Xs>
        You authorize a one-time debit of {amount} from this account {when}.
      </Secondary.Xs>
    </ReviewPage>
  );
}
