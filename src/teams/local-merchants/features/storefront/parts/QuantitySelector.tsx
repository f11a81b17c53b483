import type { StorefrontCartItem } from '@core/features/storefront/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useCartQuantity } from '../cart';
import { useCartChange } from './CartActions';

/** The face of a small add button; what encloses it takes the press. */
export function TinyAddButton() {
  const { color } = useZelkTheme().newTheme;
  return (
    <View
      style={[
        styles.tiny,
        {
          backgroundColor: color['element/background/surface'],
          borderColor: color['element/foreground/contour/outline-alternate'],
        },
      ]}
    >
      <Icon token="plus-bold" size="content-xs-h" color="element/foreground/content/on-surface" />
    </View>
  );
}

interface StepProps {
  icon: IconToken;
  label: string;
  size: number;
  onPress: () => void;
}

const Step = ({ icon, label, size, onPress }: StepProps) => (
  <PressTarget
    aria-label={label}
    onPress={onPress}
    reach={Math.max(0, (44 - size) / 2)}
    style={[styles.step, { width: size, height: size }]}
  >
    <Icon token={icon} size="content-xs" color="element/foreground/content/on-surface" />
  </PressTarget>
);

interface Props {
  item: StorefrontCartItem;
  /** "grid" floats over a picture and starts as a plus; "footer" is as tall as a button. */
  variant?: 'grid' | 'cart' | 'footer';
}

const HEIGHTS = { grid: 36, cart: 36, footer: 52 };

/** Adds a product to the cart and changes how many there are. */
export function QuantitySelector({ item, variant = 'cart' }: Props) {
  const quantity = useCartQuantity(item.zelkProductId);
  const change = useCartChange(item);
  const { title, amount } = item;
  const size = HEIGHTS[variant];
  const isEmpty = quantity === 0;
  if (isEmpty && variant !== 'grid') return null;

  function addOne() {
    if (quantity < amount) return change(1);
    showToast({ title: `The store has only ${amount} left of ${title}`, type: 'warning', id: 'storefront-stock' });
  }

  if (isEmpty) {
    return (
      <PressTarget aria-label={`Add ${title}`} reach={4} onPress={() => change(1)} style={styles.round}>
        <TinyAddButton />
      </PressTarget>
    );
  }
  return (
    <Box
      role="group"
      aria-label={`${title}, ${quantity} in cart`}
      bg={variant === 'grid' ? 'element/background/surface' : 'element/background/container'}
      borderColor="element/foreground/contour/outline-alternate"
      style={[styles.pill, variant === 'grid' && styles.floating]}
    >
      <Step
        icon={quantity === 1 ? 'trash-regular' : 'minus-bold'}
        label={quantity === 1 ? `Remove ${title}` : `Remove one ${title}`}
        size={size}
        onPress={() => change(-1)}
      />
      <Label.Md tabular aria-live="polite" maxFontSizeMultiplier={1.5} style={styles.count}>
        {quantity}
      </Label.Md>
      <Step icon="plus-bold" label={`Add one ${title}`} size={size} onPress={addOne} />
    </Box>
  );
}

const styles = StyleSheet.create({
  tiny: {
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 2px 6px rgba(20, 16, 8, 0.12)',
  },
  round: { borderRadius: 18 },
  pill: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', borderRadius: 999 },
  floating: { borderWidth: StyleSheet.hairlineWidth, boxShadow: '0 2px 6px rgba(20, 16, 8, 0.12)' },
  step: { alignItems: 'center', justifyContent: 'center', borderRadius: 999 },
  count: { minWidth: 24, textAlign: 'center' },
});
