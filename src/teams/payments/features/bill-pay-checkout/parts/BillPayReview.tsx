import { formatCents } from '@app/teams/payments/parts/format-cents';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { asCents, asDollars, type Cents, convertDollarsToCentsTyped } from '@core/services/format/money';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { MissingNotice } from '../../pay-rent/parts/MissingNotice';
import { ZelkCashPreferenceV2 } from '../../pay-rent/parts/ZelkCashPreferenceV2';
import { AvailableRewards } from '../../pay-with-points/parts/AvailableRewards';
import HousingPaymentMethodSheet from '../../payment-method/housing-sheet/HousingPaymentMethodSheet';
import { HousingPaymentSummary } from '../../payment-summary/parts/HousingPaymentSummary';
import { ZelkCardlessTermsNCondition } from '../../payment-summary/parts/ZelkCardlessTermsNCondition';
import type { BillPayCheckout } from '../use-bill-pay-checkout';

const PAY_LABEL = 'Pay now';

const toCents = (dollars = 0) => convertDollarsToCentsTyped(asDollars(dollars));

interface Props {
  testID: string;
  checkout: BillPayCheckout;
  constraint: WalletUseCase;
  /** For a mailed check. */
  shipping?: { cents: Cents; isLoading: boolean; hasFailed: boolean; retry: () => void };
  /** Something else that paying depends on is still loading. */
  isPreparing?: boolean;
  onPay: () => void;
  /** Who gets the payment. */
  children: ReactNode;
}

/** The last step of a payment outside the network. */
export function BillPayReview({ testID, checkout, constraint, shipping, isPreparing, onPay, children }: Props) {
  const { quote, shownQuote, pricing, movingPointsValue, isBusy } = checkout;
  const { paymentMethod, paymentAmountInCents, setPaymentMethod } = usePaymentForm();
  const methodSheet = useCoreSheet();
  // On a small screen the terms would take a third of it, so there they scroll with the page.
  const isCramped = useWindowDimensions().width < 360;
  const terms = <ZelkCardlessTermsNCondition buttonContent={PAY_LABEL} />;

  const isShippingUnknown = shipping?.isLoading || shipping?.hasFailed;
  // Without a method or an amount the button stays enabled, and a press says what is missing.
  const needsInput = pricing.waitsFor === 'method' || pricing.waitsFor === 'amount';
  const netCents = shownQuote ? toCents(shownQuote.netPaymentAmount) : paymentAmountInCents;
  const feeCents = toCents(shownQuote?.feeAmount);
  const totalCents = asCents(netCents + feeCents + (shipping?.cents ?? 0));
  const isTotalKnown = (shownQuote !== undefined || needsInput) && !isShippingUnknown;

  return (
    <ReviewPage
      testID={testID}
      title="Review and pay"
      total={
        <ReviewTotal
          label="You pay"
          amount={isTotalKnown ? formatCents(totalCents) : undefined}
          isEstimate={movingPointsValue !== undefined}
          unavailableText={pricing.hasFailed || shipping?.hasFailed ? 'Unavailable' : undefined}
        />
      }
      terms={isCramped ? undefined : terms}
      confirm={
        <ConfirmButton
          content={isTotalKnown ? `${PAY_LABEL} · ${formatCents(totalCents)}` : PAY_LABEL}
          isDisabled={!isBusy && (isPreparing || isShippingUnknown || (!quote && !needsInput))}
          isLoading={isBusy}
          onPress={onPay}
        />
      }
    >
      {pricing.hasFailed && <MissingNotice {...pricing} />}
      {shipping?.hasFailed && <MissingNotice {...pricing} waitsFor="fee" retry={shipping.retry} />}
      {children}
      <Box gap="between-xl" pointerEvents={isBusy ? 'none' : 'auto'}>
        <HousingPaymentSummary
          amountCents={paymentAmountInCents}
          shippingCents={isShippingUnknown ? undefined : shipping?.cents}
          feeCents={feeCents}
          deductions={{
            Points: toCents(shownQuote?.pointsCashValue),
            'Rent credit': toCents(shownQuote?.rentCreditAmount),
            'Zelk Cash': toCents(shownQuote?.zelkCashAmount),
          }}
          totalCents={isTotalKnown ? totalCents : undefined}
          paymentMethod={{ method: paymentMethod, onSelectMethod: methodSheet.open }}
        >
          {checkIsZelkCardV2(paymentMethod) && (
            <RowGroup>
              <ZelkCashPreferenceV2 />
            </RowGroup>
          )}
          <AvailableRewards onMove={checkout.setMovingPointsValue} />
        </HousingPaymentSummary>
        {isCramped && terms}
      </Box>
      <HousingPaymentMethodSheet
        ref={methodSheet.ref}
        constraint={constraint}
        selectedPaymentMethod={paymentMethod}
        onSelectPaymentMethod={setPaymentMethod}
      />
    </ReviewPage>
  );
}
