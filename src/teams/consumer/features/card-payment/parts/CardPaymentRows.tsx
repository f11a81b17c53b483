import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { useScheduledPayments } from '../requests';
import { getScheduledPaymentItemCount } from '../rules';
import { useCardPaymentLookUp } from '../use-card-payment';
import { useBankAccountText } from './bank-accounts';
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
  const lacksBankAccount = useBankAccountText(currentData?.autopay?.bankAccountId).isUnavailable;
  if (!currentData) return null;
  const isOn = currentData.autopay !== undefined;
  const onLabel = lacksBankAccount ? 'Autopay needs a bank account' : 'Autopay is on';
  return (
    <Box mt="between-2xs" style={{ marginBottom: -12 }}>
      <Divider />
      <AutopayNavRow
        label={isOn ? onLabel : 'Set up autopay'}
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
