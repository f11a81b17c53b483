import { openMapsWithLocation } from '@app/teams/local-merchants/features/merchant-page/links';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapMarker } from '@platform/map';
import { StillMap } from '@platform/map/StillMap';
import { StyleSheet } from 'react-native';

/** Where the studio is. */
export function ClassMap({ fitnessClass }: { fitnessClass: FitnessClassRecord }) {
  const { type } = useZelkTheme();
  const { locationCoordinates: point, locationAddress, locationCity, locationName } = fitnessClass;
  if (!point) return null;
  const address = [locationAddress, locationCity].filter(Boolean).join(', ');
  const openMaps = () => openMapsWithLocation(point.latitude, point.longitude, locationName);
  return (
    <Box gap="between-sm">
      <SectionHeading title="Location" action={<ButtonLink content="Directions" onPress={openMaps} />} />
      <Box radius="radius-lg" style={styles.clip}>
        <StillMap label={`Map of ${address}`} colorScheme={type} target={{ center: point, zoom: 16 }} height={160}>
          <MapMarker point={point}>
            <Box bg="element/foreground/content/on-surface" radius="radius-max" p="padding-md">
              <Icon token="barbell-fill" size="content-sm" color="element/background/surface" />
            </Box>
          </MapMarker>
        </StillMap>
      </Box>
      <Secondary.Sm>{address}</Secondary.Sm>
    </Box>
  );
}

const styles = StyleSheet.create({ clip: { overflow: 'hidden' } });
