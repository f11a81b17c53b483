import { getMerchantPosition } from '@core/features/merchants/rules';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapMarker } from '@platform/map';
import { StillMap } from '@platform/map/StillMap';
import { StyleSheet } from 'react-native';
import { getDirectionsOpener } from '../links';
import type { SectionProps } from './body';

export default function LocationSection({ merchant, label = 'Location' }: SectionProps) {
  const { type } = useZelkTheme();
  const point = getMerchantPosition(merchant);
  if (!point) return null;
  const { streetAddress, city } = merchant.entityData;
  const address = [streetAddress, city].filter(Boolean).join(', ');
  return (
    <Box gap="between-sm">
      <SectionHeading
        title={label}
        action={<ButtonLink content="Directions" onPress={getDirectionsOpener(merchant)} />}
      />
      <Box radius="radius-lg" style={styles.clip}>
        <StillMap label={`Map of ${address}`} colorScheme={type} target={{ center: point, zoom: 16 }} height={160}>
          <MapMarker point={point}>
            <Box bg="element/foreground/content/on-surface" radius="radius-max" p="padding-md">
              <Icon token="map-pin-fill" size="content-sm" color="element/background/surface" />
            </Box>
          </MapMarker>
        </StillMap>
      </Box>
      <Secondary.Sm>{address}</Secondary.Sm>
    </Box>
  );
}

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } });
