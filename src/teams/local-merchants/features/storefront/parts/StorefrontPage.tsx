import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { PageFrame, type PageFrameProps } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGoPuffCart } from '../cart';
import { BRAND, ClickEventName, ComponentName, FsEvent } from '../events';
import { useDeliveryLocation, useRLTAddress } from '../locations';
import { formatStorefrontPrice, subtotalOf } from '../rules';
import { useStorefrontDeliveryState } from '../state';
import { storefrontStrings } from '../texts';
import { CartActions } from './CartActions';
import { PageError, ProductGridLoading } from './page-states';

const GROCERY = { context: 'grocery' } as const;

const log = FsEvent.for('storefront', ComponentName.CartFAB);

/** Leads to the cart from every screen of the store. */
function CartBar() {
  const { navigateTo } = useZelkNavigation();
  const { items } = useGoPuffCart().cart;
  const count = items.reduce((sum, { quantity }) => sum + quantity, 0);
  if (count === 0) return null;
  return (
    <Button
      content={`View cart (${count}) · ${formatStorefrontPrice(subtotalOf(items))}`}
      leftIcon="shopping-cart-fill"
      color="contrast"
      size="large"
      behavior="fill"
      onPress={() => {
        log.click(ClickEventName.CartPillPressed, BRAND);
        navigateTo('StorefrontCart');
      }}
    />
  );
}

/** Where the order goes; a press changes it. */
export function StorefrontHeader() {
  const { navigateTo } = useZelkNavigation();
  const { deliveryTitle, deliveryAddress, isAddressSet, city } = useStorefrontDeliveryState().state;
  const place = isAddressSet ? (deliveryTitle ?? deliveryAddress?.addressLine1) : city;
  return (
    <PressTarget onPress={() => navigateTo('StorefrontConfirmDeliveryAddress')} style={styles.address}>
      <Icon token="map-pin-fill" size="content-sm" color="action/foreground/content/context" />
      <View style={styles.place}>
        <Secondary.Xs>{storefrontStrings.DELIVER_TO}</Secondary.Xs>
        <Strong.Xxs mask numberOfLines={1}>
          {place ?? 'Choose an address'}
        </Strong.Xxs>
      </View>
      <Icon token="caret-down-bold" size="content-xs" color={SECONDARY_COLOR} />
    </PressTarget>
  );
}

function NoDelivery() {
  const { navigateTo } = useZelkNavigation();
  const { isAddressValid, isCoordinatesValid } = useRLTAddress();
  // Without the coordinates, nobody has asked whether a store delivers there.
  const texts =
    isAddressValid && isCoordinatesValid
      ? { title: 'We don’t deliver to your home yet', text: 'Try another address, like work or a friend’s place.' }
      : { title: 'Where should we deliver?', text: 'Choose an address to see what the store near it has.' };
  return (
    <Box flex={1} justifyContent="center" px="padding-4xl">
      <EmptyState
        icon="map-pin-regular"
        {...texts}
        action={{ label: 'Choose an address', onPress: () => navigateTo('StorefrontConfirmDeliveryAddress') }}
      />
    </Box>
  );
}

interface Props extends PageFrameProps {
  /** False on screens with a footer of their own. */
  hasCartBar?: boolean;
  /** The shape of what is coming. Products by default. */
  loading?: ReactNode;
  /** Loads again what the screen itself asks for, after the store couldn't be found. */
  onRetry?: () => void;
  /** Drawn, like the footer, once the store that delivers to the member is known. */
  children?: ReactNode;
}

function LocatedPage({
  hasCartBar = true,
  loading = <ProductGridLoading />,
  onRetry,
  children,
  footer,
  ...frame
}: Props & Required<Pick<Props, 'onRetry'>>) {
  const { status } = useDeliveryLocation();
  useRetryFailed(status === 'failed', onRetry);
  const goBack = useNavigationGoBack();
  const { cart, refetch: refetchCart } = useGoPuffCart();
  // A press sends a product's whole quantity, so it has to begin with what another phone has added.
  useRefetchOnAnyReturn(() => refetchCart().catch(() => {}));
  const hasItems = cart.items.length > 0;
  return (
    <ThemeProvider colorOptions={GROCERY}>
      <CartActions>
        <PageFrame
          onLeave={goBack}
          footer={status === 'found' && (footer ?? (hasCartBar && hasItems && <CartBar />))}
          {...frame}
        >
          {status === 'found' && children}
          {status === 'none' && <NoDelivery />}
          {status === 'failed' && <PageError title="We couldn’t load the store" onRetry={onRetry} error={undefined} />}
          {status === 'resolving' && loading}
        </PageFrame>
      </CartActions>
    </ThemeProvider>
  );
}

/** The frame of the store's screens. */
export function StorefrontPage({ onRetry, ...props }: Props) {
  const [attempt, setAttempt] = useState(0);
  function retry() {
    onRetry?.();
    setAttempt(attempt + 1);
  }
  // The search for a delivery location runs once per mount.
  return <LocatedPage key={attempt} {...props} onRetry={retry} />;
}

const styles = StyleSheet.create({
  address: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    borderRadius: 12,
  },
  place: { flexShrink: 1 },
});
