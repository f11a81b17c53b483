import { SEON_FLOW_CANCELLED_CODE } from '@app/teams/platform/features/session/cookie-names';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { serviceError, textOr } from '@core/services/errors/http-failure';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';
import { UserErrors } from '@core/services/errors/zelk-error-codes';
import { crashReporting } from '@platform/crash-reporting';

const MAGIC_LINK_METHOD = 'ml-email';

interface CommonChallenge {
  /** The methods that a member may switch to; the magic link itself is the mode, not a choice. */
  alternateLoginMethods: string[];
  maskedDestination?: string;
  actionUrl?: string;
  seonFingerprint: string;
  errorMessage?: string;
}

export type AlternateChallenge =
  | (CommonChallenge & { mode: 'otp'; verificationId: string })
  | (CommonChallenge & { mode: 'magic-link'; actionUrl: string; pollingUrl: string });

/** Raised when the member gives up the fraud check; the held sign-in fails with it. */
export class SeonFlowCancelledError extends Error {
  readonly code = SEON_FLOW_CANCELLED_CODE;

  constructor(readonly trigger: string) {
    super(`seon-flow:${trigger}`);
    this.name = 'SeonFlowCancelledError';
  }
}

function warn(message: string, extras?: Record<string, unknown>): null {
  crashReporting.captureMessage(message, {
    level: 'warning',
    tags: { context: 'seon-alt-verification.parseError' },
    extras,
  });
  return null;
}

/** Reads what the fraud check asks for; null, with a warning, when the service left out what is needed. */
export function parseSeonAltVerificationError(error: unknown, seonFingerprint: string): AlternateChallenge | null {
  if (!checkIsSameErrorCode(error, UserErrors.ALTERNATE_VERIFICATION_REQUIRED)) return null;
  const properties = zelkErrorCustomProperties(error) ?? {};
  const methods = properties.alternateLoginMethods;
  if (!Array.isArray(methods) || methods.length === 0) {
    return warn('ALTERNATE_VERIFICATION_REQUIRED missing alternateLoginMethods');
  }

  const actionUrl = textOr(properties.actionUrl, undefined);
  const common: CommonChallenge = {
    alternateLoginMethods: methods.filter((method) => method !== MAGIC_LINK_METHOD),
    maskedDestination: textOr(properties.maskedDestination, undefined),
    actionUrl,
    seonFingerprint,
    errorMessage: textOr(serviceError(error)?.message, undefined),
  };
  if (methods.includes(MAGIC_LINK_METHOD)) {
    const pollingUrl = textOr(properties.pollingUrl, undefined);
    if (pollingUrl && actionUrl) return { ...common, mode: 'magic-link', pollingUrl, actionUrl };
    return warn('ALTERNATE_VERIFICATION_REQUIRED magic-link variant missing pollingUrl/actionUrl', {
      hasPollingUrl: Boolean(pollingUrl),
      hasActionUrl: Boolean(actionUrl),
    });
  }

  const verificationId = textOr(properties.verificationId, textOr(properties.otpVerificationId, undefined));
  if (verificationId) return { ...common, mode: 'otp', verificationId };
  return warn('ALTERNATE_VERIFICATION_REQUIRED OTP variant missing verificationId');
}
