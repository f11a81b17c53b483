import { useAuthEnforcer } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Paragraph } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import type { UnknownAction } from '@reduxjs/toolkit';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { SwagCartFooter, SwagCartItemList } from '../parts/cart';
import { CheckoutConfirmationPricingRow } from '../parts/confirmation';
import { OrderNotice } from '../parts/OrderNotice';
import { formatPrice } from '../rules';
import {
  removeSwagCartItem,
  selectSwagCartIsEmpty,
  selectSwagCartItems,
  selectSwagCartPrice,
  updateSwagCartItemQuantity,
} from '../state';
import { useCartUpdate } from '../use-cart-update';
import { useStoredCart } from '../use-stored-cart';
import { useSwagCheckout } from '../use-swag-checkout';

export default function SwagCartScreen() {
  useStoredCart();
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { isAuthenticated } = useAuthEnforcer();
  const items = useSelector(selectSwagCartItems);
  const isEmpty = useSelector(selectSwagCartIsEmpty);
  const price = useSelector(selectSwagCartPrice);
  const { checkOut, isCheckingOut } = useSwagCheckout();
  const [error, setError] = useState<string>();

  async function startCheckout() {
    setError(undefined);
    if (!isAuthenticated) return navigateTo('LoginPrompt', { successParams: { screenName: 'SwagCart' } });
    setError(await checkOut());
  }

  /** What the store refused may be what the member changes now. */
  function change(action: UnknownAction) {
    setError(undefined);
    dispatch(action);
  }

  // A link, a reload or a sign-in opens the cart without the store behind it.
  function keepBrowsing() {
    const previous = navigation.getState()?.routes.at(-2)?.name;
    if (previous?.startsWith('Swag')) goBack();
    else navigation.replace('Swag');
  }

  return (
    <Page
      title="Cart"
      leave="close"
      footer={
        <>
          <ErrorText>{error}</ErrorText>
          <SwagCartFooter
            isDisabled={isEmpty}
            isLoading={isCheckingOut}
            onCheckout={() => void startCheckout()}
            onKeepBrowsing={keepBrowsing}
          />
        </>
      }
    >
      {!isCheckingOut && <OrderNotice />}
      <CartChanges />
      <View style={isEmpty && styles.empty}>
        <SwagCartItemList
          items={items}
          onChangeQuantity={(variantId, quantity) => change(updateSwagCartItemQuantity({ variantId, quantity }))}
          onRemove={(variantId) => change(removeSwagCartItem(variantId))}
        />
      </View>
      {!isEmpty && <CartTotals />}
      {/* The button that removes an item goes with it. */}
      <SpokenMessage text={isEmpty ? 'Nothing is left in your cart' : `Subtotal ${formatPrice(price)}`} />
    </Page>
  );
}

/** A cart can be days old, so its prices and limits are read again when it opens. */
function CartChanges() {
  const { updateCart } = useCartUpdate();
  const [changes, setChanges] = useState<string[]>([]);
  const update = useEffectEvent(() => {
    // Checkout reads them once more, and doesn't go on without an answer.
    updateCart().then(setChanges, () => {});
  });
  const isEmpty = useSelector(selectSwagCartIsEmpty);
  useEffect(() => {
    if (!isEmpty) update();
  }, [isEmpty]);
  if (changes.length === 0) return null;
  return (
    <Box bg="validation/background/warning-container" radius="radius-lg" p="padding-3xl" gap="between-2xs">
      {changes.map((change) => (
        <Paragraph.Sm key={change} role="alert">
          {change}
        </Paragraph.Sm>
      ))}
    </Box>
  );
}

function CartTotals() {
  const { priceCents, pricePoints } = useSelector(selectSwagCartPrice);
  const canPayWithCash = priceCents !== undefined;
  return (
    <Card>
      <Box gap="between-sm">
        {canPayWithCash && <CheckoutConfirmationPricingRow label="Subtotal" amountCents={priceCents} variant="total" />}
        {pricePoints !== undefined && (
          <CheckoutConfirmationPricingRow
            label={canPayWithCash ? 'Or with points' : 'Subtotal'}
            amountPoints={pricePoints}
            variant={canPayWithCash ? 'standard' : 'total'}
          />
        )}
        <Secondary.Sm>Choose how to pay at checkout, where shipping and tax are added.</Secondary.Sm>
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({ empty: { flexGrow: 1 } });
