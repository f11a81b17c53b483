import {
  selectBalanceLeft,
  selectOverPaymentAllowed,
  selectUnderPaymentAllowed,
} from '@core/features/pay-rent/selectors';
import { paysWholeBalance, selectAmountWith } from '@core/features/payment-checkout/choices';
import type { PaymentItem } from '@core/features/payment-checkout/payment-items';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { RootState } from '@core/features/store/slices';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { type Cents, convertCentsToDollar, formatCents, toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LoadingRows } from '@kit/screen/loading';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OpenSettlementNotice } from '../../pay-over-time/livble/LivbleServicingBlock';
import { BnplPaymentItemV2 } from '../../pay-over-time/parts/partner-rows';
import { useVenmoConnect } from '../../venmo/use-venmo-connect';
import { VenmoPaymentMethodItem } from '../../venmo/VenmoPaymentMethodItem';
import {
  AuthorizedUserExplanation,
  AuthorizedUserInfoSheet,
  AuthorizedUserInfoTrigger,
} from '../parts/AuthorizedUserInfo';
import { BenefitsItemProviderV2 } from '../parts/BenefitsItemProviderV2';
import { MorePaymentMethodsSheet, useMorePaymentMethodsSheet } from '../parts/MorePaymentMethodsSheet';
import { PaymentCheckoutInfo, ZelkCardReminder } from '../parts/PaymentCheckoutInfo';
import { PaymentMethodItemV2 } from '../parts/PaymentMethodItemV2';
import { getPaymentItemKey } from '../payment-items';
import { useMethodFees } from '../use-method-fees';
import { usePaymentMethodSelection } from '../use-payment-method-selection';

/** Whether the property takes just this amount. One that is no longer what is due can still be put right. */
const takesOnly = (cents: Cents) => (state: RootState) =>
  !selectOverPaymentAllowed(state) && !selectUnderPaymentAllowed(state) && toCents(selectBalanceLeft(state)) === cents;

function AmountToPay() {
  const { paymentAmountInCents, selectedBnplProvider } = usePaymentForm();
  const isFixed = useSelector(takesOnly(paymentAmountInCents)) || paysWholeBalance(selectedBnplProvider);
  const { navigateTo } = useZelkNavigation();
  if (paymentAmountInCents === 0) return null;
  return (
    <View style={styles.amount}>
      <ReviewTotal label="You’re paying" amount={formatCents(paymentAmountInCents)} />
      {!isFixed && (
        <ButtonLink
          content="Change amount"
          size="small"
          style={styles.change}
          onPress={() => navigateTo('EditPaymentAmount')}
        />
      )}
    </View>
  );
}

function PartnerItem(props: Omit<ComponentProps<typeof BnplPaymentItemV2>, 'rentAmount'>) {
  const amount = useSelector((state: RootState) => selectAmountWith(state, props.provider));
  return <BnplPaymentItemV2 {...props} rentAmount={convertCentsToDollar(amount)} />;
}

function describeFurther(items: PaymentItem[]): string {
  const has = (kind: PaymentItem['kind']) => items.some((item) => item.kind === kind);
  const ways = [has('wallet') && 'Accounts', has('venmo') && 'Venmo'].filter(Boolean).join(', ');
  if (!has('bnpl')) return ways;
  return ways ? `${ways}, or pay over time` : 'Pay over time';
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
  const { selectedBnplProvider, paymentAmountInCents, dueAfterRewardsInCents } = usePaymentForm();
  // A method that is charged nothing earns nothing. The Zelk Card says so itself.
  const isPaidByRewards = paymentAmountInCents > 0 && dueAfterRewardsInCents === 0;
  const venmo = useVenmoConnect(selection.chooseMethod);
  const feeOf = useMethodFees();
  const more = useMorePaymentMethodsSheet();
  // A choice from the sheet moves to the head of the list, so the page starts again from its top.
  const [promotions, setPromotions] = useState(0);
  const authorizedUser = useZelkSheet();
  const zelkCard = selection.items
    .flatMap((item) => (item.kind === 'wallet' ? [item.account] : []))
    .find((account) => selectZelkV2Card(account) && !selection.disabledStateOf(account).isDisabled);

  const rowsOf = (items: PaymentItem[], afterChoice?: () => void) =>
    items.map((item) => {
      const key = getPaymentItemKey(item);
      const choosing = (choose: () => void) => () => {
        afterChoice?.();
        if (afterChoice && item.kind !== 'venmo') setPromotions(promotions + 1);
        choose();
      };
      if (item.kind === 'venmo')
        return (
          <VenmoPaymentMethodItem key={key} selected={selection.isVenmoSelected} onPress={choosing(venmo.choose)} />
        );
      if (item.kind === 'bnpl') {
        return (
          <PartnerItem
            key={key}
            provider={item.provider}
            isSelected={key === selection.selectedKey}
            onPress={choosing(() => selection.chooseProvider(item.provider))}
          />
        );
      }
      const { isAuthorizedUser, ...disabled } = selection.disabledStateOf(item.account);
      const authorizedUserInfo = afterChoice ? (
        <AuthorizedUserInfoTrigger onPress={choosing(authorizedUser.open)} />
      ) : (
        <AuthorizedUserInfoSheet />
      );
      return (
        <BenefitsItemProviderV2 key={key} account={item.account}>
          <PaymentMethodItemV2
            {...disabled}
            disabledMessage={disabled.disabledMessage ?? (isAuthorizedUser ? 'You’re an authorized user' : undefined)}
            infoElement={isAuthorizedUser && authorizedUserInfo}
            infoBanner={item.account === zelkCard && <PaymentCheckoutInfo zelkCard={zelkCard} />}
            account={item.account}
            fee={feeOf(item.account)}
            isSelected={!disabled.isDisabled && key === selection.selectedKey}
            isWithoutPoints={isPaidByRewards && !selectZelkV2Card(item.account)}
            onPress={choosing(() => selection.chooseMethod(item.account))}
          />
        </BenefitsItemProviderV2>
      );
    });

  const { furtherItems, canGoOn } = selection;
  const nextStep = selectedBnplProvider === 'afterpay' ? 'CheckoutV2AfterpayPlanDetails' : 'CheckoutV2ReviewAndPay';
  const goOn = onContinue ?? (() => navigateTo(nextStep));
  return (
    <PageFrame
      testID="select-payment-method"
      title="Pay rent"
      footer={
        <Button
          content={continueLabel}
          size="large"
          behavior="fill"
          isLoading={selection.isLoading}
          offReason={!canGoOn && 'Choose how to pay'}
          onPress={() => {
            selection.keepChoice();
            goOn();
          }}
        />
      }
    >
      <PageContent key={promotions}>
        <AmountToPay />
        <OpenSettlementNotice />
        {selection.hasFailed && (
          <ErrorState title="We couldn’t load your payment methods" onRetry={selection.retry} error={selection.error} />
        )}
        <RowGroup title="Pay with">
          {/* The other ways to pay would move away under the finger when the wallet arrives. */}
          {selection.isLoading && <LoadingRows />}
          {!selection.isLoading && selection.items.length > 0 && (
            <View role="radiogroup" aria-label="Pay with">
              <Rows>{rowsOf(selection.inlineItems)}</Rows>
            </View>
          )}
          {!selection.isLoading && furtherItems.length > 0 && (
            <LinkRow
              icon="cardholder-regular"
              title="More ways to pay"
              note={describeFurther(furtherItems)}
              onPress={more.open}
            />
          )}
          {!selection.isLoading && (
            <LinkRow icon="plus-regular" title="Add a card or bank account" onPress={selection.addMethod} />
          )}
        </RowGroup>
        <ZelkCardReminder zelkCard={zelkCard} />
      </PageContent>
      <MorePaymentMethodsSheet ref={more.ref}>
        <View role="radiogroup" aria-label="More ways to pay">
          <Rows>{rowsOf(furtherItems, more.close)}</Rows>
        </View>
      </MorePaymentMethodsSheet>
      <AuthorizedUserExplanation ref={authorizedUser.ref} close={authorizedUser.close} />
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: 2 },
  change: { alignSelf: 'center' },
});
