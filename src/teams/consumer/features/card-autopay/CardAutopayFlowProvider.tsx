import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useBindOnFocus, useStepNavigation, useStepViewed } from '@app/teams/consumer/features/card-payment/flow-steps';
import { refusalBanner } from '@app/teams/consumer/features/card-payment/refusal-banner';
import { useScheduledPayments } from '@app/teams/consumer/features/card-payment/requests';
import { getAutopayAmountTypeLabel } from '@app/teams/consumer/features/card-payment/rules';
import type { CardAutopay } from '@app/teams/consumer/features/card-payment/types';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import type { AutopayPaymentAmountType } from '@core/features/zelk-card/vocabulary';
import { isAbortError } from '@core/services/errors/error-checks';
import { getQueryError } from '@core/services/errors/readers';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import { closeAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { useSubmission } from '@core/services/submission/use-submission';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { createContext, type ReactNode, use, useState } from 'react';
import { type AutopayTerms, useSaveCardAutopayMutation, useTurnOffCardAutopayMutation } from './requests';
import { type CardAutopayRoutes, nextDueDateOf } from './rules';

interface AutopayForm {
  amountType?: AutopayPaymentAmountType;
  typedAmount: string;
  bankAccountId?: string;
  daysBeforeDue: number;
}

const formOf = (autopay?: CardAutopay): AutopayForm => ({
  amountType: autopay?.amountType,
  typedAmount: autopay?.amount?.toFixed(2) ?? '',
  bankAccountId: autopay?.bankAccountId,
  daysBeforeDue: autopay?.daysBeforeDue ?? 0,
});

const isSame = (one: CardAutopay, other: CardAutopay) => hasSameContent(formOf(one), formOf(other));

function useAutopayFlow(cardId: string) {
  const close = useNavigationGoBack();
  const steps = useStepNavigation<keyof typeof CardAutopayRoutes>();
  const showReceipt = useReceipt();
  const account = useCardAccount(cardId);
  const scheduled = useScheduledPayments(cardId);
  const { loadingWallet } = useWallet();
  const [saveCardAutopay] = useSaveCardAutopayMutation();
  const [turnOffCardAutopay] = useTurnOffCardAutopayMutation();
  const turningOff = useTask();
  const [edits, setEdits] = useState<Partial<AutopayForm>>({});
  const [isTurnOffSheetOpen, setTurnOffSheetOpen] = useState(false);
  const [turnOffError, setTurnOffError] = useState<string>();

  // The flow keeps the set-up that it started with, read afresh: a cached one may have been changed elsewhere.
  const [start, setStart] = useState<{ autopay?: CardAutopay; nextDueDate?: string }>();
  const isFetching = scheduled.isFetching || account.isFetching || loadingWallet;
  if (!start && !isFetching && scheduled.isSuccess && account.currentData) {
    const { autopay } = scheduled.data;
    setStart({ autopay, nextDueDate: nextDueDateOf({ ...account.currentData, autopay }) });
  }

  /** What runs now: its next payment moves on while the flow is open, and another device may turn it off. */
  const autopay = scheduled.currentData?.autopay;
  const form = { ...formOf(start?.autopay), ...edits };
  const amount = form.amountType === 'FIXED_AMOUNT' ? Number(form.typedAmount) || 0 : undefined;

  const { error, setError } = useCheckoutError(undefined, { details: edits });
  const showRefusal = useRefusalNotice();
  const hasAutopayChanged = useChangeCheck(isSame);
  const name = `card-autopay:${cardId}`;
  const { submit, isSubmitting, outcome } = useSubmission({
    name,
    send: async (terms: AutopayTerms, { idempotencyKey }): Promise<CardAutopay> => ({
      ...terms,
      ...(await saveCardAutopay({ cardId, ...terms, idempotencyKey }).unwrap()),
    }),
    readAnswer: acceptAnyAnswer,
    async recheck(terms) {
      const { autopay: stored } = await scheduled.refetch().unwrap();
      if (!hasAutopayChanged({ stored, shown: autopay && start?.autopay, terms })) return undefined;
      if (!stored) return 'Your autopay was turned off on another device.';
      // The form starts over from there.
      setStart(undefined);
      setEdits({});
      return 'Your autopay has changed since you last saw it.';
    },
    describe: (terms) => `Autopay: ${getAutopayAmountTypeLabel(terms.amountType, terms.amount)}`,
  });

  async function save() {
    const { amountType, bankAccountId, daysBeforeDue } = form;
    if (!amountType || !bankAccountId || amount === 0 || isSubmitting) return;
    // Saving twice is harmless. Under an earlier key, the service would replay its response and save nothing.
    closeAttempts(name);
    refusalBanner.clear();
    setError(undefined);
    const result = await submit({ amountType, amount, bankAccountId, daysBeforeDue });
    if (result.kind === 'accepted') showReceipt('Your autopay is on');
    if (result.kind !== 'refused') return;
    const { message } = getQueryError(result.error, 'We couldn’t save your autopay. Please try again.');
    setError(message);
    if (!showRefusal('We didn’t save your card’s autopay', message)) refusalBanner.show(message);
  }

  async function turnOffAutopay() {
    if (!cardId) return;
    setTurnOffError(undefined);
    const { error } = await turnOffCardAutopay({ cardId });
    if (isAbortError(error)) return;
    // If only the response was lost, the service no longer names an autopay.
    const held = error && (await scheduled.refetch()).data;
    const isOff = !error || (held !== undefined && !held.autopay);
    if (!isOff) {
      const { message } = getQueryError(error, 'Failed to turn off autopay. Please try again.');
      setTurnOffError(message);
      return showErrorBanner(message);
    }
    setTurnOffSheetOpen(false);
    close();
    showToast({ title: 'You turned off autopay' });
  }

  return {
    cardId,
    account: account.currentData,
    scheduledPayments: scheduled.currentData?.scheduledPayments,
    start,
    autopay,
    startError: scheduled.error ?? account.error,
    isBootstrapLoading: !start && isFetching,
    reload() {
      if (cardId) void Promise.all([scheduled.refetch(), account.refetch()]);
    },
    form,
    amount,
    edit: (changes: Partial<AutopayForm>) => setEdits((earlier) => ({ ...earlier, ...changes })),
    save,
    /** Why the last save was refused. */
    error,
    isSaving: isSubmitting,
    saved: outcome?.kind === 'accepted' ? outcome.answer : undefined,
    isTurnOffSheetOpen,
    setTurnOffSheetOpen(isOpen: boolean) {
      // Each opening starts without the error of the one before.
      if (isOpen) setTurnOffError(undefined);
      setTurnOffSheetOpen(isOpen);
    },
    turnOffError,
    isTurningOff: turningOff.isRunning,
    handleConfirmTurnOffAutopay: () => turningOff.run(turnOffAutopay),
    bindAutopayFlowNavigation: steps.bind,
    goTo: steps.goTo,
    close,
  };
}

const FlowContext = createContext<ReturnType<typeof useAutopayFlow> | undefined>(undefined);

export function CardAutopayFlowProvider({ cardId, children }: { cardId: string; children: ReactNode }) {
  const flow = useAutopayFlow(cardId);
  return <FlowContext value={flow}>{children}</FlowContext>;
}

export function useCardAutopayFlow() {
  const flow = use(FlowContext);
  if (!flow) throw new Error('useCardAutopayFlow must be used within CardAutopayFlowProvider');
  return flow;
}

export function useRegisterCardAutopayStackNavigation() {
  useBindOnFocus(useCardAutopayFlow().bindAutopayFlowNavigation);
}

/** Every step calls this once: it binds the stack, reports the step and returns the flow. */
export function useAutopayStep(step: string) {
  useRegisterCardAutopayStackNavigation();
  useStepViewed(WalletTrackingEvents.AUTOPAY_FLOW_STEP_VIEWED, step);
  return useCardAutopayFlow();
}
