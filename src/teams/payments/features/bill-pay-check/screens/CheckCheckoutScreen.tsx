import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useFindFedexProblem } from '@app/shared/payee/use-find-fedex-problem';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { useOONHousingPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { formatLandlordAddress } from '@core/features/residence/address';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getPaymentPartyTypeFromWalletAccount } from '@core/features/virtual-account/payment-party';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import { asCents, convertCentsToDollar, toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showErrorBanner } from '@kit/toasts/banners';
import { StackActions } from '@react-navigation/native';
import { BillPayReview, REVIEW_TITLE } from '../../bill-pay-checkout/parts/BillPayReview';
import { MINIMUM_TOAST, SELECT_METHOD_TOAST } from '../../bill-pay-checkout/rules';
import { useCheckAutopayNotice } from '../../bill-pay-checkout/use-autopay-notice';
import { useBillPayCheckout } from '../../bill-pay-checkout/use-bill-pay-checkout';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useCheckDeliveryFee } from '../../fees/use-housing-payment-fees';
import { withHousingCheckout } from '../../housing-checkout/engine/with-housing-checkout';
import { DuplicatePaymentSheet } from '../../housing-checkout/parts/PaymentSheets';
import { isV2PaymentMayBeProcessingError, PendingPaymentExistsError } from '../../housing-checkout/submission/errors';
import { handlePaymentError } from '../../housing-checkout/submission/handle-payment-error';
import { useSubmitCheckPayment } from '../../housing-checkout/submission/use-submit-payment';
import { useDuplicatePaymentDetection } from '../../housing-checkout/use-duplicate-payment-detection';
import { NoPayee } from '../parts/NoPayee';
import { isSameDelivery, mailOptionOf } from '../rules';
import { useSavedPayee } from '../use-payee-steps';

function CheckCheckoutScreen() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const payee = useSavedPayee();
  const { paymentMethod, paymentAmountInCents } = useOONHousingPaymentForm();
  const checkout = useBillPayCheckout();
  const delivery = mailOptionOf(payee?.checkMailType);
  const { checkDeliveryFeeInCents: shippingCents, ...shipping } = useCheckDeliveryFee(delivery.mailType);
  const submitCheckPayment = useSubmitCheckPayment();
  const findFedexProblem = useFindFedexProblem();
  const refusal = useCheckoutError(undefined, { details: [paymentMethod?.id, paymentAmountInCents, payee] });
  const { payAfterNotice, noticeSheet, isPreparing } = useCheckAutopayNotice(pay);
  const duplicateSheet = useZelkSheet();
  const duplicates = useDuplicatePaymentDetection({ openWarningSheet: duplicateSheet.open, setSubmitting() {} });

  async function recheckDelivery() {
    const { landlord } = await dispatch(getCurrentUnitAndDetails()).unwrap();
    return isSameDelivery(payee, landlord ?? payee)
      ? undefined
      : 'Your check’s payee, address or delivery method has changed.';
  }

  async function pay() {
    const forcePaymentInitiation = duplicates.consumeForcePaymentInitiation();
    if (!checkout.quote || !payee) return;
    const { method, amount, points, feeAmount } = checkout.quote;

    async function send() {
      const receipt = await submitCheckPayment(method, {
        forcePaymentInitiation,
        delivery: { fee: convertCentsToDollar(shippingCents), recheck: recheckDelivery },
      });
      checkout.showReceipt({
        screen: 'CheckPaymentSuccess',
        amountCents: toCents(receipt.paymentAmount ?? 0),
        shippingCents: toCents(receipt.feeAmount ?? 0),
        chargedCents: toCents((receipt.netPaymentAmount ?? 0) + (receipt.feeAmount ?? 0)),
        recipient: payee?.name ?? '',
        paymentMethod: method,
      });
    }

    function onError(e: unknown) {
      const account = checkIsBankAccount(method) ? method : undefined;
      if (e instanceof PendingPaymentExistsError) duplicates.handleDuplicatePaymentError(e);
      else if (isV2PaymentMayBeProcessingError(e) && navigation.isFocused()) returnToRent();
      else
        handlePaymentError({ e, amount, account, pointAmount: points || undefined, navigateTo, navigation, dispatch });
      return true;
    }

    const paymentPartyType = getPaymentPartyTypeFromWalletAccount(method);
    const feeCents = asCents(toCents(feeAmount) + shippingCents);
    await checkout.submitPayment(send, { paymentPartyId: method.id, paymentPartyType, feeCents, onError });
  }

  async function handlePay() {
    refusal.setError(undefined);
    const missing = (!paymentMethod && SELECT_METHOD_TOAST) || (paymentAmountInCents < 100 ? MINIMUM_TOAST : undefined);
    const problem = missing ?? (await findFedexProblem(payee?.address ?? {}, delivery.mailType));
    if (!problem) return payAfterNotice();
    refusal.setError(problem);
    showErrorBanner(problem);
  }

  function payAgain() {
    // A double press would leave the flag armed for the next payment.
    if (checkout.isBusy) return;
    duplicateSheet.close();
    duplicates.prepareForceRetry();
    void pay();
  }

  if (!payee) return <NoPayee title={REVIEW_TITLE} />;
  return (
    <>
      <BillPayReview
        testID="check-checkout"
        checkout={checkout}
        constraint="check-pay"
        shipping={{ ...shipping, cents: shippingCents }}
        isPreparing={isPreparing}
        error={refusal.error}
        onPay={() => void handlePay()}
        onChangeAmount={() => navigation.dispatch(StackActions.popTo('BillPayEnterAmount', { checkoutType: 'CHECK' }))}
      >
        <RowGroup>
          <ItemRow icon="mailbox-regular" title={payee.name} note={formatLandlordAddress(payee.address)} mask />
          {payee.checkMemo ? <ItemRow icon="note-pencil-regular" title="Memo" note={payee.checkMemo} mask /> : null}
          <ItemRow icon="truck-regular" title={delivery.name} note={delivery.arrival} />
        </RowGroup>
      </BillPayReview>
      {noticeSheet}
      <DuplicatePaymentSheet
        ref={duplicateSheet.ref}
        message={duplicates.backendDupeOverride}
        confirm={payAgain}
        cancel={duplicateSheet.close}
      />
    </>
  );
}

export default withBillPayHome(withHousingCheckout(CheckCheckoutScreen, { checkoutType: 'oon-check' }));
