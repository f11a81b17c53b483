import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { DelinquencyBanner } from '@app/shared/wallet/delinquency';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import { AmountField } from '@app/teams/consumer/features/card-payment/parts/AmountField';
import {
  PayFromPage,
  PaymentMethodBlock,
  useBankAccount,
  useBankAccountName,
  useBankAccountText,
} from '@app/teams/consumer/features/card-payment/parts/bank-accounts';
import { DurationCalendar } from '@app/teams/consumer/features/card-payment/parts/DurationCalendar';
import {
  daysBetween,
  formatScheduledPaymentDate,
  getAutopayAmountTypeLabel,
  isBillPaid,
  nextDayOf,
  paymentToday,
  shiftDay,
  toPaymentDate,
} from '@app/teams/consumer/features/card-payment/rules';
import type { CardAutopay } from '@app/teams/consumer/features/card-payment/types';
import { useUncoveredDueDate } from '@app/teams/consumer/features/card-payment/use-uncovered-due-date';
import { delinquencyOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ConfirmButton, ReviewPage } from '@kit/screen/ReviewPage';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useAutopayStep, useCardAutopayFlow } from '../CardAutopayFlowProvider';
import {
  AUTOPAY_AMOUNT_SECTIONS,
  CardAutopayRoutes,
  describeTiming,
  firstAutopayOf,
  MAX_AUTOPAY_DAYS_BEFORE_DUE,
} from '../rules';

const AMOUNT_NOTES = {
  MINIMUM_PAYMENT_DUE: 'Stay on time. Interest applies to the rest.',
  STATEMENT_BALANCE: 'Pay in full and avoid interest on purchases.',
  FIXED_AMOUNT: 'Pay the same amount every month.',
};

function AutopaySummary({ autopay }: { autopay: CardAutopay }) {
  const bankAccount = useBankAccountText(autopay.bankAccountId);
  const { account } = useCardAutopayFlow();
  const { amountType, nextPaymentAt } = autopay;
  const dayLabel = isBillPaid(account, amountType, nextPaymentAt) ? 'Nothing due on' : 'Next payment';
  return (
    <RowGroup>
      <ItemRow
        icon="currency-dollar-regular"
        title={getAutopayAmountTypeLabel(amountType, autopay.amount)}
        note="Every month"
      />
      <ItemRow
        icon="calendar-regular"
        title={describeTiming(autopay.daysBeforeDue)}
        note={nextPaymentAt && `${dayLabel} ${formatScheduledPaymentDate(nextPaymentAt)}`}
      />
      <ItemRow
        icon="bank-regular"
        title={bankAccount.text}
        note={bankAccount.isUnavailable ? 'Edit autopay to choose another one.' : undefined}
      />
    </RowGroup>
  );
}

export function ActiveStep() {
  const {
    autopay,
    goTo,
    isTurnOffSheetOpen,
    setTurnOffSheetOpen,
    turnOffError,
    isTurningOff,
    handleConfirmTurnOffAutopay,
  } = useAutopayStep('active');
  const lacksBankAccount = useBankAccountText(autopay?.bankAccountId).isUnavailable;
  const account = useBankAccount(autopay?.bankAccountId);
  const edit = () => goTo(CardAutopayRoutes.Amount);
  if (!autopay)
    return (
      <Page
        heading="Autopay is off"
        description="You’ll need to pay your bill yourself by each due date."
        footer={<Button content="Set up autopay" size="large" behavior="fill" onPress={edit} />}
      />
    );
  return (
    <Page
      heading="Autopay is on"
      description={lacksBankAccount ? undefined : 'We’ll pay your card bill automatically.'}
      footer={
        <>
          <Button content="Edit autopay" size="large" behavior="fill" onPress={edit} />
          <Button
            content="Turn off autopay"
            size="large"
            behavior="fill"
            treatment="ghost"
            onPress={() => setTurnOffSheetOpen(true)}
          />
        </>
      }
    >
      {lacksBankAccount && (
        <NotificationBanner
          type="warning"
          leftIconName="warning-regular"
          description="Autopay can’t pay until you choose another bank account."
        />
      )}
      <RelinkNotice account={account} />
      <UncoveredBillNotice autopay={autopay} />
      <AutopaySummary autopay={autopay} />
      <ConfirmDialog
        show={isTurnOffSheetOpen}
        title="Turn off autopay?"
        text="You’ll need to pay your bill yourself by each due date."
        action={{ label: 'Turn off', isLoading: isTurningOff, onPress: () => void handleConfirmTurnOffAutopay() }}
        error={turnOffError}
        onClose={() => setTurnOffSheetOpen(false)}
      />
    </Page>
  );
}

export function AmountStep() {
  const { form, amount, edit, goTo } = useAutopayStep('amount');
  return (
    <Page
      heading="Choose your autopay amount"
      description="We’ll pay this toward your card every month."
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          offReason={(!form.amountType && 'Choose an amount') || (amount === 0 && 'Enter an amount')}
          onPress={() => goTo(CardAutopayRoutes.PayFrom)}
        />
      }
    >
      <ChoiceGroup label="Autopay amount">
        {AUTOPAY_AMOUNT_SECTIONS.map(({ id, name }) => (
          <ChoiceRow
            key={id}
            title={name}
            note={AMOUNT_NOTES[id]}
            isSelected={form.amountType === id}
            onPress={() => edit({ amountType: id })}
          />
        ))}
      </ChoiceGroup>
      {form.amountType === 'FIXED_AMOUNT' && (
        <AmountField
          value={form.typedAmount}
          hint="If your minimum payment is higher, you’ll need to pay the difference."
          onChange={(typedAmount) => edit({ typedAmount })}
        />
      )}
    </Page>
  );
}

export function PayFromStep() {
  const { form, edit, goTo } = useAutopayStep('pay-from');
  return (
    <PayFromPage
      selectedAccountId={form.bankAccountId}
      onSelectBankAccountId={(bankAccountId) => edit({ bankAccountId })}
      onContinue={() => goTo(CardAutopayRoutes.Confirm)}
    />
  );
}

/** Autopay may have been turned on too late for the current bill, have failed to pay it, or pay too little. */
function UncoveredBillNotice({ autopay }: { autopay: CardAutopay }) {
  const { cardId, account, scheduledPayments } = useCardAutopayFlow();
  const dueDate = useUncoveredDueDate(cardId, account, autopay, scheduledPayments);
  if (account && delinquencyOf(account).showOverduePayment) return <DelinquencyBanner account={account} />;
  if (!account || !dueDate) return null;
  const minimum = `${formatCardAmount(account.minimumPaymentDue.amount)}, due ${formatCalendarDate(dueDate, 'MMMM D')}.`;
  const isTooLittle = (nextDayOf(autopay) ?? '') <= dueDate;
  return (
    <NotificationBanner
      type="warning"
      leftIconName="warning-regular"
      title={isTooLittle ? 'Autopay won’t cover your minimum payment' : 'Autopay will pay your next bill'}
      description={
        isTooLittle
          ? `Your minimum payment is ${minimum} You’ll need to pay the difference.`
          : `You still need to pay at least ${minimum}`
      }
    />
  );
}

export function ConfirmStep() {
  const { start, autopay, form, amount, edit, save, isSaving, error } = useAutopayStep('confirm');
  const goBack = useNavigationGoBack();
  const { ref, open, close } = useZelkSheet();
  const bankAccount = useBankAccountName(form.bankAccountId);
  const today = useClock(paymentToday);
  if (!start || !form.amountType) return null;
  const first = start.nextDueDate ? firstAutopayOf(start.nextDueDate, form.daysBeforeDue, today) : undefined;

  function pick(picked: string, dueDate: string) {
    edit({ daysBeforeDue: daysBetween(picked, dueDate) });
    close();
  }

  return (
    <ReviewPage
      title="Review autopay"
      total={
        <Box alignItems="center" gap="between-3xs" py="padding-md">
          <Secondary.Xs>Every month you pay</Secondary.Xs>
          <Strong.Lg mask>{getAutopayAmountTypeLabel(form.amountType, amount)}</Strong.Lg>
        </Box>
      }
      confirm={
        <ConfirmButton
          content={autopay ? 'Save changes' : 'Turn on autopay'}
          offReason={(!bankAccount && 'Choose a bank account') || (amount === 0 && 'Go back to enter an amount')}
          error={error}
          isLoading={isSaving}
          onPress={() => void save()}
        />
      }
    >
      <PaymentMethodBlock
        selectedAccountId={form.bankAccountId}
        onSelectBankAccountId={(bankAccountId) => edit({ bankAccountId })}
        isDisabled={isSaving}
        onPressChange={goBack}
      />
      <RowGroup title="Payment date">
        <LinkRow
          icon="calendar-regular"
          title={describeTiming(form.daysBeforeDue)}
          note={first ? `Starting ${formatCalendarDate(first.day, 'MMM D, YYYY')}` : 'Starting with your first bill'}
          isDisabled={isSaving || !first}
          onPress={open}
        />
      </RowGroup>
      <UncoveredBillNotice
        autopay={{
          amountType: form.amountType,
          amount,
          nextPaymentAt: first && toPaymentDate(first.day).toISOString(),
        }}
      />
      <Secondary.Xs>
        You authorize a monthly debit from this account until you turn autopay off. We’ll never take more than your card
        balance.
      </Secondary.Xs>
      <TitledSheet
        ref={ref}
        title="Choose your autopay day"
        description={`Pay on your due date or up to ${MAX_AUTOPAY_DAYS_BEFORE_DUE} days before.`}
      >
        {first && (
          <DurationCalendar
            selected={first.day}
            minDay={shiftDay(first.dueDate, -MAX_AUTOPAY_DAYS_BEFORE_DUE)}
            maxDay={first.dueDate}
            dueDate={first.dueDate}
            onSelect={(picked) => pick(picked, first.dueDate)}
          />
        )}
      </TitledSheet>
    </ReviewPage>
  );
}

export function SuccessStep() {
  const { saved, close } = useAutopayStep('success');
  return (
    <ResultPage status="success" title="Autopay is set" text="You can change it or turn it off anytime." onDone={close}>
      {saved && <AutopaySummary autopay={saved} />}
      {saved && <UncoveredBillNotice autopay={saved} />}
    </ResultPage>
  );
}
