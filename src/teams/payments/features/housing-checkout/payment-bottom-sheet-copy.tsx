import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';

export interface UnusualPayment {
  isHighPayment?: boolean;
  isDuplicatePayment?: boolean;
  isOverpayment?: boolean;
  isDirectAch?: boolean;
  isCardholder?: boolean;
  /** The current card earns through Zelk Cash and has no ZelkProtect. */
  hasCurrentCard?: boolean;
  /** Both in dollars. */
  amount: number;
  balanceDue: number;
}

export interface PaymentBottomSheetCopy {
  sheetTitle: string;
  sheetBodyComponent?: ReactNode;
  sheetBtnTxt: string;
}

const body = (text: ReactNode) => <Secondary.Md>{text}</Secondary.Md>;

const strong = (amount: string) => <Label.Md color="element/foreground/content/on-surface">{amount}</Label.Md>;

/** Why the member is asked once more before an unusual payment; the first reason counts. */
export function getPaymentBottomSheetCopy(payment: UnusualPayment): PaymentBottomSheetCopy {
  const amount = toCurrencyString(payment.amount);
  if (payment.isHighPayment) {
    return {
      sheetTitle: `You’re making a ${amount} rent payment`,
      sheetBodyComponent: body('Is the correct amount?'),
      sheetBtnTxt: `Proceed with ${amount} payment`,
    };
  }
  if (payment.isDuplicatePayment) {
    return {
      sheetTitle: 'Duplicate payment detected',
      sheetBodyComponent: body(
        `You submitted a previous payment of ${amount} within the past 24 hours. Are you sure you want to proceed with this payment?`,
      ),
      sheetBtnTxt: 'Proceed with payment',
    };
  }
  if (payment.isOverpayment) {
    return {
      sheetTitle: 'You’re paying more than your balance due',
      sheetBodyComponent: body(
        <>
          {"You're making a payment of "}
          {strong(amount)}
          {' but your current balance due is '}
          {strong(toCurrencyString(payment.balanceDue))}
          {'. Are you sure you’d like to proceed?'}
        </>,
      ),
      sheetBtnTxt: 'Proceed with payment',
    };
  }
  if (payment.isDirectAch && payment.isCardholder) {
    return {
      sheetTitle: 'You’re not paying with your Zelk Mastercard',
      sheetBodyComponent: body(
        payment.hasCurrentCard
          ? 'You’ll earn 250 points paying from your bank account.\n\nWith your Zelk Mastercard, you can turn Zelk Cash into points instead: 100 points for every $3 you use.'
          : 'If you don’t use your Zelk Mastercard, you’ll only earn 250 points on this rent payment.\n\nIf you want to to pay rent without using your available credit, go back and select your Zelk Mastercard as the payment method, then enable ZelkProtect.',
      ),
      sheetBtnTxt: 'Pay without Zelk Mastercard',
    };
  }
  return { sheetTitle: '', sheetBtnTxt: '' };
}
