/** Screens tell a member who gave up from a failure by these texts. */
export const PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE = 'Progressive auth cancelled';
export const OTP_VERIFICATION_CANCELLED_ERROR_MESSAGE = 'Otp verification cancelled';
export const PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES = [
  PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE,
  OTP_VERIFICATION_CANCELLED_ERROR_MESSAGE,
];
