import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';

export const RentReportingTrackingEvents = {
  CLICK_RENT_REPORTING: 'click-rent-reporting',
  CLICK_ENROLL_NOW: 'click-enroll-now',
  CLICK_UPLOAD_LEASE: 'click-upload-lease',
  CLICK_CONFIRM_LEASE: 'click-confirm-lease',
  CLICK_DONE: 'click-done',
  CLICK_CREDIT_BOOST: 'click-credit-boost',
  ERROR_EXTRACTING_LEASE: 'error-extracting-lease',
  ERROR_EXTRACTING_LEASE_TIMEOUT: 'error-extracting-lease-timeout',
  ERROR_ENROLLING: 'error-enrolling',
  SUCCESS_ENROLLING: 'success-enrolling',
  VIEW_SCORE_SIMULATOR: 'view-score-simulator',
  SUCCESS_EDITING: 'success-editing',
  ERROR_EDITING: 'error-editing',
} as const;

export const PaymentVerificationTrackingEvents = {
  SHEET_CLOSED: 'payment-verification-sheet-closed',
  SHEET_OPENED: 'payment-verification-sheet-opened',
  BACK_BUTTON_CLICKED: 'payment-verification-back-button-clicked',
  ACTION: 'payment-verification-action',
  OPTION_CLICKED: 'payment-verification-option-clicked',
  INFO_STEP_ACTION_CLICKED: 'payment-verification-info-step-action-clicked',
  CONFIRMATION_STEP_ACTION_CLICKED: 'payment-verification-confirmation-step-action-clicked',
  ERROR_STEP_ACTION_CLICKED: 'payment-verification-error-step-action-clicked',
  TRANSACTIONS_SUBMITTED: 'payment-verification-transactions-submitted',
  BANK_ACCOUNT_SELECTED: 'payment-verification-bank-account-selected',
  PLAID_OPENED: 'payment-verification-plaid-opened',
  BANK_ACCOUNT_RELINK_INITIATED: 'payment-verification-bank-account-relink-initiated',
  LONG_TERM_CONCESSION_SUBMITTED: 'payment-verification-long-term-concession-submitted',
  MOVED_OUT_EARLY_SUBMITTED: 'payment-verification-moved-out-early-submitted',
} as const;

export const trackFailure = (code: string, metadata: Record<string, unknown> = {}) =>
  void trackEvent(ZelkEventType.ERROR, { code, metadata });
