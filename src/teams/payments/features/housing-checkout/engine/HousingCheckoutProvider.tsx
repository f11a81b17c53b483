import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { keyOfMethod } from '@app/shared/wallet/use-added-method';
import { HousingCheckoutFailureEvents } from '@core/constants/analytics-events/payments-housing-events';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { PaymentPartyType } from '@core/features/virtual-account/requests';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { createContext, type ReactNode, useContext } from 'react';
import { getFailureReason } from '../submission/handle-payment-error';
import { flowOf, type HousingCheckoutType } from './housing-config';
import type { CheckoutStep, PaymentFunction, RunOptions } from './run-checkout';
import { useNoPresetLimitStep } from './steps/use-no-preset-limit-step';
import { usePlaidBalanceCheckStep } from './steps/use-plaid-balance-check-step';
import { useVAccountStep } from './steps/use-vaccount-step';
import { useVerifyBankStep } from './steps/use-verify-bank-step';
import { useCheckoutEngine } from './use-checkout-engine';
import { useCheckoutTracking } from './use-checkout-tracking';

export interface SubmitPaymentOptions extends RunOptions {
  /** What the virtual account is to draw on; flows that pay through one need both. */
  paymentPartyId?: number | string;
  paymentPartyType?: PaymentPartyType;
  useZelkCash?: boolean;
  /** What is charged beside the amount of the payment form. */
  feeCents?: Cents;
}

export interface HousingCheckout {
  /** Settles what has to be settled first, then pays. Resolves when the run has ended, whatever became of it. */
  submitPayment: (pay: PaymentFunction, options?: SubmitPaymentOptions) => Promise<void>;
  /** From the press until the run has ended. */
  isBusy: boolean;
  /** Why the last payment failed, for the pay button: the toast that says so goes after a few seconds. */
  error?: string;
}

const HousingCheckoutContext = createContext<HousingCheckout | undefined>(undefined);

interface Props {
  checkoutType: HousingCheckoutType;
  skipPlaidBalanceCheck?: boolean;
  children: ReactNode;
}

/** The checkout engine for the screen that holds a pay button. */
export function HousingCheckoutProvider({ checkoutType, skipPlaidBalanceCheck = false, children }: Props) {
  const { vAccount, noPresetLimit, plaid } = flowOf(checkoutType);
  const engine = useCheckoutEngine();
  const { paymentMethod } = usePaymentForm();
  const { error, setError } = useCheckoutError(undefined, {
    cardId: paymentMethod && keyOfMethod(paymentMethod),
    details: undefined,
  });
  const track = useCheckoutTracking({ screen: checkoutType });
  const virtualAccount = useVAccountStep(vAccount?.mode);
  const verifyBank = useVerifyBankStep();
  const limit = useNoPresetLimitStep(noPresetLimit?.showAcknowledgment === true);
  const balance = usePlaidBalanceCheckStep(skipPlaidBalanceCheck ? undefined : plaid, checkoutType === 'inn-rent');

  async function submitPayment(pay: PaymentFunction, options: SubmitPaymentOptions = {}) {
    if (engine.isBusy()) return;
    const { paymentPartyId, paymentPartyType, useZelkCash, feeCents = ZERO_CENTS, onError } = options;
    const steps: CheckoutStep[] = [];
    if (vAccount) {
      if (!paymentPartyId || !paymentPartyType) {
        track.error(HousingCheckoutFailureEvents.MISSING_PAYMENT_PARTY, {
          hasPaymentPartyId: Boolean(paymentPartyId),
          hasPaymentPartyType: Boolean(paymentPartyType),
        });
        showToast({ title: 'Missing payment party information', type: 'negative', animationType: 'TOP' });
        return;
      }
      steps.push(virtualAccount.createStep({ paymentPartyId, paymentPartyType, useZelkCash }));
    }
    steps.push(verifyBank.step, limit.step, balance.createStep(feeCents));
    setError(undefined);
    await engine.run(steps, pay, {
      onError(failure) {
        setError(getFailureReason(failure));
        return onError?.(failure) ?? false;
      },
    });
  }

  return (
    <HousingCheckoutContext value={{ submitPayment, isBusy: engine.isFlowActive || engine.isSubmitting, error }}>
      {children}
      {limit.sheet}
      {balance.sheet}
    </HousingCheckoutContext>
  );
}

export function useHousingCheckout(): HousingCheckout {
  const checkout = useContext(HousingCheckoutContext);
  if (!checkout) throw new Error('useHousingCheckout must be used within a HousingCheckoutProvider');
  return checkout;
}
