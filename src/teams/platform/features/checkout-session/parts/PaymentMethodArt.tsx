import { getPaymentMethodBrandIconToken } from '@core/features/checkout/rules';
import type { CheckoutPaymentMethod } from '@core/features/checkout/types';
import { Icon } from '@kit/icons/Icon';
import { Image } from '@kit/images/Image';
import { StyleSheet, View } from 'react-native';

/** The card's own picture, else its network's mark. */
export function PaymentMethodArt({ card }: CheckoutPaymentMethod) {
  if (typeof card?.imageUrl !== 'string') {
    return <Icon token={getPaymentMethodBrandIconToken(card?.network)} size="content-xl" />;
  }
  return (
    <View style={styles.frame}>
      <Image source={card.imageUrl} width={56} height={36} accessibilityLabel="payment method art" />
    </View>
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
