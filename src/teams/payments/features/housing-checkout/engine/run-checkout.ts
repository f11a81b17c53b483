import { handleError } from '@core/services/errors/handle-error';

/** What the steps learned from the member, for the payment. */
export interface StepResults {
  /** They know that the card’s limit can change. */
  userConsent?: true;
}

/** Ends the run quietly: the member turned back, or was led somewhere else first. */
export const STOP = Symbol('stop');

/** One thing to settle before a payment. It may ask the member and wait. */
export type CheckoutStep = () => Promise<StepResults | typeof STOP | undefined>;

export type PaymentFunction = (results: StepResults) => Promise<unknown>;

export interface RunOptions {
  /** True: the screen has dealt with the failure. */
  onError?: (error: unknown) => boolean | Promise<boolean>;
}

interface Run extends RunOptions {
  steps: CheckoutStep[];
  pay: PaymentFunction;
  /** Whether the member has gone away from the screen. Until the payment begins that means no, which they are told. */
  hasLeft?: () => boolean;
  /** The steps are through, and the payment begins. */
  onSubmitting?: () => void;
  /** Tells the member of a failure that nobody has dealt with. */
  showFailure: (error: unknown) => void;
}

async function isDealtWith(error: unknown, onError: RunOptions['onError']): Promise<boolean> {
  try {
    return (await onError?.(error)) === true;
  } catch (err) {
    handleError({ err, tags: { operationId: 'housingCheckout:onError' } });
    return false;
  }
}

/** The steps in their order, then the payment. Always resolves, and never leaves a failure without a word. */
export async function runCheckout({ steps, pay, onError, hasLeft, onSubmitting, showFailure }: Run): Promise<void> {
  try {
    const results: StepResults = {};
    for (const step of steps) {
      const result = await step();
      if (result === STOP) return;
      if (hasLeft?.()) throw new Error('The member left before the payment began');
      Object.assign(results, result);
    }
    onSubmitting?.();
    await pay(results);
  } catch (error) {
    if (!(await isDealtWith(error, onError))) showFailure(error);
  }
}
