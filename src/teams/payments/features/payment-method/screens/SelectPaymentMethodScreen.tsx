import { CheckoutPage } from '@app/teams/payments/parts/CheckoutPage';
import { caret, ItemRow, QUIET, Rows } from '@app/teams/payments/parts/rows';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { BenefitsItemProviderV2 } from '../parts/BenefitsItemProviderV2';
import { MorePaymentMethodsSheet, useMorePaymentMethodsSheet } from '../parts/MorePaymentMethodsSheet';
import { PaymentMethodItemV2 } from '../parts/PaymentMethodItemV2';
import { getPaymentItemKey } from '../payment-items';
import type { PaymentItem } from '../types';
import { useMethodFees } from '../use-method-fees';
import { usePaymentMethodSelection } from '../use-payment-method-selection';

const MethodsLoading = () => (
  <Box gap="between-lg" py="padding-xl">
    <Skeleton height={40} />
    <Skeleton height={40} />
    <Skeleton height={40} />
  </Box>
);

function AmountToPay() {
  const { paymentAmountInCents } = usePaymentForm();
  const { navigateTo } = useZelkNavigation();
  if (paymentAmountInCents === 0) return null;
  return (
    <View style={styles.amount}>
      <Body.Xs color={QUIET}>You’re paying</Body.Xs>
      <Amount>{toCurrencyString(convertCentsToDollar(paymentAmountInCents))}</Amount>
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
              disabled.disabledMessage ?? (isAuthorizedUser ? 'Only its owner can pay rent with it' : undefined)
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
    <CheckoutPage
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
      <Heading.Xs style={styles.heading}>Pay with</Heading.Xs>
      <Card layout="dense">
        <View style={styles.flush}>
          {selection.isLoading && selection.items.length === 0 && <MethodsLoading />}
          {selection.hasFailed && (
            <Box gap="between-sm" py="padding-xl" alignItems="flex-start">
              <Body.Sm>Your payment methods could not be loaded.</Body.Sm>
              <Button content="Try again" color="secondary" size="small" onPress={selection.retry} />
            </Box>
          )}
          <View role="radiogroup" aria-label="Pay with">
            <Rows>{rowsOf(selection.inlineItems)}</Rows>
          </View>
          {selection.items.length > 0 && <Divider />}
          <Rows>
            {furtherItems.length > 0 && (
              <ItemRow icon="cardholder-regular" title="More ways to pay" trailing={caret} onPress={more.open} />
            )}
            <ItemRow
              icon="plus-regular"
              title="Add a card or bank account"
              trailing={caret}
              onPress={selection.addMethod}
            />
          </Rows>
        </View>
      </Card>
      <MorePaymentMethodsSheet ref={more.ref}>
        <View role="radiogroup" aria-label="More ways to pay">
          <Rows>{rowsOf(furtherItems, more.close)}</Rows>
        </View>
      </MorePaymentMethodsSheet>
    </CheckoutPage>
  );
}

const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: 2, paddingTop: 8 },
  change: { alignSelf: 'center' },
  heading: { marginTop: 8, marginBottom: -8 },
  flush: { marginVertical: -12 },
});
