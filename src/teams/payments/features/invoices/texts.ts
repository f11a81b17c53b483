/**
 * Holds the wording of the invoice screens and turns an invoice type into a name. The copy objects
 * are handed to useHousingCopyFor together with a content key, and the screens read the result by
 * these property names.
 */
export const SELECT_INVOICE_COPY = {
  heading: 'Select a housing payment to settle:',
  continueButton: 'Continue',
  empty: 'No overdue housing payments found.',
  errorTitle: 'Something went wrong',
  errorDescription: 'We couldn’t load your housing payments.',
  tryAgain: 'Try again',
};

/**
 * Keys are invoice types in camel case, the form that getInvoiceName produces.
 */
const OPTION_NAMES = {
  housingVenmo: 'Venmo payment',
  housingVaccount: 'Online payment',
  innRent: 'Online payment',
  housingRpps: 'Mortgage payment',
  innMortgage: 'Mortgage payment',
  fallback: 'Payment',
};

export function getInvoiceName(invoiceType = '') {
  // HOUSING_VENMO becomes housing_venmo, then housingVenmo, which gives "Venmo payment".
  const key = invoiceType.toLowerCase().replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());
  // Searches the object's own entries, so a type that resembles an inherited property can't match.
  // An unknown or missing type ends up as "Payment".
  return Object.entries(OPTION_NAMES).find(([name]) => name === key)?.[1] ?? OPTION_NAMES.fallback;
}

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
