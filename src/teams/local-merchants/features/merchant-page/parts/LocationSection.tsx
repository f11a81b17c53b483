import { LocationMiniMap } from '@app/shared/maps/LocationMiniMap';
import { getDirectionsOpener } from '@app/shared/merchant/links';
import { getMerchantPosition } from '@core/features/merchants/rules';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import type { SectionProps } from './body';

export default function LocationSection({ merchant, label = 'Location' }: SectionProps) {
  const point = getMerchantPosition(merchant);
  if (!point) return null;
  const { streetAddress, city } = merchant.entityData;
  return (
    <Box gap="between-sm">
      <SectionHeading title={label} />
      <LocationMiniMap
        coordinate={point}
        address={[streetAddress, city].filter(Boolean).join(', ')}
        onPress={getDirectionsOpener(merchant)}
      />
    </Box>
  );
}
