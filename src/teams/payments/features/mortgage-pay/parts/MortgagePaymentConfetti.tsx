/*
 * Shows the steps of a submission, first processing and then success, and calls back when they are
 * over. Moving on takes two things in either order: the first step has lasted its minimum time,
 * and the service has accepted. `Steps` is mounted only while `isLoading` holds, so its state
 * starts afresh with each submission.
 */
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useEffect, useEffectEvent, useState } from 'react';
import { CheckoutLoader } from '../../housing-checkout/parts/CheckoutLoader';
import { MIN_STEP_MS, type ProgressStep } from '../../housing-checkout/progress';

const COMPLETION_DELAY_MS = 100;

export interface Progress {
  paymentAmount: number;
  estimatedPoints: number;
  paymentMethodId?: string | number;
  isAutopay?: boolean;
  isEditingAutopay?: boolean;
  isFullyPaidWithPoints?: boolean;
  /** The service has accepted the submission. Until then the first step stays. */
  hasSucceeded?: boolean;
}

interface Props extends Partial<Progress> {
  isLoading: boolean;
  onAnimationComplete?: () => void;
}

/**
 * The edit is tested first, so a submission flagged both as autopay and as an edit of it reads as
 * an update.
 */
function processingTitle({ paymentAmount = 0, isEditingAutopay, isAutopay, isFullyPaidWithPoints }: Props) {
  const amount = toCurrencyString(paymentAmount);
  if (isEditingAutopay) return `Updating your autopay of ${amount}...`;
  if (isAutopay) return `Setting up your autopay of ${amount}...`;
  return isFullyPaidWithPoints ? 'Paying with points...' : `Processing your payment of ${amount}...`;
}

function Steps(props: Props) {
  const { paymentAmount = 0, estimatedPoints = 0, paymentMethodId, hasSucceeded, onAnimationComplete } = props;
  // Whoever left and returns must not think that they are paying again.
  const [hasFirstStepRun, setFirstStepRun] = useState(Boolean(hasSucceeded));
  const isSecondStep = hasFirstStepRun && hasSucceeded;
  // Reads the latest callback when the timer fires. As a dependency of the effect, a parent's new
  // inline function would restart the countdown on each render.
  const complete = useEffectEvent(() => onAnimationComplete?.());
  // The first timer only records that the minimum time is over. If acceptance comes later, the
  // second step starts at once; if it came earlier, it waits for this timer. The cleanup stops a
  // pending callback when the display is unmounted.
  useEffect(() => {
    const timer = isSecondStep
      ? setTimeout(() => complete(), MIN_STEP_MS + COMPLETION_DELAY_MS)
      : setTimeout(() => setFirstStepRun(true), MIN_STEP_MS);
    return () => clearTimeout(timer);
  }, [isSecondStep]);

  const rewardsTitle = estimatedPoints > 0 ? 'Issuing rewards on this payment...' : 'Payment successfully scheduled!';
  const currentStep: ProgressStep = isSecondStep
    ? { key: 'issuing-rewards', title: rewardsTitle, duration: MIN_STEP_MS }
    : { key: 'processing-payment', title: processingTitle(props), duration: MIN_STEP_MS };
  // Comes after the hooks, whose order must not vary. Without a method nothing is drawn, but the
  // timers still run and completion is still reported.
  if (!paymentMethodId) return null;
  return (
    <CheckoutLoader
      netPaymentAmount={paymentAmount}
      feeAmount={0}
      paymentMethodId={paymentMethodId}
      currentStep={currentStep}
      estimatedPoints={estimatedPoints}
    />
  );
}

/** Covers the screen while a payment or autopay is submitted. Mount it above anything that reloading the loan can unmount. */
export const MortgagePaymentConfetti = (props: Props) => (props.isLoading ? <Steps {...props} /> : null);
