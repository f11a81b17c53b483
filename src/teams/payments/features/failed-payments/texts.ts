/*
 * Holds the wording for the list and the two confirmations. Names in single braces are
 * placeholders that are filled in when a text is shown, so they must keep their spelling.
 */
import { externalLinks } from '@core/features/legal-documents/external-links';

/**
 * Serves as the defaults passed to useHousingCopyFor. Only the plural heading takes {count}; a
 * single payment uses headingSingular as it stands.
 */
export const FAILED_PAYMENTS_COPY = {
  headingSingular: 'Action required: 1 card balance payment failed',
  headingPlural: 'Action required: {count} of card balance payments failed',
  subheading: 'Select the payment you want to resolve',
  defaultPaymentType: 'Housing payment',
  continueButton: 'Continue',
};

/**
 * The fee warning is a template literal whose link is inserted when the module loads, unlike
 * {originalBank}, {newBank} and {lastFour}, which stay in the text.
 */
export const RETRY_CONFIRMATION_COPY = {
  titleSameBank: 'A fee may apply if retry is unsuccessful',
  titleDifferentBank: 'Confirm change of your default bank account',
  differentBankBody:
    "You've updated your default bank account from {originalBank} to {newBank}. Please note that all future payments will be made from your {newBank} ending in {lastFour}.",
  feeWarningWithLink: `Failure to pay off the charge will result in a $50 return fee and the outstanding balance being charged to your Zelk Card in accordance with the [Zelk Services Terms of Use](${externalLinks.Legal.ZelkServicesTermsOfUse}).`,
  checkboxLabel: 'I understand and wish to proceed',
  confirmButton: 'Confirm retry',
  errorToast: 'Unable to retry payment. Please try again.',
};

/**
 * The disclaimer quotes the label of confirmButton, so change both together.
 */
export const CANCEL_CONFIRMATION_COPY = {
  title: 'Confirm payment cancellation',
  body: 'Your payment will be canceled and reversed. You cannot undo your cancellation.',
  paymentAmountLabel: 'Payment amount',
  paymentToLabel: 'Payment to',
  paymentMethodLabel: 'Payment method',
  zelkCardLabel: 'Zelk Card',
  disclaimer:
    'By clicking "Confirm & cancel", you attest that the ACH debit above was not authorized, and you instruct Zelk to return your payment.',
  confirmButton: 'Confirm & cancel',
  defaultRecipient: 'Recipient',
  errorToast: 'Unable to cancel payment. Please try again.',
};
