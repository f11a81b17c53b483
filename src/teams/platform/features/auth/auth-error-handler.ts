import { OTHER_MEMBER } from '@app/teams/platform/features/session/token-error';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { AuthErrors } from '@core/services/errors/zelk-error-codes';
import { isRecord } from '@core/services/utilities/is-record';

const statusOf = (failure: unknown): unknown =>
  isRecord(failure) && isRecord(failure.response) ? failure.response.status : undefined;

export const authErrorHandler = {
  /**
   * Whether a failed renewal means that the session is over, so that trying again is of no use: the identity server
   * has refused the refresh token, ends the session or takes it for another member's, or there still is no refresh
   * token after the last attempt.
   */
  endsSession(error: unknown, isLastAttempt: boolean): boolean {
    if (!(error instanceof Error)) return false;
    if (error.message === OTHER_MEMBER || statusOf(error.cause) === 401) return true;
    if (checkIsSameErrorCode(error.cause, AuthErrors.FORCE_ZELK_CLIENT_LOGOUT)) return true;
    return isLastAttempt && error.message === 'No refresh token cookie available';
  },
};
