import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useState } from 'react';

/** Shorter than this a step can't be read. */
export const MIN_STEP_MS = 2500;

export type ProgressStepKey = 'not-initiated' | 'processing-payment' | 'issuing-rewards' | 'processing-credit-boost';

export interface ProgressStep {
  key: ProgressStepKey;
  title: string;
  /** Milliseconds; -1 while nothing runs. */
  duration: number;
}

/** The outcome of the work, but never before the step could be read. */
export async function waitAtLeastMinTimeDelay<Result>(work: Promise<Result>): Promise<Result> {
  // Settled by itself, so that an early failure waits here and is not reported as unhandled.
  const settled = work.then(
    (value) => () => value,
    (reason: unknown) => () => {
      throw reason;
    },
  );
  const [outcome] = await Promise.all([settled, new Promise((resolve) => setTimeout(resolve, MIN_STEP_MS))]);
  return outcome();
}

const progressSteps = (total: number): Record<ProgressStepKey, ProgressStep> => {
  const step = (key: ProgressStepKey, title: string, duration = MIN_STEP_MS) => ({ key, title, duration });
  return {
    'not-initiated': step('not-initiated', '', -1),
    'processing-payment': step('processing-payment', `Submitting your payment of ${toCurrencyString(total)}...`),
    'issuing-rewards': step('issuing-rewards', 'Issuing reward on this payment...'),
    'processing-credit-boost': step('processing-credit-boost', 'Reporting this payment to build your credit...'),
  };
};

/** The steps that a member watches while a payment is made. Both amounts in dollars. */
export function usePayRentProgress({ netPaymentAmount, feeAmount }: { netPaymentAmount: number; feeAmount: number }) {
  const [currentStepKey, setCurrentStepKey] = useState<ProgressStepKey>('not-initiated');
  const steps = progressSteps(netPaymentAmount + feeAmount);
  return {
    steps,
    currentStepKey,
    currentStep: steps[currentStepKey],
    setCurrentStepKey,
    goToStep<Result = void>(key: ProgressStepKey, work?: () => Promise<Result>) {
      setCurrentStepKey(key);
      return waitAtLeastMinTimeDelay(work ? work() : (Promise.resolve() as Promise<Result>));
    },
    resetSteps: () => setCurrentStepKey('not-initiated'),
    waitAtLeastMinTimeDelay,
  };
}
