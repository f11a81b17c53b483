import { VenmoEvents, VenmoScreens } from '@core/constants/analytics-events/payments-housing-events';
import { useVenmoPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { StackActions } from '@react-navigation/native';
import { BillPayReview } from '../../bill-pay-checkout/parts/BillPayReview';
import { SELECT_METHOD_TOAST } from '../../bill-pay-checkout/rules';
import { useCheckAutopayNotice } from '../../bill-pay-checkout/use-autopay-notice';
import { useBillPayCheckout } from '../../bill-pay-checkout/use-bill-pay-checkout';
import { useSendBillPayment } from '../../bill-pay-checkout/use-send-bill-payment';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { DuplicatePaymentSheet } from '../../housing-checkout/parts/PaymentSheets';
import { PaymentErrors } from '../../housing-checkout/submission/errors';
import { NoRecipient, RecipientRow } from '../parts/recipients';
import { UploadLeaseDocumentSheet } from '../parts/UploadLeaseDocumentSheet';
import { useCreateVenmoPaymentMutation } from '../requests';
import { buildVenmoPayment, nameOf, type OonVenmoPaymentBody } from '../rules';

function VenmoCheckoutScreen() {
  const { paymentMethod, metadata } = useVenmoPaymentForm();
  const { selectedRecipient: recipient, memo = '' } = metadata;
  const { navigation } = useZelkNavigation();
  const checkout = useBillPayCheckout();
  const leaseSheet = useZelkSheet();
  const [createPayment] = useCreateVenmoPaymentMutation();
  const { pay, duplicateSheet } = useSendBillPayment<OonVenmoPaymentBody>(checkout, {
    screen: VenmoScreens.VENMO_CHECKOUT,
    failureEvent: VenmoEvents.VENMO_PAYMENT_CREATE_FAILED,
    receiptScreen: 'VenmoPaymentSuccess',
    recipient: recipient ? `${nameOf(recipient)} • ${recipient.recipientValue}` : '',
    buildBody: (terms) => buildVenmoPayment(terms, recipient, memo),
    send: (request) => createPayment(request).unwrap(),
    onRefused({ code }) {
      const needsLease = code === PaymentErrors.LEASE_VERIFICATION_NEEDED;
      if (needsLease) leaseSheet.open();
      return needsLease;
    },
  });

  const { payAfterNotice, noticeSheet, isPreparing } = useCheckAutopayNotice(pay);

  function onLeaseUploaded() {
    leaseSheet.close();
    showToast({ title: 'Lease uploaded. You’re ready to pay.', type: 'positive', animationType: 'TOP' });
  }

  if (!recipient) return <NoRecipient />;
  return (
    <>
      <BillPayReview
        testID="venmo-checkout"
        checkout={checkout}
        constraint="oon-venmo"
        isPreparing={isPreparing}
        onChangeAmount={() => navigation.dispatch(StackActions.popTo('VenmoEnterAmount'))}
        onPay={() => (paymentMethod ? payAfterNotice() : showErrorBanner(SELECT_METHOD_TOAST))}
      >
        <RowGroup>
          <RecipientRow recipient={recipient} />
          {memo ? <ItemRow icon="note-pencil-regular" title="Note" note={memo} /> : null}
        </RowGroup>
      </BillPayReview>
      {noticeSheet}
      <DuplicatePaymentSheet {...duplicateSheet} />
      <UploadLeaseDocumentSheet ref={leaseSheet.ref} onUploadSuccess={onLeaseUploaded} />
    </>
  );
}

export default withBillPayHome(withHousingCheckout(VenmoCheckoutScreen, { checkoutType: 'oon-venmo' }));
