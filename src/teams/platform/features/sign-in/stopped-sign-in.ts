import { SEON_FLOW_CANCELLED_CODE } from '@app/teams/platform/features/session/cookie-names';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';

/** The member gave up the fraud check, or a newer sign-in took its place: no failure to tell them of. */
export const isStoppedSignIn = (failure: unknown): boolean => checkIsSameErrorCode(failure, SEON_FLOW_CANCELLED_CODE);
