import { isValidLocation, toMapPoint } from '@core/features/rides/places';
import type { RidePlace } from '@core/features/rides/types';
import { ownValue } from '@core/services/utilities/own-value';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { Label } from '@kit/typography/families';
import { MapLine, MapMarker } from '@platform/map';
import { curvedPath } from '@platform/map/curved-path';
import { StillMap } from '@platform/map/StillMap';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

export const MAP_HEIGHT = 125;
export const MAP_BORDER_RADIUS = 12;

/** After a sheet or a screen has come to rest, so that the line doesn't slow it down. */
const ROUTE_DELAY_MS = 250;

interface CurveOptions {
  start: Pick<RidePlace, 'lat' | 'lng'>;
  end: Pick<RidePlace, 'lat' | 'lng'>;
  steps?: number;
  curvature?: number;
}

/** The line of a ride; a car on its way follows it too. */
export const generateCurvedPath = ({ start, end, ...options }: CurveOptions) =>
  curvedPath(toMapPoint(start), toMapPoint(end), options).map(({ latitude, longitude }) => ({
    lat: latitude,
    lng: longitude,
  }));

const line = (strokeColor: string) => ({ geodesic: true, strokeColor, strokeWidth: 3 });
export const getStaticPolylineStyles = ({ newTheme }: ZelkTheme) =>
  line(newTheme.color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-400']);
export const getAnimatedPolylineStyles = ({ newTheme }: ZelkTheme) =>
  line(newTheme.color['action/foreground/content/context']);

export function RouteDot({ isEnd = false }: { isEnd?: boolean }) {
  const { color } = useZelkTheme().newTheme;
  const ink = color['element/foreground/content/on-surface'];
  return (
    <View
      style={[
        styles.dot,
        { borderRadius: isEnd ? 3 : 7, borderColor: ink, backgroundColor: color['element/background/surface'] },
      ]}
    />
  );
}

/** The line between two places, with a light running along it. */
export function RouteLine({ origin, destination }: { origin: RidePlace; destination: RidePlace }) {
  const theme = useZelkTheme();
  const points = curvedPath(toMapPoint(origin), toMapPoint(destination));
  return (
    <>
      <MapLine points={points} width={3} color={getStaticPolylineStyles(theme).strokeColor} />
      <MapLine points={points} width={3} color={getAnimatedPolylineStyles(theme).strokeColor} variant="animated" />
    </>
  );
}

function targetOf(places: RidePlace[]) {
  const points = places.map(toMapPoint);
  const [start, end] = points;
  // The line between two places bends out of the box around them.
  return { points: start && end ? curvedPath(start, end, { steps: 8 }) : points, margin: 28, maxZoom: 15 };
}

/** Where a ride goes, as a small picture. */
export function MapPreview({ origin, destination }: { origin?: RidePlace | null; destination?: RidePlace | null }) {
  const theme = useZelkTheme();
  const [isReady, setIsReady] = useState(false);
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (!isReady) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    const idle = requestIdleCallback(() => {
      timer = setTimeout(() => setIsSettled(true), ROUTE_DELAY_MS);
    });
    return () => {
      cancelIdleCallback(idle);
      clearTimeout(timer);
    };
  }, [isReady]);

  const places = [origin, destination].filter(isValidLocation);
  if (places.length === 0) return <MapPreviewLoader />;
  const hasRoute = places.length === 2 && isSettled;
  return (
    <View style={styles.crop}>
      <StillMap
        label={hasRoute ? `Route to ${destination?.mainText}` : `Map of ${places[0]?.mainText}`}
        colorScheme={theme.type}
        target={targetOf(places)}
        height={MAP_HEIGHT}
        onReady={() => setIsReady(true)}
      >
        {hasRoute && origin && destination && <RouteLine origin={origin} destination={destination} />}
        {places.map((place, index) => (
          <MapMarker key={`${place.lat},${place.lng}`} point={toMapPoint(place)}>
            <RouteDot isEnd={index === 1} />
          </MapMarker>
        ))}
      </StillMap>
    </View>
  );
}

export const NeighborhoodMerchantType = {
  Restaurant: 'Restaurant',
  Pharmacy: 'Pharmacy',
  Fitness: 'Fitness',
} as const;
export type NeighborhoodMerchantType = (typeof NeighborhoodMerchantType)[keyof typeof NeighborhoodMerchantType];

const ICONS: Partial<Record<string, IconToken>> = {
  Restaurant: 'fork-knife-vertical-fill',
  Fitness: 'dumbell-fill',
  Pharmacy: 'pill-bottle-fill',
};
export const getIconName = (type?: string) => ownValue(ICONS, type);

const ICON_SIZES = [
  [24, 'content-2xs'],
  [32, 'content-xs'],
  [40, 'content-sm'],
  [48, 'content-md'],
  [64, 'content-lg'],
] as const;
/** The icon that fits on a pin of this size. */
export const getIconSize = (size: number) => ICON_SIZES.find(([most]) => size <= most)?.[1] ?? 'content-xl';

const PIN_SIZE = 32;

function MerchantMarker({ type, label }: { type: NeighborhoodMerchantType; label: string }) {
  const { color } = useZelkTheme().newTheme;
  const icon = getIconName(type);
  return (
    <View style={styles.marker}>
      <View style={[styles.pin, { backgroundColor: color['action/foreground/content/context'] }]}>
        {icon && (
          <Icon
            token={icon}
            size={getIconSize(PIN_SIZE)}
            color="element/foreground/content/inverse/inverse-on-surface"
          />
        )}
      </View>
      <Label.Xs>{label}</Label.Xs>
    </View>
  );
}

export const MerchantMapMarkers = ({
  location,
  ...marker
}: {
  location: RidePlace;
  type: NeighborhoodMerchantType;
  label: string;
}) => (
  <MapMarker point={toMapPoint(location)}>
    <MerchantMarker {...marker} />
  </MapMarker>
);

interface MerchantMapProps {
  type: NeighborhoodMerchantType;
  label: string;
  location: RidePlace;
}

export const MerchantMapView = ({ type, label, location }: MerchantMapProps) => (
  <View style={styles.crop}>
    <StillMap
      label={`Map of ${label}`}
      colorScheme={useZelkTheme().type}
      target={{ center: toMapPoint(location), zoom: 15 }}
      height={MAP_HEIGHT}
    >
      <MerchantMapMarkers location={location} type={type} label={label} />
    </StillMap>
  </View>
);

export const MerchantMapViewLoader = ({ mapHeight }: { mapHeight: number }) => (
  <View style={[styles.crop, { height: mapHeight }]}>
    <Skeleton width="100%" height={mapHeight} borderRadius={MAP_BORDER_RADIUS} />
  </View>
);

export const MapPreviewLoader = () => <MerchantMapViewLoader mapHeight={MAP_HEIGHT} />;

const styles = StyleSheet.create({
  crop: { width: '100%', overflow: 'hidden', borderRadius: MAP_BORDER_RADIUS },
  dot: { width: 14, height: 14, borderWidth: 4 },
  marker: { alignItems: 'center', gap: 2 },
  pin: {
    width: PIN_SIZE,
    height: PIN_SIZE,
    borderRadius: PIN_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
