import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectSwagCartItemCount } from '../state';
import { useStoredCart } from '../use-stored-cart';

/** In the header of the store's screens. */
export function CartButton() {
  const { navigateTo } = useZelkNavigation();
  const count = useSelector(selectSwagCartItemCount);
  useStoredCart();
  return (
    <View>
      <ButtonIcon
        icon="shopping-bag-regular"
        size="medium"
        treatment="ghost"
        color="secondary"
        aria-label={count > 0 ? `Cart, ${pluralizeUnit({ count, singularUnitName: 'item', showCount: true })}` : 'Cart'}
        onPress={() => navigateTo('SwagCart')}
      />
      {count > 0 && (
        <Box bg="visual/accent/accent-primary" radius="radius-max" aria-hidden style={styles.count}>
          <Label.Xs color="element/background/surface" weight="emphasis" maxFontSizeMultiplier={1.2}>
            {count}
          </Label.Xs>
        </Box>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  count: {
    position: 'absolute',
    top: 3,
    right: 2,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
