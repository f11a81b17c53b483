import { createStack } from '@app/navigation/create-stack';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { formatAccountName } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import {
  CardPaymentFlowProvider,
  useCardPaymentFlow,
  useCardPaymentStepViewedAnalytics,
  useRegisterCardPaymentStackNavigation,
} from '../CardPaymentFlowProvider';
import { PayFromPage } from '../parts/bank-accounts';
import { DuplicatePaymentConfirmSheet } from '../parts/DuplicatePaymentConfirmSheet';
import { CancelPaymentSheet, DetailFields } from '../parts/payment-sheets';
import { formatPaymentAmount, getZelkCardProductDisplayName } from '../rules';
import { CardPaymentRoutes } from '../types';
import { PaymentFlowAmountScreen } from './PaymentFlowAmountScreen';
import { PaymentFlowConfirmScreen } from './PaymentFlowConfirmScreen';

function PaymentFlowPayFromScreen() {
  useRegisterCardPaymentStackNavigation();
  useCardPaymentStepViewedAnalytics('pay-from');
  const { bankAccountId, setBankAccountId, goTo } = useCardPaymentFlow();
  return (
    <PayFromPage
      selectedAccountId={bankAccountId}
      onSelectBankAccountId={setBankAccountId}
      onContinue={() => goTo(CardPaymentRoutes.Confirm)}
    />
  );
}

function PaymentFlowSuccessScreen() {
  useRegisterCardPaymentStackNavigation();
  useCardPaymentStepViewedAnalytics('success');
  const { cardId, receipt, close } = useCardPaymentFlow();
  const card = useGetZelkCardQuery({ cardId }).currentData;
  const [isCanceling, setIsCanceling] = useState(false);
  if (!receipt) return null;
  const isScheduled = receipt.status === 'SCHEDULED';
  return (
    <ResultPage
      status="success"
      title={isScheduled ? 'Payment scheduled' : 'Payment submitted'}
      amount={formatPaymentAmount(receipt)}
      text={
        isScheduled
          ? 'You can cancel it any time before its date.'
          : 'It can take up to two days to show up at your bank.'
      }
      onDone={close}
    >
      <DetailFields payment={receipt}>
        <ValueLine
          label="To"
          value={formatAccountName(getZelkCardProductDisplayName(card?.cardProduct), card?.cardNumberLast4)}
        />
      </DetailFields>
      {isScheduled && receipt.paymentId !== '' && (
        <Box flexDirection="row" justifyContent="center">
          <ButtonLink content="Cancel this payment" onPress={() => setIsCanceling(true)} />
          <CancelPaymentSheet
            show={isCanceling}
            payment={receipt}
            onClose={close}
            onKeep={() => setIsCanceling(false)}
          />
        </Box>
      )}
    </ResultPage>
  );
}

const Stack = createStack();

/** Once paid, only the result remains, so the browser's history can't bring back a review that was submitted. */
function CardPaymentNavigator() {
  const { receipt } = useCardPaymentFlow();
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      {receipt ? (
        <Stack.Screen name={CardPaymentRoutes.Success} component={PaymentFlowSuccessScreen} />
      ) : (
        <>
          <Stack.Screen name={CardPaymentRoutes.Amount} component={PaymentFlowAmountScreen} />
          <Stack.Screen name={CardPaymentRoutes.PayFrom} component={PaymentFlowPayFromScreen} />
          <Stack.Screen name={CardPaymentRoutes.Confirm} component={PaymentFlowConfirmScreen} />
        </>
      )}
    </Stack.Navigator>
  );
}

export default function CardPaymentScreen({ route }: ScreenProps<'CardPaymentScreen'>) {
  const { cardId } = route.params;
  return (
    <CardPaymentFlowProvider key={cardId} cardId={cardId}>
      <CardPaymentNavigator />
      <DuplicatePaymentConfirmSheet />
    </CardPaymentFlowProvider>
  );
}
