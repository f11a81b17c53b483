/** Product-analytics codes that several payment features share. */
export const PaymentsEvents = {
  MASTERCARD_3DS_CHALLENGE_STARTED: 'mastercard-3ds-challenge-started',
  MASTERCARD_3DS_FINGERPRINT_SUCCESS: 'mastercard-3ds-fingerprint-success',
  BILL_PAY_AI_FETCH_BALANCE_CLICKED: 'bill-pay-ai-fetch-balance-clicked',
  BILL_PAY_AI_CONNECTION_REFRESH_CLICKED: 'bill-pay-ai-connection-refresh-clicked',
  PHARMACY_SUBMIT_REIMBURSEMENT_CLICKED: 'pharmacy-submit-reimbursement-clicked',
} as const;

export const PaymentsScreens = {
  BILL_PAY_AI: 'bill-pay-ai',
  PHARMACY_SUBMIT_REIMBURSEMENT: 'pharmacy-submit-reimbursement',
} as const;
