import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { Link } from '@app/shared/links/Link';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useAppDispatch } from '@core/features/store/hooks';
import type { DropOffOption as Option, StorefrontOrderRequest } from '@core/features/storefront/types';
import { useUser } from '@core/features/user/use-user';
import { asCents, toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { PageContent, PageFooter } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGoPuffCart } from '../cart';
import { hasAlcohol, useCartSubtotalPreview, useCheckoutInfo, useStorefrontAlcoholAndTaxToasts } from '../checkout';
import { getStorefrontErrorMessage, reportStorefrontError } from '../errors';
import { BRAND, ClickEventName, ComponentName, FsEvent } from '../events';
import { verifyDeliveryLocation } from '../locations';
import { type OrderPayment, useOrderPayment } from '../order-payment';
import { useFreeDelivery } from '../parts/banners';
import {
  AlcoholWarning,
  CheckoutAddressInfo,
  CheckoutContactInfo,
  CheckoutItemList,
  CheckoutLabel,
  DropOffOption,
} from '../parts/checkout';
import { DeliveryInfo } from '../parts/DeliveryInfo';
import { DeliveryMap } from '../parts/map';
import { PageLoading } from '../parts/page-states';
import { CheckoutPayment } from '../parts/payment';
import { StorefrontPage } from '../parts/StorefrontPage';
import { CheckoutDriverTip, USUAL_TIP } from '../parts/tip';
import { CartTotals, TotalCost } from '../parts/totals';
import { refreshDeliveryCredits } from '../requests';
import { getCheckoutButtonState, sumDollars, toCostLines } from '../rules';
import { useOrderChoices, useStorefrontDeliveryState } from '../state';
import { storefrontStrings } from '../texts';
import { OPEN_ORDER_TEXTS, usePlaceOrder } from '../use-place-order';
import { useIsCartOfOtherStore } from '../use-store-cart';
import { CartEmpty } from './StorefrontCartScreen';

const log = FsEvent.for('storefront', ComponentName.CheckoutContent);

const warn = (title: string) => showToast({ title, type: 'warning', animationType: 'BOTTOM' });

/** A tip above the price of the groceries is a slip of the finger. */
const LEAST_TIP_LIMIT = 20;

interface AgreementProps {
  isAccepted: boolean;
  onChange: (isAccepted: boolean) => void;
}

const AGE_AGREEMENT = 'I’m 21 or older, and I’ll show my ID at the door.';

const AgeAgreement = ({ isAccepted, onChange }: AgreementProps) => (
  <Box bg="element/background/container" radius="radius-sm" p="padding-xl">
    <CheckboxRow isSelected={isAccepted} accessibilityLabel={AGE_AGREEMENT} onPress={() => onChange(!isAccepted)}>
      <Body.Sm>{AGE_AGREEMENT}</Body.Sm>
    </CheckboxRow>
  </Box>
);

const DROP_OFF_OPTIONS: Option[] = ['LEAVE_AT_DOOR', 'HAND_TO_ME'];

/** With less beside the total, “Add your contact info” would break; the button then gets a row of its own. */
const LEAST_BUTTON_WIDTH = 160;

function Checkout() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { fullName, phoneNumber } = useUser();
  const { cart, refetch: refetchCart } = useGoPuffCart();
  const { deliveryAddress: address, isAddressSet, coordinates } = useStorefrontDeliveryState().state;
  const { isBlueTier } = useFreeDelivery();
  const { choices, choose } = useOrderChoices(cart.id);
  const { tip = USUAL_TIP } = choices;
  const [isAdult, setIsAdult] = useState(false);
  const buttonWidth = Math.max(LEAST_BUTTON_WIDTH, useWordsWidth());
  const info = useCheckoutInfo();
  const { selectedCreditCard: card, cvv } = info;

  const order = usePlaceOrder(cvv, (placed) => {
    showReceipt('Your delivery order went through', () => {
      navigation.popToTop();
      if (placed?.id) navigateTo('StorefrontOrder', { orderId: placed.id });
      else navigateTo('StorefrontOrderHistory');
    });
  });
  const { isSubmitting } = order;
  const notice = <OpenAttemptNotice submission={order.lookUpOptions} {...OPEN_ORDER_TEXTS} />;
  const cost = useCartSubtotalPreview({ address, isAddressSet, isHeld: isSubmitting });
  const { preview } = cost;
  /** What only the cart's own screen can put right. */
  const cartProblem = useIsCartOfOtherStore() ? storefrontStrings.OTHER_STORE : cost.errorMessage;
  const total = sumDollars(cost.total, tip);
  // While the amounts are read again, what the member chose to pay with stays.
  const [pricedCents, setPricedCents] = useState(0);
  if (preview && pricedCents !== toCents(total)) setPricedCents(toCents(total));
  const currentPayment = useOrderPayment(asCents(pricedCents), { cartId: cart.id, cardId: card?.id });
  // An order that is being placed lowers the balances by itself.
  const [sentPayment, setSentPayment] = useState<OrderPayment>();
  const payment = (isSubmitting && sentPayment) || currentPayment;

  const shown = { items: cost.items ?? cart.items };
  // The priced lines may leave out what the cart's say of them.
  const lines = { items: [...shown.items, ...cart.items] };
  const isAlcohol = hasAlcohol(lines);
  const getUnmet = () => {
    if (payment.cardCents > 0 && !cvv) return 'Enter your card’s security code.';
    return isAlcohol && !isAdult ? 'Confirm that you’re 21 or older.' : undefined;
  };
  const { error, setError, codeField, begin } = useCheckoutError(getUnmet(), {
    cardId: card?.id,
    details: [address, choices],
  });
  useStorefrontAlcoholAndTaxToasts(lines, {
    showToast: warn,
    isTaxEstimateUnavailable: cost.isTaxEstimateUnavailable,
  });

  if (cart.items.length === 0 && !isSubmitting) {
    // Behind this screen is the cart, which is just as empty.
    return <CartEmpty notice={notice} onStart={() => navigateTo('StorefrontHome')} />;
  }

  const contact = choices.contact ?? { name: fullName, phoneNumber: phoneNumber ?? '' };
  // Someone has to show an ID.
  const dropOffOption = isAlcohol ? 'HAND_TO_ME' : (choices.dropOffOption ?? 'LEAVE_AT_DOOR');
  const isAddressValid = isAddressSet && verifyDeliveryLocation({ ...address }).validAddress;
  const needsCard = payment.cardCents > 0;
  const button = getCheckoutButtonState(isAddressValid, needsCard && info.areCardsKnown, card, contact);

  async function placeOrder() {
    if (!begin() || !preview || !address || !cart.id) return;
    log.click(ClickEventName.PlaceOrder, { ...BRAND, cartId: cart.id });
    const request: StorefrontOrderRequest = {
      cartId: cart.id,
      items: shown.items.map(({ zelkProductId, quantity }) => ({ zelkProductId, quantity })),
      total,
      tip,
      address,
      contact,
      dropOffOption,
      payment: {
        cardId: card?.id,
        ...(payment.cardCents > 0 && { cvc: '{{cvv}}' }),
        points: payment.points.applied.points,
        dollarValueOfPointsSpent: payment.points.applied.valueCents / 100,
        zelkCashCentsUsed: payment.zelkCashCents,
        ...(payment.creditCents > 0 && { creditId: payment.credit?.id }),
      },
    };
    setSentPayment(payment);
    const outcome = await order.submit(request);
    if (outcome.kind !== 'refused') return;
    if (!navigation.isFocused()) return reportStorefrontError(outcome.error);
    setError(getStorefrontErrorMessage(outcome.error));
    dispatch(refreshDeliveryCredits());
    // What was refused may have changed the price or the cart.
    void cost.refetch();
    void refetchCart().catch(() => {});
  }

  const paid = {
    cash: payment.cardCents / 100,
    points: payment.points.applied.points,
    credit: payment.creditCents / 100,
    zelkCash: payment.zelkCashCents / 100,
  };

  function describeCost() {
    if (cartProblem) {
      return (
        <EmptyState
          icon="shopping-cart-regular"
          title="Your cart needs a change"
          text={cartProblem}
          action={{ label: 'Review your cart', onPress: () => navigateTo('StorefrontCart') }}
        />
      );
    }
    if (preview) {
      return <CartTotals {...toCostLines(preview.costInfo)} {...paid} tip={tip} isBlueTier={isBlueTier} />;
    }
    if (!isAddressValid) return <Secondary.Sm>Confirm your delivery address to see your total.</Secondary.Sm>;
    if (!cost.error) return <LoadingRows count={3} />;
    return (
      <ErrorState
        title="We couldn’t get your total"
        text={getStorefrontErrorMessage(cost.error)}
        onRetry={cost.refetch}
        isRetrying={cost.isLoading}
        error={cost.error}
      />
    );
  }

  return (
    <>
      <View style={styles.grow}>
        <PageContent>
          <Box gap="between-md">
            <CheckoutLabel label="Delivery" showPoweredBy />
            {isAddressSet && <DeliveryInfo />}
            {coordinates && isAddressSet && (
              <View style={styles.map}>
                <DeliveryMap home={coordinates} store={preview?.store} height={140} label="Your delivery on the map" />
              </View>
            )}
            <CheckoutAddressInfo />
            <CheckoutContactInfo contact={contact} onChange={(chosen) => choose({ contact: chosen })} />
            <View role="radiogroup" aria-label="Drop-off" style={styles.options}>
              {DROP_OFF_OPTIONS.filter((option) => !isAlcohol || option === dropOffOption).map((option) => (
                <DropOffOption
                  key={option}
                  option={option}
                  isSelected={option === dropOffOption}
                  onPress={() => choose({ dropOffOption: option })}
                />
              ))}
            </View>
          </Box>

          <Box gap="between-lg">
            <CheckoutLabel label="Your items" />
            {isAlcohol && <AlcoholWarning type="checkout" />}
            <CheckoutItemList items={shown.items} />
          </Box>

          <CheckoutDriverTip
            tip={tip}
            most={Math.max(cost.subTotal, LEAST_TIP_LIMIT)}
            onChange={(chosen) => choose({ tip: chosen })}
          />

          {pricedCents > 0 && (
            <Box gap="between-lg">
              <CheckoutLabel label="Payment" />
              <CheckoutPayment payment={payment} info={info} codeField={codeField} isDisabled={isSubmitting} />
            </Box>
          )}
          <Box gap="between-md">
            <CheckoutLabel label="Summary" />
            {describeCost()}
          </Box>
          <Box gap="between-md">
            {isAlcohol && <AgeAgreement isAccepted={isAdult} onChange={setIsAdult} />}
            <Link as={Body.Sm} href="/terms/delivery">
              Delivery terms
            </Link>
          </Box>
        </PageContent>
      </View>

      <PageFooter>
        {notice}
        <ErrorText>{error}</ErrorText>
        <View style={styles.action}>
          {preview && <TotalCost {...paid} type="footer" />}
          {!preview && cost.isLoading && <Skeleton width={90} height={24} />}
          {!preview && !cost.isLoading && <Strong.Xxs>No total yet</Strong.Xxs>}
          <View style={[styles.button, { minWidth: buttonWidth }]}>
            <Button
              content={button.buttonText}
              leftIcon="lock-fill"
              color="contrast"
              size="large"
              behavior="fill"
              offReason={
                (button.buttonIsDisabled && button.buttonText) ||
                (cartProblem && 'Review your cart first') ||
                (!preview && 'Try again to see your total') ||
                payment.offReason ||
                (needsCard && info.cardProblem)
              }
              isLoading={isSubmitting || !payment.isSettled || (!preview && cost.isLoading)}
              onPress={() => void placeOrder()}
            />
          </View>
        </View>
      </PageFooter>
    </>
  );
}

/** Pays for the cart and sends it to the door. */
export default function StorefrontCheckoutScreen() {
  return (
    <StorefrontPage title="Checkout" hasCartBar={false} loading={<PageLoading />}>
      <Checkout />
    </StorefrontPage>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  map: { borderRadius: 16, overflow: 'hidden' },
  options: { gap: 8 },
  action: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  button: { flexGrow: 1, maxWidth: '100%', gap: 8 },
});
