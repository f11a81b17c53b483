import { useTask } from '@app/shared/tasks/use-task';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontCartItem } from '@core/features/storefront/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Image } from '@kit/images/Image';
import { Divider } from '@kit/layout/Divider';
import { LoadingRows } from '@kit/screen/loading';
import { usePageEndPadding } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import { ErrorState } from '@kit/screen/states';
import { TotalLine } from '@kit/screen/TotalLine';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body, Heading } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { clearCart, refreshCart, setCartQuantity, settleCart, useGoPuffCart } from '../cart';
import { reportStorefrontError } from '../errors';
import {
  BRAND,
  ClickEventName,
  ComponentName,
  FsEvent,
  StorefrontTrackingEvents,
  StorefrontTrackingScreens,
} from '../events';
import { FreeDeliveryBanner, FreeDeliveryProgressBanner, useFreeDelivery } from '../parts/banners';
import { ClearingCartWarningSheet } from '../parts/ClearingCartWarningSheet';
import { PageLoading } from '../parts/page-states';
import { QuantitySelector } from '../parts/QuantitySelector';
import { StorefrontHeader, StorefrontPage } from '../parts/StorefrontPage';
import { formatStorefrontPrice, needsIdCheck, subtotalOf } from '../rules';
import { useStorefrontDeliveryState } from '../state';
import { storefrontStrings } from '../texts';
import { OPEN_ORDER_TEXTS, useOrderLookUp } from '../use-place-order';
import { useIsCartOfOtherStore } from '../use-store-cart';

const { TITLE, DESCRIPTION, BUTTON_TEXT } = storefrontStrings.EMPTY_CART;

interface CartEmptyProps {
  /** An order that went through after a reload emptied the cart. */
  notice: ReactNode;
  onStart: () => void;
}

/** What a cart without items shows. It may also be one that hasn't loaded. */
export function CartEmpty({ notice, onStart }: CartEmptyProps) {
  const { isLoading, isError, error, refetch } = useGoPuffCart();
  if (isLoading || isError) {
    return (
      <Box px="padding-4xl" gap="between-lg">
        {notice}
        {isLoading ? (
          <LoadingRows />
        ) : (
          <ErrorState title="We couldn’t load your cart" onRetry={refetch} error={error} />
        )}
      </Box>
    );
  }
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.whole}>
      <Box px="padding-4xl">{notice}</Box>
      <View style={styles.empty}>
        <Icon token="shopping-cart-fill" size="content-6xl" color="action/foreground/content/context" />
        <Heading.Md style={styles.centered}>{TITLE}</Heading.Md>
        <Secondary.Md style={styles.centered}>{DESCRIPTION}</Secondary.Md>
        <Button content={BUTTON_TEXT} color="contrast" size="small" style={styles.center} onPress={onStart} />
      </View>
    </ScrollView>
  );
}

const isShort = ({ quantity, amount }: StorefrontCartItem) => quantity > amount;

function CartLine({ item }: { item: StorefrontCartItem }) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { zelkProductId: id, title, imageUrl, unitSize, price, quantity, amount } = item;
  const setQuantity = (next: number) =>
    void dispatch(setCartQuantity({ id, quantity: next })).catch((error: unknown) => reportStorefrontError(error));
  return (
    <View role="group" aria-label={title} style={styles.line}>
      <Image source={imageUrl} width={64} height={64} skeletonBorderRadius={12} />
      <View style={styles.details}>
        <View style={styles.title}>
          <PressTarget
            reach={6}
            style={[styles.name, { minWidth: useWordsWidth() }]}
            onPress={() => navigateTo('StorefrontProduct', { zelkProductId: id })}
          >
            <Strong.Xxs>{title}</Strong.Xxs>
          </PressTarget>
          <Strong.Xxs tabular>{formatStorefrontPrice(subtotalOf([{ price, quantity }]))}</Strong.Xxs>
        </View>
        <Secondary.Sm>{unitSize}</Secondary.Sm>
        {needsIdCheck(item) && <Secondary.Xs>21+ · ID checked at the door</Secondary.Xs>}
        {isShort(item) ? (
          <View style={styles.title}>
            <Body.Sm color="validation/foreground/content/error">
              {amount === 0 ? storefrontStrings.SOLD_OUT : `Only ${amount} left`}
            </Body.Sm>
            <Button
              content={amount === 0 ? 'Remove' : `Change to ${amount}`}
              accessibilityLabel={amount === 0 ? `Remove ${title}` : undefined}
              color="secondary"
              size="small"
              onPress={() => setQuantity(amount)}
            />
          </View>
        ) : (
          <View style={styles.quantity}>
            <QuantitySelector item={item} />
          </View>
        )}
      </View>
    </View>
  );
}

const log = FsEvent.for('storefront', ComponentName.StorefrontCartScreen);

function useContinueToCheckout(cartId = '') {
  const { navigateTo } = useZelkNavigation();
  const { isAddressSet } = useStorefrontDeliveryState().state;
  return () => {
    if (!isAddressSet) return navigateTo('StorefrontConfirmDeliveryAddress');
    navigateTo('StorefrontCheckout');
    const metadata = { ...BRAND, screen: StorefrontTrackingScreens.STOREFRONT_CART, cardId: cartId };
    const code = StorefrontTrackingEvents.VIEWING_STOREFRONT_CHECKOUT;
    trackEvent(ZelkEventType.OBJECT_CLICK, { code, objectType: 'BUTTON', metadata }).catch(() => {});
    log.click(ClickEventName.ContinueToCheckout, { ...BRAND, cartId });
  };
}

function CartContent({ items, notice }: { items: StorefrontCartItem[]; notice: ReactNode }) {
  const paddingBottom = usePageEndPadding();
  const { isBlue, isTierKnown, minFreeDeliveryAmount } = useFreeDelivery();
  const subtotal = subtotalOf(items);
  const isMissingFreeDelivery = isTierKnown && isBlue && subtotal < minFreeDeliveryAmount;
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[styles.content, { paddingBottom }]}>
      <StorefrontHeader />
      {notice}
      {isMissingFreeDelivery ? (
        <FreeDeliveryProgressBanner current={subtotal} goal={minFreeDeliveryAmount} />
      ) : (
        <FreeDeliveryBanner isBlue={isBlue} minFreeDeliveryAmount={minFreeDeliveryAmount} />
      )}
      <View>
        {items.map((item, index) => (
          <Fragment key={item.zelkProductId}>
            {index > 0 && <Divider />}
            <CartLine item={item} />
          </Fragment>
        ))}
      </View>
      <Divider />
      <View style={styles.subtotal}>
        <TotalLine label="Subtotal" value={formatStorefrontPrice(subtotal)} />
        <Secondary.Sm>Fees, tax and tip are added at checkout.</Secondary.Sm>
      </View>
    </ScrollView>
  );
}

/** After a move or a change of the address. The header above leads back to the former address. */
function OtherStoreFooter() {
  const dispatch = useAppDispatch();
  const [isAsking, setIsAsking] = useState(false);
  async function empty() {
    await dispatch(clearCart());
    setIsAsking(false);
  }
  return (
    <Box gap="between-sm">
      <Secondary.Sm role="status" style={styles.centered}>
        {storefrontStrings.OTHER_STORE}
      </Secondary.Sm>
      <Button
        content="Start a new cart"
        color="contrast"
        size="large"
        behavior="fill"
        onPress={() => setIsAsking(true)}
      />
      <ClearingCartWarningSheet
        isOpen={isAsking}
        onClose={() => setIsAsking(false)}
        onConfirm={empty}
        confirmText="Start a new cart"
      />
    </Box>
  );
}

export default function StorefrontCartScreen() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { cart } = useGoPuffCart();
  const isOfOtherStore = useIsCartOfOtherStore();
  const settling = useTask();
  const continueToCheckout = useContinueToCheckout(cart.id);
  const { items } = cart;
  const isEmpty = items.length === 0;
  const notice = <OpenAttemptNotice submission={useOrderLookUp()} {...OPEN_ORDER_TEXTS} />;

  // Prices and stock may have changed since the cart was filled.
  useEffect(() => {
    dispatch(refreshCart()).catch(() => {});
  }, [dispatch]);

  const subtotal = subtotalOf(items);
  async function proceed() {
    const settled = await dispatch(settleCart());
    if (!navigation.isFocused()) return;
    if (settled === subtotal) return continueToCheckout();
    // The store refused a change, or has another price: the member sees it first.
    showToast({ title: `Your subtotal is now ${formatStorefrontPrice(settled)}`, type: 'warning' });
  }

  // A link or a reload opens the cart without the store behind it.
  function startShopping() {
    const previous = navigation.getState()?.routes.at(-2)?.name;
    if (previous?.startsWith('Storefront')) goBack();
    else navigateTo('StorefrontHome');
  }

  const hasShortLine = items.some(isShort);
  return (
    <StorefrontPage
      title="Cart"
      hasCartBar={false}
      loading={<PageLoading />}
      footer={
        !isEmpty &&
        (isOfOtherStore ? (
          <OtherStoreFooter />
        ) : (
          <Button
            content={`Continue · ${formatStorefrontPrice(subtotal)}`}
            color="contrast"
            size="large"
            behavior="fill"
            offReason={hasShortLine && 'Update the items that ran out to continue.'}
            isLoading={settling.isRunning}
            onPress={() => void settling.run(proceed)}
          />
        ))
      }
    >
      {isEmpty ? <CartEmpty notice={notice} onStart={startShopping} /> : <CartContent items={items} notice={notice} />}
    </StorefrontPage>
  );
}

const styles = StyleSheet.create({
  content: { ...pageColumn, gap: 16 },
  whole: { flexGrow: 1 },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingHorizontal: 40 },
  center: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
  line: { flexDirection: 'row', gap: 12, paddingVertical: 16 },
  details: { flex: 1, gap: 2 },
  title: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  quantity: { paddingTop: 8 },
  name: { flex: 1, borderRadius: 4 },
  subtotal: { gap: 4 },
});
