import type { StorefrontCartItem } from '@core/features/storefront/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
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
  label: string;
  size: number;
  onPress: () => void;
  children: ReactNode;
}

const Step = ({ label, size, onPress, children }: StepProps) => (
  <PressTarget
    aria-label={label}
    onPress={onPress}
    reach={Math.max(0, (44 - size) / 2)}
    style={[styles.step, { width: size, height: size }]}
  >
    {children}
  </PressTarget>
);

const StepIcon = ({ token }: { token: IconToken }) => (
  <Icon token={token} size="content-xs" color="element/foreground/content/on-surface" />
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
    if (isEmpty || quantity < amount) return change(1);
    showToast({ title: `The store has only ${amount} left of ${title}`, type: 'warning', id: 'storefront-stock' });
  }

  return (
    <Box
      role={isEmpty ? undefined : 'group'}
      aria-label={isEmpty ? undefined : `${title}, ${quantity} in cart`}
      bg={variant === 'grid' ? 'element/background/surface' : 'element/background/container'}
      borderColor="element/foreground/contour/outline-alternate"
      style={[styles.pill, variant === 'grid' && !isEmpty && styles.floating]}
    >
      {!isEmpty && (
        <>
          <Step
            label={quantity === 1 ? `Remove ${title}` : `Remove one ${title}`}
            size={size}
            onPress={() => change(-1)}
          >
            <StepIcon token={quantity === 1 ? 'trash-regular' : 'minus-bold'} />
          </Step>
          <Label.Md tabular maxFontSizeMultiplier={1.5} style={styles.count}>
            {quantity}
          </Label.Md>
        </>
      )}
      {/* The same control from the first one on, so that quick taps add one each. */}
      <Step label={isEmpty ? `Add ${title}` : `Add one ${title}`} size={size} onPress={addOne}>
        {isEmpty ? <TinyAddButton /> : <StepIcon token="plus-bold" />}
      </Step>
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
  pill: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', borderRadius: 999 },
  floating: { borderWidth: StyleSheet.hairlineWidth, boxShadow: '0 2px 6px rgba(20, 16, 8, 0.12)' },
  step: { alignItems: 'center', justifyContent: 'center', borderRadius: 999 },
  count: { minWidth: 24, textAlign: 'center' },
});
