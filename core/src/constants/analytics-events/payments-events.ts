/** Product-analytics codes that several payment features share. */
export const PaymentsEvents = {
  MASTERCARD_3DS_CHALLENGE_STARTED: 'mastercard-3ds-challenge-started',
  MASTERCARD_3DS_FINGERPRINT_SUCCESS: 'mastercard-3ds-fingerprint-success',
} as const;
