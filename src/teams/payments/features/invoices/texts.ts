export const SELECT_INVOICE_COPY = {
  heading: 'Select a housing payment to settle:',
  continueButton: 'Continue',
  empty: 'No overdue housing payments found.',
  errorTitle: 'Something went wrong',
  errorDescription: 'We couldn’t load your housing payments.',
  tryAgain: 'Try again',
};

const OPTION_NAMES = new Map([
  ['HOUSING_VENMO', 'Venmo payment'],
  ['HOUSING_VACCOUNT', 'Online payment'],
  ['INN_RENT', 'Online payment'],
  ['HOUSING_RPPS', 'Mortgage payment'],
  ['INN_MORTGAGE', 'Mortgage payment'],
]);

export const getInvoiceName = (invoiceType = '') => OPTION_NAMES.get(invoiceType) ?? 'Payment';

export const INVOICE_DETAILS_COPY = {
  amountDue: 'Amount due',
  initiatedOn: 'Initiated on',
  invoiceDueOn: 'Due on',
  paymentMethod: 'Payment method',
  payNow: 'Pay now',
  errorTitle: 'Something went wrong',
  errorDescription: 'We couldn’t load this invoice.',
  tryAgain: 'Try again',
  paymentError: 'We couldn’t submit your payment. Please try again.',
};

export const INVOICE_SUCCESS_COPY = {
  title: 'Payment submitted',
  description: "You've successfully submitted your payment. You can make your housing payments in 3-5 business days.",
  invoiceNumber: 'Invoice number',
  amountDue: 'Amount due',
  returnFee: 'Return fee',
  paymentTo: 'Payment to',
  recipient: 'Zelk',
  paymentMethod: 'Payment method',
  close: 'Close',
};
