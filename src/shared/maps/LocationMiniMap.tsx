import { ChromeMaterial } from '@kit/chrome/ChromeMaterial';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import { MapMarker } from '@platform/map';
import { StillMap } from '@platform/map/StillMap';
import type { MapPoint } from '@platform/map/types';
import { StyleSheet, View } from 'react-native';

const HEIGHT = 160;

export function MiniMapMarker({ coordinate, icon }: { coordinate?: MapPoint; icon: IconToken }) {
  if (!coordinate) return null;
  return (
    <MapMarker point={coordinate}>
      <Box bg="element/foreground/content/on-surface" radius="radius-max" p="padding-md">
        <Icon token={icon} size="content-sm" color="element/background/surface" />
      </Box>
    </MapMarker>
  );
}

interface Props {
  coordinate: MapPoint;
  /** Empty where the service doesn't tell it. */
  address: string;
  icon?: IconToken;
  onPress?: () => void;
}

/** A place on a small map, with its address along the foot. The whole of it is one button. */
export function LocationMiniMap({ coordinate, address, icon = 'map-pin-fill', onPress }: Props) {
  const { type } = useZelkTheme();
  // The address lies on the map.
  const scale = Math.max(1, useTextScale());
  return (
    <Box radius="radius-lg" style={styles.clip}>
      <View aria-hidden>
        <StillMap
          label={`Map of ${address}`}
          colorScheme={type}
          target={{ center: coordinate, zoom: 16 }}
          padding={{ bottom: 36 * scale }}
          height={HEIGHT * scale}
        >
          <MiniMapMarker coordinate={coordinate} icon={icon} />
        </StillMap>
      </View>
      {address !== '' && (
        <View pointerEvents="none" aria-hidden style={styles.address}>
          <ChromeMaterial thickness="thick" />
          <Body.Sm numberOfLines={2}>{address}</Body.Sm>
        </View>
      )}
      <PressTarget
        aria-label={address ? `${address}, get directions` : 'Get directions'}
        isDisabled={!onPress}
        onPress={onPress}
        style={StyleSheet.absoluteFill}
      />
    </Box>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  address: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16, paddingVertical: 8 },
});
