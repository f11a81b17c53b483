import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { useScheduledPayments } from '../requests';
import { getScheduledPaymentItemCount, nextDayOf } from '../rules';
import { useCardPaymentLookUp } from '../use-card-payment';
import { useUncoveredDueDate } from '../use-uncovered-due-date';
import { useBankAccount, useBankAccountText } from './bank-accounts';
import { AutopayNavRow, ScheduledPaymentsNavRow } from './ScheduledPaymentsNavRow';

export function OpenPaymentNotice({ cardId }: { cardId: string }) {
  const submission = useCardPaymentLookUp(cardId);
  return (
    <OpenAttemptNotice
      submission={submission}
      noun="card payment"
      advice="Check your card activity before you pay again."
    />
  );
}

/** The last rows of the card page's summary. */
export function CardPaymentRows({ cardId }: { cardId: string }) {
  const { navigateTo } = useZelkNavigation();
  const { currentData } = useScheduledPayments(cardId);
  const { currentData: account } = useCardAccount(cardId);
  const { autopay, scheduledPayments } = currentData ?? {};
  const lacksBankAccount = useBankAccountText(autopay?.bankAccountId).isUnavailable;
  const isRelinkDue = needsRelink(useBankAccount(autopay?.bankAccountId));
  const nextDay = nextDayOf(autopay);
  const uncoveredDueDate = useUncoveredDueDate(cardId, account, autopay, scheduledPayments);
  if (!currentData) return null;
  const isOn = autopay !== undefined;

  function getOnLabel() {
    if (lacksBankAccount) return 'Autopay needs a bank account';
    if (isRelinkDue) return 'Relink your bank account for autopay';
    // The summary above names a payment that is due before.
    if (!nextDay || !uncoveredDueDate) return 'Autopay is on';
    if (nextDay <= uncoveredDueDate) return 'Autopay pays less than the minimum';
    return `Autopay pays next on ${formatCalendarDate(nextDay, 'MMM D')}`;
  }

  return (
    <Box mt="between-2xs" style={{ marginBottom: -12 }}>
      <Divider />
      <AutopayNavRow
        label={isOn ? getOnLabel() : 'Set up autopay'}
        onPress={() => navigateTo('CardAutopayScreen', { cardId })}
      />
      <ScheduledPaymentsNavRow
        flavor="wallet"
        isEnrolledInAutopay={isOn}
        scheduledPaymentsCount={getScheduledPaymentItemCount(currentData)}
        onPress={() => navigateTo('CardScheduledPaymentScreen', { cardId })}
      />
    </Box>
  );
}
