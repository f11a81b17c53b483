/*
 * Supplies route parameters for the passcode screen; the text in `shows` is the end of the masked
 * destination that the screen's description prints.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  SeonAltVerification: {
    params: {
      challenge: {
        mode: 'otp',
        verificationId: 'demo',
        maskedDestination: '(***) ***-0148',
        alternateLoginMethods: [],
        seonFingerprint: 'demo',
      },
    },
    shows: '0148',
  },
};
