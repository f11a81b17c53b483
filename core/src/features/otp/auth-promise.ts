import { on } from '@core/services/events/event-bus';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE } from './cancellation';

export interface StepUpResult {
  accessToken: string;
  idToken: string;
  verificationToken?: string;
}

interface Pending {
  answer: Promise<StepUpResult | undefined>;
  resolve: (result: StepUpResult | undefined) => void;
  reject: (error: unknown) => void;
}

let pending: Pending | undefined;

function take(): Pending | undefined {
  const taken = pending;
  pending = undefined;
  return taken;
}

/** Opens the one pending step-up. An earlier one ends as cancelled: its screen has just been replaced. */
export function createAuthPromise(): Promise<StepUpResult | undefined> {
  clearAuthPromise();
  let settle!: Omit<Pending, 'answer'>;
  const answer = new Promise<StepUpResult | undefined>((resolve, reject) => {
    settle = { resolve, reject };
  });
  pending = { ...settle, answer };
  return answer;
}

/** What the member's answer to the open step-up will be, if there is one. */
export const getPendingStepUp = () => pending?.answer;

export const resolveAuthPromise = (result?: StepUpResult) => take()?.resolve(result);
export const rejectAuthPromise = (error: unknown) => take()?.reject(error);
export const clearAuthPromise = () => rejectAuthPromise(new Error(PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE));
export const isStepUpPending = () => pending !== undefined;

/** A proof that comes once its step-up has ended is no proof for the next one. */
export async function duringStepUp<Proof>(check: Promise<Proof>): Promise<Proof> {
  const asked = pending;
  const proof = await check;
  if (pending !== asked) throw new Error(PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE);
  return proof;
}

// What waits for a member ends with their stay.
on('onSessionEnded', clearAuthPromise);
