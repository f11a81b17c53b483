import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Divider } from '@kit/layout/Divider';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useWordsWidth } from '@kit/typography/larger-text';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatPrice, optimizeCollectionImageUrl } from '../rules';
import type { SwagCartItem } from '../types';
import { QuantityStepper } from './QuantityStepper';

interface LineActions {
  onChangeQuantity: (variantId: string, quantity: number) => void;
  onRemove: (variantId: string) => void;
}

export function SwagCartItemList({ items, ...actions }: LineActions & { items: SwagCartItem[] }) {
  if (items.length === 0) {
    return (
      <View style={styles.empty}>
        <Thumbnail icon="shopping-bag-regular" size="lg-h" />
        <Secondary.Md style={styles.centered}>Your cart is empty.</Secondary.Md>
      </View>
    );
  }
  return items.map((item, index) => (
    <Fragment key={item.variantId}>
      {index > 0 && <Divider />}
      <SwagCartLineItem item={item} {...actions} />
    </Fragment>
  ));
}

const REMOVE_WIDTH = 40;

export function SwagCartLineItem({ item, onChangeQuantity, onRemove }: LineActions & { item: SwagCartItem }) {
  const { navigateTo } = useZelkNavigation();
  const { variantId, productSlug, productTitle, variantDisplayName, thumbnailUrl, quantity } = item;
  const name = `${productTitle}, ${variantDisplayName}`;
  return (
    <View style={styles.line} role="group" aria-label={name}>
      <PressTarget
        aria-label={productTitle}
        onPress={() => navigateTo('SwagProductDetail', { identifier: productSlug, variantId })}
      >
        <Thumbnail
          size="2xl"
          {...(thumbnailUrl
            ? { variant: 'image', src: optimizeCollectionImageUrl(thumbnailUrl) }
            : { icon: 'shopping-bag-fill' })}
        />
      </PressTarget>
      <Box flex={1} gap="between-2xs" style={{ minWidth: useWordsWidth(REMOVE_WIDTH) }}>
        <View style={styles.title}>
          <Box flex={1} gap="between-3xs">
            <Strong.Xxs>{productTitle}</Strong.Xxs>
            <Secondary.Sm>{variantDisplayName}</Secondary.Sm>
          </Box>
          <ButtonIcon
            icon="trash-regular"
            size="small"
            color="secondary"
            treatment="ghost"
            accessibilityLabel={`Remove ${name}`}
            onPress={() => onRemove(variantId)}
          />
        </View>
        <Secondary.Sm tabular>{formatPrice(item, quantity)}</Secondary.Sm>
        <View style={styles.stepper}>
          <QuantityStepper
            value={quantity}
            min={item.minQuantity}
            max={item.maxQuantity}
            itemName={name}
            onChange={(next) => onChangeQuantity(variantId, next)}
          />
        </View>
      </Box>
    </View>
  );
}

interface FooterProps {
  isDisabled?: boolean;
  isLoading?: boolean;
  onCheckout: () => void;
  onKeepBrowsing: () => void;
}

export const SwagCartFooter = ({ isDisabled = false, isLoading = false, onCheckout, onKeepBrowsing }: FooterProps) => (
  <ButtonRow>
    <Button
      content="Keep browsing"
      color="secondary"
      size="large"
      behavior="fill"
      isWaiting={isLoading}
      onPress={onKeepBrowsing}
    />
    <Button
      content="Check out"
      color="contrast"
      size="large"
      behavior="fill"
      offReason={isDisabled && 'Add something first'}
      isLoading={isLoading}
      onPress={onCheckout}
    />
  </ButtonRow>
);

const styles = StyleSheet.create({
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  centered: { textAlign: 'center' },
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, paddingVertical: 16 },
  title: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  stepper: { paddingTop: 6 },
});
