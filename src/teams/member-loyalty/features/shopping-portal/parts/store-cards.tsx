import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ImageWithFallback } from '@kit/images/ImageWithFallback';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import type { GridFiller, MerchantRewardItem } from '../types';

const LOGO_CARD_HEIGHT = 102;

interface StoreCardProps {
  /** The reward. */
  title: string;
  logoUrl?: string;
  merchantName: string;
  onPress: () => void;
}

/** A store's logo on white, in dark mode too, with its reward below. */
export function StoreCard({ title, logoUrl, merchantName, onPress }: StoreCardProps) {
  const name = (
    <Label.Md color="visual/brand/alt/zelk-navy" style={styles.name}>
      {merchantName}
    </Label.Md>
  );
  return (
    <PressTarget
      role="link"
      // Without a logo, both are written on the card.
      aria-label={logoUrl ? `${merchantName}, ${title}` : undefined}
      onPress={onPress}
      pressedStyle={styles.pressed}
      style={styles.store}
    >
      <Box bg="visual/fixed/neutral/neutral-fixed-white" style={styles.card}>
        {logoUrl ? (
          <ImageWithFallback
            source={{ uri: logoUrl }}
            alt=""
            resizeMode="contain"
            style={styles.logo}
            renderError={() => name}
          />
        ) : (
          name
        )}
      </Box>
      <Strong.Xxs numberOfLines={2}>{title}</Strong.Xxs>
    </PressTarget>
  );
}

export const StoreCardLoader = () => (
  <View style={styles.store}>
    <Skeleton height={LOGO_CARD_HEIGHT} borderRadius={12} />
    <Skeleton width="90%" height={22} borderRadius={4} />
  </View>
);

/** Holds the empty cell of a grid. */
const StoreCardDummy = () => (
  <View aria-hidden pointerEvents="none" style={styles.unseen}>
    <StoreCardLoader />
  </View>
);

interface ItemProps {
  item: MerchantRewardItem | GridFiller;
  onPress: (item: MerchantRewardItem) => void;
}

export function StoreCardItem({ item, onPress }: ItemProps) {
  if ('isDummy' in item) return <StoreCardDummy />;
  const { merchantLogoUrl, merchantName } = item.merchantDetails;
  return (
    <StoreCard
      title={item.zelkRewardText}
      logoUrl={merchantLogoUrl}
      merchantName={merchantName}
      onPress={() => onPress(item)}
    />
  );
}

const styles = StyleSheet.create({
  store: { gap: 8 },
  card: {
    height: LOGO_CARD_HEIGHT,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.1)',
  },
  logo: { width: '100%', height: '100%' },
  name: { textAlign: 'center', paddingHorizontal: 8 },
  pressed: { opacity: 0.7 },
  unseen: { opacity: 0 },
});
