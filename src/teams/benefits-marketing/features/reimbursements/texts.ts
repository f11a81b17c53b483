export const AHS_SCREEN_COPY = {
  title: 'Review and reimburse',
  closeAriaLabel: 'Close',
  description: 'Save up to 40% in healthcare costs on the following items.',
  summary: 'Summary',
  otherItems: 'Other items',
} as const;

export const MEMBER_INFORMATION_COPY = { sectionTitle: 'Member information' } as const;

export const TERMS_COPY = {
  sectionTitle: 'Consent',
  consentCheckboxAccessibilityLabel: 'I agree to the reimbursement terms',
  consentBeforeLink: 'I confirm these items are for me or a dependent, and I agree to the ',
  consentLink: 'reimbursement terms',
} as const;

export const REIMBURSEMENT_SUMMARY_COPY = {
  amountLabel: 'Reimbursement amount',
  feeLabel: 'Processing fee',
  feeFree: 'Free',
  totalLabel: 'Total reimbursement',
  ineligibleCard: { getLabel: (count: number) => (count === 1 ? '1 ineligible item' : `${count} ineligible items`) },
  ineligibleSection: { heading: 'Ineligible for reimbursements' },
} as const;

export const CLAIM_RESULTS = { instant: 'You’ve been reimbursed', traditional: 'Claim submitted' } as const;

export const CLAIM_TOASTS = {
  addPurchaseCard: 'Please add your original payment method to your wallet',
  selectMethod: 'Please select a payment method',
  failed: 'Error submitting your claim. Please verify your details and try again.',
} as const;
