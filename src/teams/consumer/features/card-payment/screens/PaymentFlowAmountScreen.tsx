import { DelinquencyBanner } from '@app/shared/wallet/delinquency';
import { delinquencyOf, dueDateOf, overdueOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import type { CardAccount } from '@core/features/zelk-card/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import {
  useCardPaymentFlow,
  useCardPaymentStepViewedAnalytics,
  useRegisterCardPaymentStackNavigation,
} from '../CardPaymentFlowProvider';
import { AmountField } from '../parts/AmountField';
import { OpenPaymentNotice } from '../parts/CardPaymentRows';
import { PayoffNotes } from '../parts/PayoffNotes';
import { ScheduledPaymentsNavRow } from '../parts/ScheduledPaymentsNavRow';
import { useScheduledPayments } from '../requests';
import { amountOnAccount, getAmountProblem, getScheduledPaymentAmountLabel, paymentToday } from '../rules';
import { CardPaymentRoutes } from '../types';

const ACCOUNT_AMOUNTS = ['MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'CURRENT_BALANCE'] as const;

function dueText(account: CardAccount, today: string): string | undefined {
  if (delinquencyOf(account).showDueDateOverdue) return 'Your payment is due now.';
  if (account.currentBalance.amount <= 0) return undefined;
  const dueDate = dueDateOf(account);
  // The service may take a while to call a payment overdue.
  const verb = dueDate && dueDate < today ? 'was' : 'is';
  if (dueDate) return `Your payment ${verb} due ${formatCalendarDate(dueDate, 'MMMM D')}.`;
  if (account.minimumPaymentDue.amount > 0) return undefined;
  if (account.remainingStatementBalance.amount > 0) return 'You’ve paid the minimum for this statement.';
  return 'Nothing is due right now, but you can pay ahead.';
}

function amountNote(amount: number, overdue = 0): string {
  if (overdue === 0) return formatCardAmount(amount);
  if (overdue === amount) return `${formatCardAmount(amount)} overdue`;
  return `${formatCardAmount(amount)}, with ${formatCardAmount(overdue)} overdue`;
}

function PaymentAmountBlock({ account }: { account: CardAccount }) {
  const { selectedOption, setSelectedOption } = useCardPaymentFlow();
  const [typed, setTyped] = useState(selectedOption?.id === 'FIXED_AMOUNT' ? String(selectedOption.amount || '') : '');
  const balance = account.currentBalance.amount;
  const overdue = delinquencyOf(account).showOverduePayment ? overdueOf(account) : 0;

  function chooseFixed(text: string) {
    setTyped(text);
    setSelectedOption({ id: 'FIXED_AMOUNT', amount: Number(text) || 0 });
  }

  return (
    <>
      <ChoiceGroup label="Amount">
        {ACCOUNT_AMOUNTS.map((id) => {
          const amount = amountOnAccount(account, id);
          return (
            <ChoiceRow
              key={id}
              title={getScheduledPaymentAmountLabel(id)}
              note={<Secondary.Sm mask>{amountNote(amount, id === 'MINIMUM_PAYMENT_DUE' ? overdue : 0)}</Secondary.Sm>}
              isDisabled={amount <= 0}
              isSelected={selectedOption?.id === id}
              onPress={() => setSelectedOption({ id, amount })}
            />
          );
        })}
        <ChoiceRow
          title={getScheduledPaymentAmountLabel('FIXED_AMOUNT')}
          isSelected={selectedOption?.id === 'FIXED_AMOUNT'}
          onPress={() => chooseFixed(typed)}
        />
      </ChoiceGroup>
      {selectedOption?.id === 'FIXED_AMOUNT' && (
        <AmountField value={typed} onChange={chooseFixed} hasError={selectedOption.amount > balance} />
      )}
    </>
  );
}

/** The day counts for the whole statement, also once its minimum is paid. */
function AprSection({ account, today }: { account: CardAccount; today: string }) {
  const { purchaseAprPct: aprPct, paymentDueDate = '', remainingStatementBalance } = account;
  const isAhead = remainingStatementBalance.amount > 0 && paymentDueDate >= today;
  const day = isAhead ? formatCalendarDate(paymentDueDate, 'MMMM D') : 'the due date';
  return (
    <Secondary.Xs>
      {`Pay your statement balance by ${day} to avoid interest on purchases.`}
      {aprPct === undefined ? '' : ` Your purchase APR is ${aprPct}%.`}
    </Secondary.Xs>
  );
}

export function PaymentFlowAmountScreen() {
  useRegisterCardPaymentStackNavigation();
  useCardPaymentStepViewedAnalytics('amount');
  const { navigateTo } = useZelkNavigation();
  const { cardId, account, selectedOption, goTo } = useCardPaymentFlow();
  const scheduled = useScheduledPayments(cardId);
  const isWaiting = useBriefWait(scheduled.isLoading);
  const summary = account.currentData;
  const balance = summary?.currentBalance.amount ?? 0;
  const today = useClock(paymentToday);
  return (
    <Page
      heading="Pay your card"
      description={summary && dueText(summary, today)}
      testID="card-payment"
      footer={
        balance > 0 && (
          <Button
            content="Continue"
            size="large"
            behavior="fill"
            offReason={getAmountProblem(selectedOption, balance)}
            onPress={() => goTo(CardPaymentRoutes.PayFrom)}
          />
        )
      }
    >
      <OpenPaymentNotice cardId={cardId} />
      {summary && <DelinquencyBanner account={summary} />}
      <ScheduledPaymentsNavRow
        flavor="payment"
        scheduledPaymentsData={scheduled.currentData}
        isLoading={scheduled.isLoading}
        onPress={() => navigateTo('CardScheduledPaymentScreen', { cardId })}
      />
      {/* The row above would move another amount under the finger when it comes or goes. */}
      {isWaiting ? (
        <LoadingRowGroup count={4} />
      ) : (
        <QueryView
          query={account}
          errorTitle="We couldn’t load your balance"
          loading={<LoadingRowGroup count={4} />}
          isEmpty={() => balance <= 0}
          empty={
            <EmptyState
              icon="check-circle-regular"
              title="You’re all paid up"
              text={
                balance < 0
                  ? `Your card has a credit of ${formatCardAmount(-balance)}.`
                  : 'There’s no balance on your card.'
              }
            />
          }
        >
          {(loaded) => (
            <>
              <PaymentAmountBlock account={loaded} />
              <PayoffNotes cardId={cardId} balance={balance} />
              <AprSection account={loaded} today={today} />
            </>
          )}
        </QueryView>
      )}
    </Page>
  );
}
