import { formatEquinoxErrorMessage, getEquinoxEnrollmentErrorMessage } from '@core/features/gym/errors';
import { ComponentName, ErrorEventName } from '@core/features/gym/events';
import type { EquinoxSignupPayload } from '@core/features/gym/types';
import { reportError } from '@core/services/errors/report-error';
import { format } from '@core/services/errors/zelk-error';
import { showCheckoutError } from './checkout/error-toast';
import { gymEvents } from './checkout/gym-events';
import { redactSignupPayload } from './signup-payload';

const events = gymEvents(ComponentName.ReviewAndSignUpStep);

/** Tells the member why nothing was created, and reports it without anything personal. Returns what they were told. */
export function reportSignupFailure(failure: unknown, payload?: EquinoxSignupPayload): string {
  const message = formatEquinoxErrorMessage(getEquinoxEnrollmentErrorMessage(failure));
  events.error(ErrorEventName.SignupFailed, { message });
  // A new error: that of the request carries its body.
  const { code } = format(failure);
  const report = Object.assign(new Error(message), { code });
  reportError(report, {
    tags: { capture4xx: 'true' },
    ...(payload && { extras: { equinoxSignupPayload: redactSignupPayload(payload) } }),
  });
  console.error('Failed to create member:', message);
  showCheckoutError(message);
  return message;
}
