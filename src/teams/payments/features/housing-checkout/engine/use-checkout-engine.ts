import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { useEffect, useRef } from 'react';
import { dismissPaymentFailure, showPaymentFailure } from '../submission/handle-payment-error';
import { type CheckoutStep, type PaymentFunction, type RunOptions, runCheckout } from './run-checkout';

/** Runs one payment at a time: its steps, then the payment itself. */
export function useCheckoutEngine() {
  const flow = useGuardedFlag();
  const submitting = useGuardedFlag();
  const hasLeft = useRef(false);

  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);

  return {
    isFlowActive: flow.isShown,
    isSubmitting: submitting.isShown,
    /** True from the first press on, before anything was drawn. */
    isBusy: () => flow.isRaised() || submitting.isRaised(),
    /** Resolves when the run has ended, however it ended; at once when one is under way. */
    async run(steps: CheckoutStep[], pay: PaymentFunction, { onError }: RunOptions = {}): Promise<void> {
      if (submitting.isRaised() || !flow.raise()) return;
      dismissPaymentFailure();
      try {
        await runCheckout({
          steps,
          pay,
          onError,
          hasLeft: () => hasLeft.current,
          showFailure: showPaymentFailure,
          onSubmitting() {
            submitting.raise();
            flow.lower();
          },
        });
      } finally {
        flow.lower();
        submitting.lower();
      }
    },
  };
}
