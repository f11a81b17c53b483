import { forceLogoutHandler, otpHandler, seonHandler, stepUpHandler, unsupportedOperationHandler } from './handlers';
import type { ChallengeContext, ChallengeHandler, ChallengeResult } from './types';

/** The order is part of the behaviour: the first that knows the error answers it. */
export const challengeHandlers: readonly ChallengeHandler[] = [
  forceLogoutHandler,
  otpHandler,
  stepUpHandler,
  unsupportedOperationHandler,
  seonHandler,
];

/** Answers a failed request that the service will grant once the member, or the app, has done something more. */
export async function runChallengePipeline(context: ChallengeContext): Promise<ChallengeResult> {
  const handler = challengeHandlers.find(({ matches }) => matches(context));
  return handler ? handler.handle(context) : { kind: 'pass' };
}
