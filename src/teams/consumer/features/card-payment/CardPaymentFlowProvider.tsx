import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { getQueryError } from '@core/services/errors/readers';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { KEY_REUSED } from '@core/services/submission/outcome';
import { useClock } from '@core/services/time/use-time';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useNavigation } from '@react-navigation/native';
import { createContext, type ReactNode, use, useState } from 'react';
import { trackStepViewed, useBindOnFocus, useStepNavigation, useStepViewed } from './flow-steps';
import { refusalBanner } from './refusal-banner';
import { useLazyGetCardIncompletePaymentsQuery } from './requests';
import {
  amountOnAccount,
  DUPLICATE_PAYMENT_CONFIRMATION_REQUIRED,
  DUPLICATE_PAYMENT_FALLBACK_MESSAGE,
  followAccount,
  getScheduledPaymentAmountLabel,
  paymentToday,
  toPaymentDay,
} from './rules';
import type { AmountOption, CardPaymentRoutes, CardScheduledPayment } from './types';
import { type PaymentOrder, useCardPayment } from './use-card-payment';

const FAILED = 'Something went wrong while submitting your payment';
const ALREADY_SENT = 'Your earlier payment went through. To pay again, start a new payment from your wallet.';

function usePaymentFlow(cardId: string) {
  const account = useCardAccount(cardId);
  const close = useNavigationGoBack();
  const navigation = useNavigation();
  const steps = useStepNavigation<keyof typeof CardPaymentRoutes>();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const reviewSheet = useZelkSheet();
  const [bankAccountId, setBankAccountId] = useState<string>();
  const [chosenOption, setSelectedOption] = useState<AmountOption>();
  // Another payment or purchase may post while the flow is open.
  const selectedOption =
    chosenOption && account.currentData ? followAccount(chosenOption, account.currentData) : chosenOption;
  const [pickedDate, setScheduledDate] = useState<Date>();
  // Once its day has come, the payment is made now.
  const today = useClock(paymentToday);
  const scheduledDate = pickedDate && toPaymentDay(pickedDate) > today ? pickedDate : undefined;
  // The order is kept because the form can be edited while a request runs.
  const [duplicate, setDuplicate] = useState<{ order: PaymentOrder; message: string }>();
  const [receipt, setReceipt] = useState<CardScheduledPayment>();
  const [getCardIncompletePayments, incompletePayments] = useLazyGetCardIncompletePaymentsQuery();

  // The service takes these amounts from the account, so they must still be what the button says.
  async function recheck({ option: { id, amount } }: PaymentOrder) {
    if (id === 'FIXED_AMOUNT') return undefined;
    const latest = amountOnAccount(await account.refetch().unwrap(), id);
    if (latest === amount) return undefined;
    return `Your ${getScheduledPaymentAmountLabel(id).toLowerCase()} is now ${formatCardAmount(latest)}.`;
  }
  const { submit, submitConfirmed, isSubmitting } = useCardPayment(cardId, recheck);
  const { error, setError } = useCheckoutError(undefined, {
    cardId: bankAccountId,
    details: [chosenOption, pickedDate],
  });
  const loadIncompletePayments = () => getCardIncompletePayments({ cardId });

  async function askAboutDuplicate(order: PaymentOrder, message: string) {
    await loadIncompletePayments();
    if (!navigation.isFocused()) return refusalBanner.show(`We didn’t send your payment. ${message}`);
    setDuplicate({ order, message });
    reviewSheet.open();
    trackStepViewed(WalletTrackingEvents.PAYMENT_FLOW_STEP_VIEWED, 'confirm-recent-payments');
  }

  function orderOfForm(): PaymentOrder | undefined {
    if (!cardId || !bankAccountId || !selectedOption) return undefined;
    if (selectedOption.id === 'FIXED_AMOUNT' && !(selectedOption.amount > 0)) return undefined;
    return { option: selectedOption, bankAccountId, scheduledAt: scheduledDate?.toISOString() };
  }

  async function submitPayment(isConfirmed = false) {
    const order = isConfirmed ? duplicate?.order : orderOfForm();
    if (!order) return;
    refusalBanner.clear();
    setError(undefined);
    const outcome = await (isConfirmed ? submitConfirmed : submit)(order);
    if (outcome.kind === 'accepted') {
      setReceipt(outcome.answer);
      showReceipt(order.scheduledAt ? 'Payment scheduled' : 'Payment submitted');
    }
    if (outcome.kind !== 'refused') return;
    const { error: refusal } = outcome;
    if (refusal.code === DUPLICATE_PAYMENT_CONFIRMATION_REQUIRED && !isConfirmed)
      return askAboutDuplicate(order, getQueryError(refusal, DUPLICATE_PAYMENT_FALLBACK_MESSAGE).message);
    const isSent = refusal.code === KEY_REUSED;
    const message = isSent ? ALREADY_SENT : getQueryError(refusal, FAILED).message;
    // The banner goes after a few seconds, and the button would look as if nothing had been tried.
    setError(message);
    if (isSent || !showRefusal('We didn’t send your card payment', message)) refusalBanner.show(message);
  }

  return {
    cardId,
    account,
    bankAccountId,
    setBankAccountId,
    selectedOption,
    setSelectedOption,
    scheduledDate,
    setScheduledDate,
    submitPayment,
    /** Why the last payment was refused. */
    error,
    isPayLoading: isSubmitting || incompletePayments.isFetching,
    duplicate,
    incompletePayments,
    loadIncompletePayments,
    reviewSheet,
    receipt,
    bindPaymentFlowNavigation: steps.bind,
    goTo: steps.goTo,
    close,
  };
}

const FlowContext = createContext<ReturnType<typeof usePaymentFlow> | undefined>(undefined);

export function CardPaymentFlowProvider({ cardId, children }: { cardId: string; children: ReactNode }) {
  const flow = usePaymentFlow(cardId);
  return <FlowContext value={flow}>{children}</FlowContext>;
}

export function useCardPaymentFlow() {
  const flow = use(FlowContext);
  if (!flow) throw new Error('useCardPaymentFlow must be used within CardPaymentFlowProvider');
  return flow;
}

export function useRegisterCardPaymentStackNavigation() {
  useBindOnFocus(useCardPaymentFlow().bindPaymentFlowNavigation);
}

export function useCardPaymentStepViewedAnalytics(step: string) {
  useStepViewed(WalletTrackingEvents.PAYMENT_FLOW_STEP_VIEWED, step);
}
