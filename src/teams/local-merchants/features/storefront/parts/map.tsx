import type { Coordinates, StorefrontOrderRecord } from '@core/features/storefront/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { getShadow } from '@kit/shadows/shadow-text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapLine, MapMarker } from '@platform/map';
import { StillMap } from '@platform/map/StillMap';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const PICTURES: Partial<Record<string, { icon: IconToken; label: string }>> = {
  home: { icon: 'house-simple-fill', label: 'Your address' },
  fulfillment: { icon: 'store-fill', label: 'The store' },
  driver: { icon: 'moped-fill', label: 'Your driver' },
};

interface MarkerProps extends Coordinates {
  id: string;
  type: 'home' | 'fulfillment' | 'driver' | (string & {});
}

export function StorefrontMapMarker({ id, latitude, longitude, type }: MarkerProps) {
  const theme = useZelkTheme();
  const { color } = theme.newTheme;
  const picture = PICTURES[type];
  const isStore = type === 'fulfillment';
  const look = {
    backgroundColor: color[isStore ? 'element/background/surface' : 'action/background/context'],
    boxShadow: getShadow({ mode: theme.type }).large(),
  };
  return (
    <MapMarker point={{ latitude, longitude }} label={picture?.label} zIndex={type === 'driver' ? 2 : 1}>
      <View testID={id} style={[styles.marker, picture && look]}>
        {picture && (
          <Icon
            token={picture.icon}
            size="content-sm"
            color={isStore ? 'element/foreground/content/on-surface' : 'action/foreground/content/on-context'}
          />
        )}
      </View>
    </MapMarker>
  );
}

const FRAME_MS = 500;

/** Between two reports the driver keeps moving toward the door at the reported pace. */
function Driver({ driver, home }: { driver: NonNullable<StorefrontOrderRecord['driver']>; home: Coordinates }) {
  const [progress, setProgress] = useState({ driver, passedMs: 0 });
  const { color } = useZelkTheme().newTheme;
  useEffect(() => {
    const start = Date.now();
    const timer = setInterval(() => setProgress({ driver, passedMs: Date.now() - start }), FRAME_MS);
    return () => clearInterval(timer);
  }, [driver]);
  const passedMs = progress.driver === driver ? progress.passedMs : 0;
  const { arrivesInSeconds = Number.POSITIVE_INFINITY } = driver;
  const share = Math.min(1, passedMs / Math.max(1, arrivesInSeconds * 1000));
  const point = {
    latitude: driver.latitude + (home.latitude - driver.latitude) * share,
    longitude: driver.longitude + (home.longitude - driver.longitude) * share,
  };
  return (
    <>
      <MapLine points={[point, home]} color={color['action/foreground/content/context']} variant="dashed" />
      <StorefrontMapMarker id="driver" type="driver" {...point} />
    </>
  );
}

interface MapProps extends Pick<StorefrontOrderRecord, 'driver' | 'store'> {
  home: Coordinates;
  height: number;
  label: string;
}

/** Where an order comes from and goes to, with its driver once there is one. */
export function DeliveryMap({ home, store, driver, height, label }: MapProps) {
  const { type } = useZelkTheme();
  const points = store ? [home, store] : [home];
  return (
    <StillMap
      label={label}
      colorScheme={type}
      target={{ points, margin: Math.min(56, height / 4), maxZoom: 15 }}
      height={height}
    >
      {store && <StorefrontMapMarker id="fulfillment" type="fulfillment" {...store} />}
      <StorefrontMapMarker id="home" type="home" {...home} />
      {driver && <Driver driver={driver} home={home} />}
    </StillMap>
  );
}

const styles = StyleSheet.create({
  marker: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
