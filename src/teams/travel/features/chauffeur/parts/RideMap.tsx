import { RouteDot } from '@app/shared/maps/ride-maps';
import { Icon } from '@kit/icons/Icon';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapLine, MapMarker, MapView } from '@platform/map';
import { useMoveTo } from '@platform/map/context';
import { curvedPath } from '@platform/map/curved-path';
import type { MapPoint, MapTarget } from '@platform/map/types';
import type { BlacklaneBookingLocation, BlacklaneRideStatusRecord } from '@travel/blacklane/types';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

const HEIGHT = 180;
const MARKER_SIZE = 32;
/** Degrees around a single point. */
const SPAN = 0.03;
const MOVE_MS = 300;

/** An airport is known by its code only, so it has no point. */
function toPoint(location?: BlacklaneBookingLocation | null): MapPoint | undefined {
  const { latitude, longitude } = location ?? {};
  return typeof latitude === 'number' && typeof longitude === 'number' ? { latitude, longitude } : undefined;
}

export function getMapTarget(points: readonly MapPoint[]): MapTarget | undefined {
  const [first, ...others] = points;
  if (!first) return undefined;
  return others.length > 0
    ? { points, margin: 40 }
    : { region: { ...first, latitudeDelta: SPAN, longitudeDelta: SPAN } };
}

/** Keeps all points in view as the car moves. */
function FramePoints({ points }: { points: readonly MapPoint[] }) {
  const moveTo = useMoveTo();
  const key = JSON.stringify(points);
  useEffect(() => {
    const target = getMapTarget(JSON.parse(key));
    if (target) moveTo(target, { durationMs: MOVE_MS });
  }, [key, moveTo]);
  return null;
}

/** The car between the pickup and the drop-off. Nothing when none of them has a place on the map. */
export function RideMap({ ride }: { ride: BlacklaneRideStatusRecord }) {
  const { type, newTheme } = useZelkTheme();
  const [pickup, dropoff, car] = [ride.pickupLocation, ride.dropoffLocation, ride.driverLocation].map(toPoint);
  const points = [pickup, dropoff, car].filter((point) => point !== undefined);
  const initialTarget = getMapTarget(points);
  if (!initialTarget) return null;
  return (
    <MapView
      label={car ? 'Your chauffeur on the map' : 'Your ride on the map'}
      colorScheme={type}
      initialTarget={initialTarget}
      isInteractive={false}
      style={{ height: HEIGHT }}
      testID="chauffeur-map"
    >
      <FramePoints points={points} />
      {pickup && dropoff && (
        <MapLine points={curvedPath(pickup, dropoff)} color={newTheme.color['action/foreground/content/context']} />
      )}
      {[pickup, dropoff].map(
        (point, index) =>
          point && (
            <MapMarker key={index === 0 ? 'pickup' : 'dropoff'} point={point}>
              <RouteDot isEnd={index === 1} />
            </MapMarker>
          ),
      )}
      {car && (
        <MapMarker point={car} zIndex={2} label="Your chauffeur">
          <View style={[styles.car, { backgroundColor: newTheme.color['action/background/context'] }]}>
            <Icon
              token="car-front-fill"
              size="content-xs"
              color="element/foreground/content/inverse/inverse-on-surface"
            />
          </View>
        </MapMarker>
      )}
    </MapView>
  );
}

const styles = StyleSheet.create({
  car: {
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    borderRadius: MARKER_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
