import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import type { WalletAccount, WalletCreditCard } from '@core/features/wallet/types';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { render } from '@testing-library/react';
import { type ExplainedFee, explainFee, getFeeSheduleCCDisclaimer } from '../fees/fee-explanations';
import { getPaymentBottomSheetCopy, type UnusualPayment } from '../housing-checkout/payment-bottom-sheet-copy';
import { getPaymentSummaryCopy, type PaymentSummary } from '../pay-rent/payment-summary-copy';
import { getZelkCardlessPointsSummary } from './cardless-points';
import { useGetPaymentAccountId } from './payment-account-id';
import { exclusiveRewardsConfigs, getRewardsText, rewardsConfigOf } from './rewards-config';

const card = (fields: Partial<WalletCreditCard>): WalletAccount => ({
  id: 1,
  uuid: 'c1',
  brand: 'VISA',
  cardNumber: 't',
  cardNumberLastFour: '9910',
  issuer: 'thirdparty',
  ...fields,
});
const bank = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };

test.each<[flags: Partial<UnusualPayment>, title: string, button: string, body: string]>([
  [
    { isHighPayment: true, isDuplicatePayment: true },
    'You’re making a $2,140.00 rent payment',
    'Proceed with $2,140.00 payment',
    'Is the correct amount?',
  ],
  [
    { isDuplicatePayment: true, isOverpayment: true },
    'Duplicate payment detected',
    'Proceed with payment',
    'You submitted a previous payment of $2,140.00 within the past 24 hours. Are you sure you want to proceed with this payment?',
  ],
  [
    { isOverpayment: true },
    'You’re paying more than your balance due',
    'Proceed with payment',
    "You're making a payment of $2,140.00 but your current balance due is $90.00. Are you sure you’d like to proceed?",
  ],
  [{ isDirectAch: true }, '', '', ''],
])('the question before a payment with %j', (flags, title, button, body) => {
  const copy = getPaymentBottomSheetCopy({ amount: 2140, balanceDue: 90, ...flags });
  expect([copy.sheetTitle, copy.sheetBtnTxt]).toEqual([title, button]);
  expect(render(copy.sheetBodyComponent).container.textContent).toBe(body);
});

test.each<[summary: Partial<PaymentSummary>, button: string, canSubmit: boolean]>([
  [{ amount: 0, submitting: true }, 'Submitting...', false],
  [{ amount: 0, selectedUpsell: true }, 'Continue', true],
  [{ amount: 0.99, paymentMethodId: 1 }, 'Amount must be between $1 and $100,000', false],
  [{ amount: 1, paymentMethodId: 1 }, 'Pay $0.50', true],
  [{ amount: 100_000, paymentMethodId: 1 }, 'Pay $0.50', true],
  [{ amount: 100_000.01, paymentMethodId: 1 }, 'Amount must be between $1 and $100,000', false],
  [{ amount: 5, isVenmoSelected: true }, 'Select a payment method', false],
  [{ amount: 5, isVenmoSelected: true, hasUserLinkedVenmoAccount: true }, 'Pay $0.50', true],
])('the pay button with %j', (summary, submitBtnTxt, canSubmit) => {
  expect(getPaymentSummaryCopy({ amount: 5, netRent: 0.5, ...summary })).toMatchObject({ submitBtnTxt, canSubmit });
});

test('the method’s line and the disclaimer follow the method', () => {
  const copy = (summary: Partial<PaymentSummary>) => getPaymentSummaryCopy({ amount: 5, netRent: 5, ...summary });
  expect(
    [{ isCardholder: true, numberLastFour: '0087' }, { isCardholder: true }, { selectedAccount: bank }, {}].map(
      (summary) => copy(summary).paymentMethodTxt,
    ),
  ).toEqual(['Zelk 0087', 'Zelk Mastercard', 'Ending in 4321', '']);
  const credit = render(copy({ creditCardId: 1, hasMastercardExtraRentCredit: true }).disclaimerTxt);
  expect(credit.getAllByRole('link').map(({ textContent }) => textContent)).toEqual([
    'Zelk Services Terms of Use',
    'Residential Payment Credit Offer Terms',
  ]);
  expect(copy({ creditCardId: 1, mustConfirmCard: true }).disclaimerTxt).toBeUndefined();
});

test.each<[fee: Partial<FeeScheduleItem> | undefined, text: RegExp | undefined]>([
  [undefined, undefined],
  [{ feeValue: 0, feeSource: 'PARTNER' }, undefined],
  [{ feeSource: 'PARTNER', paymentMethod: 'ACH' }, /RealPage .* paying with a bank account\.$/],
  [{ feeSource: 'PARTNER' }, /paying with a debit card\.$/],
  [{ chargeType: 'PERCENTAGE' }, /^This fee covers the cost of card acceptance/],
  [{}, undefined],
])('the disclaimer of the fee %j', (fee, text) => {
  const feeItem = fee && { paymentMethod: 'CARD', chargeType: 'FIXED_AMOUNT' as const, feeValue: 3, ...fee };
  const disclaimer = getFeeSheduleCCDisclaimer({ feeItem });
  if (text) expect(disclaimer).toMatch(text);
  else expect(disclaimer).toBeUndefined();
});

test.each<[fee: ExplainedFee, text: string]>([
  [{ source: 'ZELK_PLATFORM' }, 'This fee covers the cost of card acceptance and payment processing.'],
  [{ isBankAccount: true, isBankProcessingFee: true }, 'This fee is for processing bank account payments.'],
  [{ isBankAccount: true, isStudentHousing: true }, 'This fee covers the cost of payment processing.'],
  [{}, " it's applied by your property's payment processor for paying with debit card."],
])('the explanation of the fee %j', (fee, text) => expect(explainFee(fee).text).toBe(text));

test.each<[what: string, account: WalletAccount, text: string | undefined]>([
  ['the program’s card', card({ issuer: 'cardless', isZelkCard: true }), '1X Zelk Points'],
  ['a United card', card({ cardProduct: 'UNITED_CARD_UNVERIFIED' }), '2X United Miles'],
  ['an Alaska card', card({ cardProduct: 'ALASKA_VISA_SIGNATURE' }), '3X Atmos Points'],
  ['a debit card', card({ thirdPartyCardType: 'DEBIT_CARD' }), '250 Zelk Points'],
  ['a credit card', card({ thirdPartyCardType: 'CREDIT_CARD' }), '1 Zelk Point per $2'],
  ['a bank account', bank, '250 Zelk Points'],
])('rent by %s earns', (_, account, text) => {
  const config = rewardsConfigOf(account, exclusiveRewardsConfigs);
  expect(config && getRewardsText(config)).toBe(text);
});

test('odd rates', () => {
  expect(getRewardsText({ multiplier: 0.3, unit: 'miles' })).toBe('1 mile per $4');
  expect(getRewardsText({ multiplier: 0, unit: 'points' })).toBe('0X points');
});

test('the cash that pays the fee turns into points', () => {
  expect([21, 2, 3000].map(calculateZelkCardlessPoints)).toEqual([6, 0, 1000]);
  expect(getZelkCardlessPointsSummary({ zelkCashAmount: 2 }).copy).toBe('0 Zelk Points');
  expect(getZelkCardlessPointsSummary({ zelkCashAmount: 3000 })).toEqual({
    points: 1000,
    pointsType: 'ZELK',
    copy: '1000 Zelk Points',
  });
  expect(getZelkCardlessPointsSummary({ isScheduledPayment: true, isZelkCashEnabled: true }).copy).toBe(
    'Up to 1X Zelk Points',
  );
});

test('an account is named by its own id first', () => {
  expect(useGetPaymentAccountId({ ...bank, uuid: 'b1', accountId: 7 })).toBe('b1');
  expect(useGetPaymentAccountId({ ...bank, accountId: 7 })).toBe(7);
  expect(useGetPaymentAccountId(bank)).toBe(bank.id);
  expect(useGetPaymentAccountId(null)).toBe('');
});
