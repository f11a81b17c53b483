import { RouteDot } from '@app/shared/maps/ride-maps';
import { RIDE_POLLING_MS } from '@app/shared/rides/polling';
import { distanceBetween } from '@core/features/location/distance';
import { toMapPoint } from '@core/features/rides/places';
import type { RideStops } from '@core/features/rides/ride-status';
import { Icon } from '@kit/icons/Icon';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { getShadow } from '@kit/shadows/shadow-text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapLine, MapMarker, MapView } from '@platform/map';
import { useMoveTo } from '@platform/map/context';
import { curvedPath } from '@platform/map/curved-path';
import type { MapPoint } from '@platform/map/types';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const HEIGHT = 200;

/** A car moves a few points a second; more frames would only cost power. */
const FRAME_MS = 50;

/** Moves from one reported position to the next in the time between two reports, so that the car never jumps. */
function useGlidingPoint(reported: MapPoint): MapPoint {
  const [shown, setShown] = useState(reported);
  const latest = useRef(shown);
  const isStill = useReducedMotion();
  const { latitude, longitude } = reported;

  useEffect(() => {
    const from = latest.current;
    const start = Date.now();
    const move = () => {
      const share = isStill ? 1 : Math.min(1, (Date.now() - start) / RIDE_POLLING_MS);
      latest.current = {
        latitude: from.latitude + (latitude - from.latitude) * share,
        longitude: from.longitude + (longitude - from.longitude) * share,
      };
      setShown(latest.current);
      if (share === 1) clearInterval(timer);
    };
    const timer = setInterval(move, FRAME_MS);
    return () => clearInterval(timer);
  }, [latitude, longitude, isStill]);

  return shown;
}

/** Frames the car and where it goes, closer each time half of the way is done. In between the map stands still. */
function FollowCar({ car, goal }: { car: MapPoint; goal: MapPoint }) {
  const moveTo = useMoveTo();
  const closeness = Math.round(-Math.log2(Math.max(distanceBetween(car, goal), 0.1)));
  useEffect(() => moveTo(frameOf(car, goal), { durationMs: 900 }), [closeness, goal.latitude, goal.longitude]);
  return null;
}

const frameOf = (car: MapPoint, goal: MapPoint) => ({ points: [car, goal], margin: 44, maxZoom: 16 });

/** The rest of the way, from the car on. */
function restOf(route: readonly MapPoint[], car: MapPoint): MapPoint[] {
  const distances = route.map((point) => distanceBetween(point, car));
  return [car, ...route.slice(distances.indexOf(Math.min(...distances)) + 1)];
}

interface CarProps {
  position: MapPoint;
  /** Where the car drives. Without one it comes by a way that nobody knows. */
  route?: readonly MapPoint[];
  goal: MapPoint;
}

function Car({ position, route, goal }: CarProps) {
  const { type, newTheme } = useZelkTheme();
  const point = useGlidingPoint(position);
  const color = newTheme.color['action/foreground/content/context'];
  const look = {
    backgroundColor: newTheme.color['action/background/context'],
    boxShadow: getShadow({ mode: type }).large(),
  };
  return (
    <>
      {route ? (
        <MapLine points={restOf(route, point)} color={color} width={4} />
      ) : (
        <MapLine points={[point, goal]} color={color} variant="dashed" />
      )}
      <MapMarker point={point} zIndex={2} label="Your car">
        <View style={[styles.car, look]}>
          <Icon
            token="car-front-fill"
            size="content-sm"
            color="element/foreground/content/inverse/inverse-on-surface"
          />
        </View>
      </MapMarker>
    </>
  );
}

interface Props {
  stops: RideStops;
  /** The member is in the car. */
  isRiding: boolean;
  position: { lat: number; lng: number };
}

/** The car on its way: to the pickup, then to the destination. */
export function RideMap({ stops, isRiding, position }: Props) {
  const { type, newTheme } = useZelkTheme();
  const car = toMapPoint(position);
  const [pickup, dropoff] = [toMapPoint(stops.origin), toMapPoint(stops.destination)];
  const goal = isRiding ? dropoff : pickup;
  const route = isRiding ? curvedPath(pickup, dropoff) : undefined;
  const travelled = newTheme.color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-400'];
  return (
    <View style={styles.crop}>
      <MapView
        label={isRiding ? 'Your ride on the map' : 'Your driver on the map'}
        colorScheme={type}
        initialTarget={frameOf(car, goal)}
        isInteractive={false}
        style={{ height: HEIGHT }}
        testID="ride-map"
      >
        <FollowCar car={car} goal={goal} />
        {route && <MapLine points={route} color={travelled} />}
        {isRiding && (
          <MapMarker point={pickup}>
            <RouteDot />
          </MapMarker>
        )}
        <MapMarker point={goal}>
          <RouteDot isEnd={isRiding} />
        </MapMarker>
        <Car position={car} route={route} goal={goal} />
      </MapView>
    </View>
  );
}

const styles = StyleSheet.create({
  crop: { width: '100%', overflow: 'hidden', borderRadius: 12 },
  car: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
