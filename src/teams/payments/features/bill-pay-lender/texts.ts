import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { SELECT_METHOD_TOAST } from '../bill-pay-checkout/rules';

const LENDER_COPY = {
  selectPaymentMethodToast: SELECT_METHOD_TOAST,
  enterAmountToast: 'Please enter a payment amount',
  missingLoanToast: 'We couldn’t find this loan. Please try again.',
  missingUnitToast: 'We couldn’t find your home. Please try again.',
  createLoanError: 'We couldn’t verify your loan. Please try again.',
};

export const useLenderCopy = () => useHousingCopyFor('oonMortgage.shared', LENDER_COPY);

const FAQ_COPY = {
  whyVerifyTitle: 'Why do I need to verify this?',
  whyVerifyBody:
    'Before submitting your payment, we ask that you verify your loan details so we can ensure the payment is applied correctly. Confirming the loan identifier helps us accurately match your payment to the correct account, avoid processing delays, and prevent potential misapplication of funds. This quick verification step ensures your payment is handled smoothly and securely.',
  whereToFindTitle: 'Where can I find this?',
  whereToFindBody:
    'Loan numbers are usually listed on your monthly mortgage statement, payment coupon, or original loan documents. You can also find them by logging into your lender’s online account or contacting the lender directly for assistance.',
};

export const useVerificationFaqCopy = () => useHousingCopyFor('oonMortgage.verificationFaq', FAQ_COPY);
