/**
 * Holds the wording of the health accounts' sheets, rows and toasts as plain constants, so
 * components and hooks look texts up instead of spelling them out. Texts that differ by case sit
 * under keys that code can index with: `account` and `card` for unlinking, `traditional` and
 * `instant` for the two kinds of reimbursement. `MANAGE_SHEET_TOAST_COPY` is the flat source from
 * which the two keyed toast tables further down are built. Renaming a key therefore breaks the
 * lookups that use it, while changing a sentence needs an edit in one place.
 */
export const AUTO_REIMBURSE_CONSENT_SHEET_COPY = {
  title: 'Get automatically reimbursed on eligible purchases',
  descriptionEnable: 'Enabling auto-reimbursement will refund eligible purchases as soon as they appear.',
  feeNote: 'A small fee comes off each refund.',
  descriptionDisable:
    "You'll need to manually submit claims for eligible purchases. Are you sure you want to turn off this feature?",
  enableCta: 'Enable',
  disableCta: 'Disable',
  cancelCta: 'Cancel',
  closeLabel: 'Close',
} as const;

export const AUTO_REIMBURSE_CONSENT_SHEET_TOAST_COPY = {
  successEnabled: 'Auto-reimburse turned on',
  successDisabled: 'Auto-reimburse turned off',
  error: 'Something went wrong. Please try again.',
} as const;

/**
 * The keys under `toggle` are the same two as in `TOGGLE_TOAST_COPY`, so one consent type finds
 * both a row's labels and its toasts.
 */
export const MANAGE_SHEET_COPY = {
  title: 'Manage health accounts',
  titleAccount: 'Manage account',
  titleCard: 'Manage card',
  backLabel: 'Back',
  sectionAccount: 'Account',
  sectionCard: 'Card',
  toggle: {
    traditional: {
      title: 'Auto reimbursement',
      subtitle: 'Eligible transactions are automatically submitted for reimbursement',
      accessibilityLabel: 'Toggle auto reimbursement',
      accessibilityHint: 'Enables or disables traditional auto-reimbursement on eligible transactions',
    },
    instant: {
      title: 'Auto instant reimbursements',
      subtitle: 'Instantly deposited back to your original payment method with a fee',
      accessibilityLabel: 'Toggle auto instant reimbursements',
      accessibilityHint: 'Enables or disables instant auto-reimbursement on eligible purchases',
    },
  },
} as const;

export const MANAGE_ROW_COPY = {
  hsaFsaCardFallbackTitle: 'HSA/FSA Card',
  accountLinkCta: 'Link your HSA/FSA account',
  cardLinkCta: 'Link your HSA/FSA card',
  accountSubtypeFallback: 'Account',
  unlinkLabel: 'Unlink',
} as const;

/**
 * The wording is edited here, since `UNLINK_TOAST_COPY` and `TOGGLE_TOAST_COPY` copy their strings
 * from this object when the module loads.
 */
export const MANAGE_SHEET_TOAST_COPY = {
  accountUnlinkSuccess: 'Account unlinked successfully',
  accountUnlinkError: 'Failed to unlink account. Please try again.',
  cardUnlinkSuccess: 'HSA/FSA card unlinked successfully',
  cardUnlinkError: 'Failed to unlink card. Please try again.',
  traditionalOn: 'Auto reimbursement turned on',
  traditionalOff: 'Auto reimbursement turned off',
  traditionalError: "Couldn't update auto reimbursement. Please try again.",
  instantOn: 'Auto instant reimbursements turned on',
  instantOff: 'Auto instant reimbursements turned off',
  instantError: "Couldn't update auto instant reimbursements. Please try again.",
} as const;

const toasts = MANAGE_SHEET_TOAST_COPY;

/**
 * `useUnlink` indexes this by the variant it unlinks. Its `error` is a fallback there, passed to
 * `getErrorMessage` along with the error that was caught.
 */
export const UNLINK_TOAST_COPY = {
  account: { success: toasts.accountUnlinkSuccess, error: toasts.accountUnlinkError },
  card: { success: toasts.cardUnlinkSuccess, error: toasts.cardUnlinkError },
} as const;

/**
 * Keyed by consent type, then by the outcome of a switch: `TOGGLE_TOAST_COPY.instant.off` gives
 * "Auto instant reimbursements turned off".
 */
export const TOGGLE_TOAST_COPY = {
  traditional: { on: toasts.traditionalOn, off: toasts.traditionalOff, error: toasts.traditionalError },
  instant: { on: toasts.instantOn, off: toasts.instantOff, error: toasts.instantError },
} as const;

export const UNLINK_CONFIRM_SHEET_COPY = { cancelLabel: 'Cancel', closeLabel: 'Close' } as const;

/**
 * Shares the keys `account` and `card` with `UNLINK_TOAST_COPY`, so a new variant needs an entry
 * in both.
 */
export const UNLINK_CONFIRM_VARIANT_COPY = {
  account: {
    title: 'Are you sure you want to unlink your account?',
    description: 'Unlinking will disconnect your HSA/FSA account from Zelk. You can re-link it at any time.',
    confirm: 'Unlink account',
  },
  card: {
    title: 'Are you sure you want to unlink your card?',
    description: 'Unlinking will remove your HSA/FSA card from Zelk. You can re-link it at any time.',
    confirm: 'Unlink card',
  },
} as const;

/** Of an account whose administrator still needs something from the member. */
export const MISSING_DETAILS = {
  heading: 'Finish linking your account',
  text: 'Your benefits administrator needs a few more details.',
  button: 'Add details',
};
