export const partnerThirdPartyCardDisclosure = 'This fee covers the cost of card acceptance and payment processing.';
export const partnerDebitCardDisclosure =
  "Debit fees are not set by Zelk, they're applied by RealPage (your property management system) for paying with a debit card.";
export const partnerBankAccountDisclosure =
  "This fee is not set by Zelk, it's applied by RealPage (your property management system) for paying with a bank account.";

export const feeSheetCopy = {
  noFee: 'No fee',
  minFeeTemplate: '{{amount}} minimum',
  paymentMethodHeader: 'Payment method',
  transactionFeeHeader: 'Transaction fee',
};
export type FeeSheetCopy = typeof feeSheetCopy;

/** For relabelling the schedule's own rows. */
export const feeLabels = {
  domesticCreditCardLabel: 'Credit card (US)',
  visaMastercardDebitCardLabel: 'Visa or Mastercard debit card',
  discoverAmexDebitCardLabel: 'Discover or Amex debit card',
};
export type FeeLabels = typeof feeLabels;

export const creditTabLabels = { domestic: 'US credit card', international: 'International card' };
export const debitTabLabels = {
  visaMastercard: 'Visa or Mastercard',
  amexDiscover: 'Amex or Discover',
  international: 'International card',
};

interface FreeWays {
  zelkCard: boolean;
  bankAccount: boolean;
}

/** Some properties charge for payments from a bank account, too, and some take no Zelk Card. */
function describeFreeWays({ zelkCard, bankAccount }: FreeWays): string | undefined {
  if (!zelkCard) return bankAccount ? 'Pay from a bank account.' : undefined;
  return bankAccount
    ? 'Pay from a bank account, or use a Zelk Card and we’ll cover the fee.'
    : 'Use a Zelk Card, and we’ll cover the fee.';
}

export function feeQuestions(ways: FreeWays) {
  const answer = describeFreeWays(ways);
  return [
    ...(answer ? [{ question: 'How do I pay without a fee?', answer }] : []),
    {
      question: 'Why is there a fee for cards?',
      answer: 'Card networks charge for every payment. The fee covers that cost.',
    },
    {
      question: 'Is the fee part of my rent?',
      answer: 'No. The fee is added on top, and only the rent amount counts toward your balance.',
    },
  ];
}
