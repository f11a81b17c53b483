import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { StyleSheet, View } from 'react-native';
import { BenefitsItemProviderV2 } from '../parts/BenefitsItemProviderV2';
import { MorePaymentMethodsSheet, useMorePaymentMethodsSheet } from '../parts/MorePaymentMethodsSheet';
import { PaymentMethodItemV2 } from '../parts/PaymentMethodItemV2';
import { getPaymentItemKey } from '../payment-items';
import type { PaymentItem } from '../types';
import { useMethodFees } from '../use-method-fees';
import { usePaymentMethodSelection } from '../use-payment-method-selection';

function AmountToPay() {
  const { paymentAmountInCents } = usePaymentForm();
  const { navigateTo } = useZelkNavigation();
  if (paymentAmountInCents === 0) return null;
  return (
    <View style={styles.amount}>
      <ReviewTotal label="You’re paying" amount={toCurrencyString(convertCentsToDollar(paymentAmountInCents))} />
      <ButtonLink
        content="Change amount"
        size="small"
        style={styles.change}
        onPress={() => navigateTo('EditPaymentAmount')}
      />
    </View>
  );
}

interface Props {
  continueLabel?: string;
  /** In place of the review. */
  onContinue?: () => void;
}

/** The step after the amount: what to pay with. */
export function SelectPaymentMethodScreen({ continueLabel = 'Continue', onContinue }: Props) {
  const { navigateTo } = useZelkNavigation();
  const selection = usePaymentMethodSelection();
  const feeOf = useMethodFees();
  const more = useMorePaymentMethodsSheet();

  const rowsOf = (items: PaymentItem[], afterChoice?: () => void) =>
    items.map((item) => {
      const key = getPaymentItemKey(item);
      if (item.kind !== 'wallet') return null;
      const { isAuthorizedUser, ...disabled } = selection.disabledStateOf(item.account);
      return (
        <BenefitsItemProviderV2 key={key} account={item.account}>
          <PaymentMethodItemV2
            {...disabled}
            disabledMessage={
              disabled.disabledMessage ??
              (isAuthorizedUser ? 'Only the primary cardholder can pay rent with it' : undefined)
            }
            account={item.account}
            fee={feeOf(item.account)}
            isSelected={!disabled.isDisabled && key === selection.selectedKey}
            onPress={() => {
              selection.chooseMethod(item.account);
              afterChoice?.();
            }}
          />
        </BenefitsItemProviderV2>
      );
    });

  const { furtherItems, canGoOn } = selection;
  const goOn = onContinue ?? (() => navigateTo('CheckoutV2ReviewAndPay'));
  return (
    <Page
      testID="select-payment-method"
      title="Pay rent"
      footer={
        <Button
          content={canGoOn ? continueLabel : 'Choose how to pay'}
          size="large"
          behavior="fill"
          isDisabled={!canGoOn}
          onPress={() => {
            selection.keepChoice();
            goOn();
          }}
        />
      }
    >
      <AmountToPay />
      {selection.hasFailed && <ErrorState title="We couldn’t load your payment methods." onRetry={selection.retry} />}
      <RowGroup title="Pay with">
        {selection.isLoading && selection.items.length === 0 && <LoadingRows />}
        {selection.items.length > 0 && (
          <View role="radiogroup" aria-label="Pay with">
            <Rows>{rowsOf(selection.inlineItems)}</Rows>
          </View>
        )}
        {furtherItems.length > 0 && <LinkRow icon="cardholder-regular" title="More ways to pay" onPress={more.open} />}
        <LinkRow icon="plus-regular" title="Add a card or bank account" onPress={selection.addMethod} />
      </RowGroup>
      <MorePaymentMethodsSheet ref={more.ref}>
        <View role="radiogroup" aria-label="More ways to pay">
          <Rows>{rowsOf(furtherItems, more.close)}</Rows>
        </View>
      </MorePaymentMethodsSheet>
    </Page>
  );
}

const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: 2 },
  change: { alignSelf: 'center' },
});
