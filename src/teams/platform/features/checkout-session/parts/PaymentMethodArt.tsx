import { getPaymentMethodBrandIconToken } from '@core/features/checkout/rules';
import type { CheckoutPaymentMethod } from '@core/features/checkout/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Image } from '@kit/images/Image';
import { StyleSheet, View } from 'react-native';

/** The card's own picture, else its network's mark. */
export function PaymentMethodArt({ card }: CheckoutPaymentMethod) {
  if (typeof card?.imageUrl !== 'string') return <Thumbnail icon={getPaymentMethodBrandIconToken(card?.network)} />;
  return (
    <Thumbnail variant="custom">
      <View aria-hidden style={styles.frame}>
        <Image source={card.imageUrl} width={56} height={36} accessibilityLabel="payment method art" />
      </View>
    </Thumbnail>
  );
}

const styles = StyleSheet.create({
  frame: {
    width: 36,
    height: 24,
    flexShrink: 0,
    overflow: 'hidden',
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
