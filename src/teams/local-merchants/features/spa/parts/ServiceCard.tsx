import { getDurationOptions, getLowestPrice } from '@core/features/spa/rules';
import type { SpaService } from '@core/features/spa/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

const formatPrice = (price: number) => toCurrencyString(price, { onlyPreserveExistingDecimals: true });

/** "50 or 80 min" */
function describeLengths(service: SpaService): string {
  const options = getDurationOptions(service).map(({ option }) => option.minutes);
  const lengths = [...new Set(options.length > 0 ? options : [service.minutes])];
  return `${lengths.join(' or ')} min`;
}

export function ServiceCard({ service, onPress }: { service: SpaService; onPress: () => void }) {
  const { name, description, imageUrl } = service;
  const price = formatPrice(getLowestPrice(service));
  const priceText = service.tiers?.length ? `From ${price}` : price;
  return (
    <PressTarget onPress={onPress} style={styles.card} pressedStyle={styles.pressed}>
      <CoreImage source={{ uri: imageUrl }} alt="" style={styles.picture} />
      <Box flex={1} gap="between-2xs">
        <Strong.Xxs>{name}</Strong.Xxs>
        <Secondary.Xs>{description}</Secondary.Xs>
        <Box flexDirection="row" alignItems="center" gap="between-sm" flexWrap="wrap" pt="padding-xs">
          <Strong.Xxs tabular>{priceText}</Strong.Xxs>
          <Badge content={describeLengths(service)} color="secondary" size="small" />
        </Box>
      </Box>
    </PressTarget>
  );
}

export const ServiceCardSkeleton = () => (
  <Box flexDirection="row" gap="between-lg" py="padding-xl">
    <Skeleton width={88} height={88} borderRadius={12} />
    <Box flex={1} gap="between-sm">
      <Skeleton width="60%" height={16} />
      <Skeleton width="90%" height={12} />
      <Skeleton width="30%" height={16} />
    </Box>
  </Box>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 16, paddingVertical: 12, borderRadius: 12 },
  pressed: { opacity: 0.7 },
  picture: { width: 88, height: 88, borderRadius: 12 },
});
