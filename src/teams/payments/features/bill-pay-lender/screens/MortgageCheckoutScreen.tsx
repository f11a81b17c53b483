import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { OONMortgageEvents, OONMortgageScreens } from '@core/constants/analytics-events/payments-housing-events';
import type { MortgageLoan } from '@core/features/bill-pay/types';
import { selectPaymentMetadata } from '@core/features/payment-checkout/selectors';
import { useMortgagePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatAccountName } from '@core/services/format/account-number';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { StackActions } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { BillPayReview, REVIEW_TITLE } from '../../bill-pay-checkout/parts/BillPayReview';
import { getAutopayNotice, useAutopayNotice } from '../../bill-pay-checkout/use-autopay-notice';
import { useBillPayCheckout } from '../../bill-pay-checkout/use-bill-pay-checkout';
import { useSendBillPayment } from '../../bill-pay-checkout/use-send-bill-payment';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { DuplicatePaymentSheet } from '../../housing-checkout/parts/PaymentSheets';
import { findByAccountId } from '../../payment-method/payment-account-id';
import { LoanCard, WithLoan } from '../parts/loan';
import { useCreateLenderPaymentMutation, useMortgageAutopay } from '../requests';
import { buildLenderPayment, type OonMortgagePaymentBody } from '../rules';
import { useLenderCopy } from '../texts';

function LoanCheckout({ loan }: { loan: MortgageLoan }) {
  const copy = useLenderCopy();
  const { paymentMethod } = useMortgagePaymentForm();
  const { navigation } = useZelkNavigation();
  const checkout = useBillPayCheckout();
  const { isActiveForLoan, needsMethod, config, autopayQuery } = useMortgageAutopay({ loanId: loan.id });
  const isCardFrozen = useIsZelkCardFrozen(findByAccountId(useWallet().creditCards, config?.paymentMethodId));
  const [createPayment] = useCreateLenderPaymentMutation();
  const { pay, duplicateSheet } = useSendBillPayment<OonMortgagePaymentBody>(checkout, {
    screen: OONMortgageScreens.OON_MORTGAGE_CHECKOUT,
    failureEvent: OONMortgageEvents.OON_MORTGAGE_PAYMENT_CREATE_FAILED,
    baseMetadata: { loanId: loan.id },
    receiptScreen: 'MortgagePaymentSuccess',
    recipient: formatAccountName(loan.billerName, loan.loanNumberLastFour),
    buildBody: (terms) => buildLenderPayment(terms, loan.id),
    send: (request) => createPayment(request).unwrap(),
  });
  const { payAfterNotice, noticeSheet } = useAutopayNotice(
    getAutopayNotice({ isOn: isActiveForLoan && !needsMethod && !isCardFrozen, hasFailed: autopayQuery.isError }),
    pay,
  );
  return (
    <>
      <BillPayReview
        testID="lender-checkout"
        checkout={checkout}
        constraint="oon-mortgage"
        isPreparing={autopayQuery.isFetching}
        onChangeAmount={() => navigation.dispatch(StackActions.popTo('MortgageEnterAmount', { loanId: loan.id }))}
        onPay={() => (paymentMethod ? payAfterNotice() : showErrorBanner(copy.selectPaymentMethodToast))}
      >
        <LoanCard loan={loan} />
      </BillPayReview>
      {noticeSheet}
      <DuplicatePaymentSheet {...duplicateSheet} />
    </>
  );
}

function MortgageCheckoutScreen() {
  const { loanId } = useSelector(selectPaymentMetadata);
  return (
    <WithLoan loanId={loanId} title={REVIEW_TITLE}>
      {(loan) => <LoanCheckout loan={loan} />}
    </WithLoan>
  );
}

export default withBillPayHome(withHousingCheckout(MortgageCheckoutScreen, { checkoutType: 'oon-mortgage' }));
