import { useAuthEnforcer } from '@core/features/auth/selectors';
import type { SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary, Strong } from '@kit/screen/text';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { buildSwagCartItem, clampQuantity, getVariantQuantityBounds } from '../rules';
import { addSwagCartItem, selectSwagCartItems } from '../state';
import { QuantityStepper } from './QuantityStepper';
import { WaitlistButton } from './WaitlistButton';

/** Keeps the page's last item clear of the action bar. */
export const getSwagPdpRailScrollPadding = ({ newTheme }: ZelkTheme) => newTheme.space.padding['padding-4xl'];

interface Props {
  product: SwagProduct;
  variant: SwagProductVariant;
}

/** Adds the chosen variant to the cart, or offers its waitlist once it has sold out. */
export function SwagPdpActionBar({ product, variant }: Props) {
  // Another size or color is bought in the same number.
  const [quantity, setQuantity] = useState<number>();
  return variant.isSoldOut ? (
    <SoldOutBar slug={product.slug} variant={variant} />
  ) : (
    <AddToCartBar product={product} variant={variant} chosen={quantity} onChoose={setQuantity} />
  );
}

interface AddToCartProps extends Props {
  /** How many the member wants. */
  chosen?: number;
  onChoose: (quantity: number) => void;
}

function AddToCartBar({ product, variant, chosen, onChoose }: AddToCartProps) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const bounds = getVariantQuantityBounds(variant);
  const { minQuantity, maxQuantity } = bounds;
  // The stock may have shrunk since.
  const quantity = clampQuantity(chosen ?? minQuantity, bounds);
  const inCart = useSelector(selectSwagCartItems).find(({ variantId }) => variantId === variant.id)?.quantity ?? 0;

  function add() {
    dispatch(addSwagCartItem(buildSwagCartItem(product, variant, quantity)));
    if (inCart + quantity > maxQuantity) {
      showToast({ title: `You can buy up to ${maxQuantity} of these, so that’s what’s in your cart.` });
    }
    navigateTo('SwagCart');
  }

  return (
    <View style={styles.row}>
      {/* The stepper stands at the start of whatever holds it, which here would be the top of the row. */}
      <View>
        <QuantityStepper value={quantity} onChange={onChoose} min={minQuantity} max={maxQuantity} />
      </View>
      <View style={styles.fill}>
        <Button content="Add to cart" size="large" behavior="fill" onPress={add} />
      </View>
    </View>
  );
}

function SoldOutBar({ slug, variant }: { slug: string; variant: SwagProductVariant }) {
  const { navigateTo } = useZelkNavigation();
  const { isAuthenticated } = useAuthEnforcer();
  const successParams = { screenName: 'SwagProductDetail', params: { identifier: slug, variantId: variant.id } };
  return (
    <SplitRow
      end={
        isAuthenticated ? (
          <WaitlistButton productVariantId={variant.id} />
        ) : (
          <Button
            content="Notify me"
            size="large"
            color="contrast"
            onPress={() => navigateTo('LoginPrompt', { successParams })}
          />
        )
      }
    >
      <Strong.Xxs role="status">Sold out</Strong.Xxs>
      <Secondary.Xs>Get an email when {variant.displayName} is back.</Secondary.Xs>
    </SplitRow>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  fill: { flex: 1 },
});
