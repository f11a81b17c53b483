import { LEAST_PAYMENT, MOST_PAYMENT } from '@app/teams/payments/features/payment-amount/rules';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Secondary } from '@kit/screen/text';
import type { ReactNode } from 'react';
import { MastercardCreditTermsLink, TermsLink } from '../housing-checkout/parts/terms-links';

export interface PaymentSummary {
  /** What is paid, and what is charged of it; dollars. */
  amount: number;
  netRent: number;
  submitting?: boolean;
  selectedUpsell?: boolean;
  paymentMethodId?: number | string;
  isVenmoSelected?: boolean;
  hasUserLinkedVenmoAccount?: boolean;
  isCardholder?: boolean;
  numberLastFour?: string;
  selectedAccount?: WalletAccount;
  paymentMethodType?: string;
  isDirectAch?: boolean;
  creditCardId?: number | string;
  hasMastercardExtraRentCredit?: boolean;
  mustConfirmCard?: boolean;
}

export interface PaymentSummaryCopy {
  submitBtnTxt: string;
  canSubmit: boolean;
  paymentMethodTxt: string;
  disclaimerTxt?: ReactNode;
}

const Disclaimer = ({ children }: { children: ReactNode }) => <Secondary.Xs>{children}</Secondary.Xs>;

const AUTHORIZED = 'By paying, you authorize Zelk to initiate an electronic transfer of the amount above under the ';

const DISCLAIMERS = {
  upsell: <Disclaimer>Applying for the card is free and won’t submit this payment.</Disclaimer>,
  directAch: (
    <Disclaimer>
      {AUTHORIZED}
      <TermsLink />.
    </Disclaimer>
  ),
  card: (
    <Disclaimer>
      {AUTHORIZED}
      <TermsLink />.
    </Disclaimer>
  ),
  cardWithCredit: (
    <Disclaimer>
      {AUTHORIZED}
      <TermsLink />. Your rent credit is subject to the <MastercardCreditTermsLink />.
    </Disclaimer>
  ),
  cardCharge: <Disclaimer>This payment will be charged to your Zelk Card and can’t be canceled.</Disclaimer>,
};

function buttonOf(summary: PaymentSummary): Pick<PaymentSummaryCopy, 'submitBtnTxt' | 'canSubmit'> {
  const { amount, submitting, selectedUpsell, paymentMethodId, isVenmoSelected, hasUserLinkedVenmoAccount } = summary;
  if (submitting) return { submitBtnTxt: 'Submitting...', canSubmit: false };
  if (selectedUpsell) return { submitBtnTxt: 'Continue', canSubmit: true };
  if (!(amount >= LEAST_PAYMENT && amount <= MOST_PAYMENT)) {
    return { submitBtnTxt: 'Amount must be between $1 and $100,000', canSubmit: false };
  }
  if (paymentMethodId || (isVenmoSelected && hasUserLinkedVenmoAccount)) {
    return { submitBtnTxt: `Pay ${toCurrencyString(summary.netRent)}`, canSubmit: true };
  }
  return { submitBtnTxt: 'Select a payment method', canSubmit: false };
}

function methodTextOf({ isCardholder, numberLastFour, selectedAccount }: PaymentSummary): string {
  if (isCardholder) return numberLastFour ? `Zelk ${numberLastFour}` : 'Zelk Mastercard';
  return checkIsBankAccount(selectedAccount) ? `Ending in ${selectedAccount.achAccount}` : '';
}

function disclaimerOf(summary: PaymentSummary): ReactNode {
  if (summary.selectedUpsell) return DISCLAIMERS.upsell;
  if (summary.mustConfirmCard) return undefined;
  if (summary.isDirectAch) return DISCLAIMERS.directAch;
  if (summary.creditCardId) return summary.hasMastercardExtraRentCredit ? DISCLAIMERS.cardWithCredit : DISCLAIMERS.card;
  return summary.paymentMethodType === 'ZELK_MASTERCARD' ? DISCLAIMERS.cardCharge : undefined;
}

export const getPaymentSummaryCopy = (summary: PaymentSummary): PaymentSummaryCopy => ({
  ...buttonOf(summary),
  paymentMethodTxt: methodTextOf(summary),
  disclaimerTxt: disclaimerOf(summary),
});
