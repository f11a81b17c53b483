import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { CheckoutPartnerCardFlowManager } from '@app/shared/partner-cards/CheckoutPartnerCardFlowManager';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { asCents, type Cents, formatCents, toCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { CALCULATING, MissingNotice, PRICE_FAILED } from '../../housing-checkout/parts/MissingNotice';
import { AvailableRewards } from '../../pay-with-points/parts/AvailableRewards';
import { ZelkExclusiveRewards } from '../../pay-with-points/parts/ZelkExclusiveRewards';
import HousingPaymentMethodSheet from '../../payment-method/housing-sheet/HousingPaymentMethodSheet';
import { METHOD_GONE, useIsChosenMethodGone } from '../../payment-method/payment-account-id';
import { HousingPaymentSummary } from '../../payment-summary/parts/HousingPaymentSummary';
import { getBillPayAuthorizeBlockCopy, SELECT_METHOD_TOAST } from '../rules';
import type { BillPayCheckout } from '../use-bill-pay-checkout';
import { BillPayTerms } from './BillPayTerms';

export const REVIEW_TITLE = getBillPayAuthorizeBlockCopy({ isCheckPayment: true }).title;

interface Props {
  testID: string;
  checkout: BillPayCheckout;
  constraint: WalletUseCase;
  /** For a mailed check. */
  shipping?: { cents: Cents; isLoading: boolean; hasFailed: boolean; retry: () => void };
  /** Something else that paying depends on is still loading. */
  isPreparing?: boolean;
  /** Why the last press sent nothing, where the checkout doesn't know. */
  error?: string;
  onPay: () => void;
  onChangeAmount: () => void;
  /** Who gets the payment. */
  children: ReactNode;
}

/** The last step of a payment outside the network. */
export function BillPayReview(props: Props) {
  const { testID, checkout, constraint, shipping, isPreparing, error, onPay, onChangeAmount, children } = props;
  const { quote, shownQuote, pricing, movingPointsValue, isBusy } = checkout;
  const { paymentMethod, paymentAmountInCents, setPaymentMethod } = usePaymentForm();
  const { error: missing, begin } = useCheckoutError(paymentMethod ? undefined : SELECT_METHOD_TOAST);
  const methodSheet = useZelkSheet();
  const creditName = useHousingCreditName() ?? 'Payment credit';
  const isMethodGone = useIsChosenMethodGone(paymentMethod);

  const isShippingUnknown = shipping?.isLoading || shipping?.hasFailed;
  // Without a method or a valid amount the button stays enabled, and a press says what is missing.
  const needsInput = pricing.waitsFor === 'method' || pricing.waitsFor === 'amount';
  const lacksAmount = paymentAmountInCents === 0 && !isBusy;
  const netCents = shownQuote ? toCents(shownQuote.netPaymentAmount) : paymentAmountInCents;
  const feeCents = toCents(shownQuote?.feeAmount ?? 0);
  const totalCents = asCents(netCents + feeCents + (shipping?.cents ?? 0));
  const isTotalKnown = (shownQuote !== undefined || needsInput) && !isShippingUnknown;
  const { title, buttonLabel, ...summaryCopy } = getBillPayAuthorizeBlockCopy({
    isBillPayAI: constraint === 'bill-pay',
    isCheckPayment: true,
    amount: totalCents / 100,
  });
  const hasFailed = pricing.hasFailed || shipping?.hasFailed;
  const isOff = !isBusy && (isPreparing || isShippingUnknown || (!quote && !needsInput));
  const payLabel = isTotalKnown ? buttonLabel : 'Pay';
  const waitingReason = hasFailed ? PRICE_FAILED : CALCULATING;

  return (
    <ReviewPage
      testID={testID}
      title={title}
      total={
        <ReviewTotal
          label="You pay"
          amount={isTotalKnown ? formatCents(totalCents) : undefined}
          isEstimate={movingPointsValue !== undefined}
          unavailableText={hasFailed ? 'Unavailable' : undefined}
        />
      }
      terms={<BillPayTerms buttonContent="Pay" method={paymentMethod} />}
      confirm={
        lacksAmount ? (
          <Button content="Enter an amount" size="large" behavior="fill" onPress={onChangeAmount} />
        ) : (
          <ConfirmButton
            content={isOff && !hasFailed ? CALCULATING : payLabel}
            offReason={isOff ? waitingReason : isMethodGone && METHOD_GONE}
            error={missing ?? error ?? checkout.error}
            isLoading={isBusy}
            onPress={() => {
              begin();
              onPay();
            }}
          />
        )
      }
    >
      {pricing.hasFailed && <MissingNotice {...pricing} />}
      {shipping?.hasFailed && <MissingNotice {...pricing} waitsFor="fee" retry={shipping.retry} />}
      {children}
      <Box gap="between-xl" pointerEvents={isBusy ? 'none' : 'auto'}>
        <HousingPaymentSummary
          {...summaryCopy}
          action={<ButtonLink size="small" content="Change amount" isDisabled={isBusy} onPress={onChangeAmount} />}
          amountCents={paymentAmountInCents}
          shipping={shipping && { cents: isShippingUnknown ? undefined : shipping.cents }}
          feeCents={shownQuote && feeCents}
          deductions={{
            Points: toCents(shownQuote?.pointsCashValue ?? 0),
            [creditName]: toCents(shownQuote?.rentCreditAmount ?? 0),
            'Zelk Cash': toCents(shownQuote?.zelkCashAmount ?? 0),
          }}
          totalCents={isTotalKnown ? totalCents : undefined}
          paymentMethod={{ method: paymentMethod, onSelectMethod: methodSheet.open }}
        >
          <ZelkExclusiveRewards />
          <AvailableRewards isPaying={isBusy} onMove={checkout.setMovingPointsValue} />
        </HousingPaymentSummary>
      </Box>
      <HousingPaymentMethodSheet
        ref={methodSheet.ref}
        constraint={constraint}
        selectedPaymentMethod={paymentMethod}
        onSelectPaymentMethod={setPaymentMethod}
      />
      <CheckoutPartnerCardFlowManager selectedCard={paymentMethod} constraint={constraint} />
    </ReviewPage>
  );
}
