import { toMapPoint } from '@core/features/rides/places';
import type { MapPoint, RidePlace } from '@core/features/rides/types';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Heading } from '@kit/typography/families';
import { MapPolygon, MapView } from '@platform/map';
import type { MapHandle, MapViewport } from '@platform/map/types';
import { type Ref, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Bounds, keepWithin, useReverseGeocodedPlace } from './pin';

export const SHEET_INITIAL_HEIGHT_PX = 280;

export function BoundingBoxRectangle({ bounds: { north, south, east, west } }: { bounds: Bounds }) {
  const corners = [
    { latitude: north, longitude: east },
    { latitude: north, longitude: west },
    { latitude: south, longitude: west },
    { latitude: south, longitude: east },
  ];
  return <MapPolygon points={corners} strokeColor="#FBBC04" strokeWidth={4} fillColor="rgba(251, 188, 4, 0.2)" />;
}

/** A dot on the ground and the place's name above it. */
export function PickupPillMarker({ label }: { label: string }) {
  const { color } = useZelkTheme().newTheme;
  const inverse = { backgroundColor: color['element/background/inverse/inverse-surface'] };
  return (
    <View style={styles.marker}>
      <View style={styles.label} pointerEvents="none">
        <View style={[styles.pill, styles.shadow, inverse]}>
          <Body.Xs weight="standard" numberOfLines={1} color="element/foreground/content/inverse/inverse-on-surface">
            {label}
          </Body.Xs>
        </View>
        <View style={[styles.tail, inverse]} />
      </View>
      <View
        style={[
          styles.dot,
          styles.shadow,
          { backgroundColor: color['visual/accent/accent-primary'], borderColor: inverse.backgroundColor },
        ]}
      />
    </View>
  );
}

interface ContentProps {
  pickup: RidePlace;
  /** Of a pickup that belongs to a merchant. */
  bounds?: Bounds;
  onConfirm: (place: RidePlace) => void;
}

const NOT_FOUND = 'We couldn’t find the address of this spot. Move the map or try again.';

/** In degrees, about a meter: a map rests on whole pixels. */
const TOLERANCE = 1e-5;
const isSamePoint = (a: MapPoint, b: MapPoint) =>
  Math.abs(a.lat - b.lat) < TOLERANCE && Math.abs(a.lng - b.lng) < TOLERANCE;

function PinSelection({ pickup, bounds, onConfirm }: ContentProps) {
  const theme = useZelkTheme();
  const map = useRef<MapHandle>(null);
  const [position, setPosition] = useState<MapPoint>({ lat: pickup.lat, lng: pickup.lng });
  // The first spot keeps the name that the member chose it by.
  const isMoved = !isSamePoint(position, pickup);
  const { resolvedPlace, isFetching, refetch } = useReverseGeocodedPlace(position, { skip: !isMoved });
  // Another spot of the same place: whoever moves the pin to another terminal is still picked up at the airport.
  const place = isMoved ? resolvedPlace && { ...pickup, ...resolvedPlace } : pickup;

  function rest({ center }: MapViewport) {
    const wanted = { lat: center.latitude, lng: center.longitude };
    const allowed = bounds ? keepWithin(wanted, bounds) : wanted;
    // After this event, since a new move ends the one that it reports.
    if (!isSamePoint(wanted, allowed)) setTimeout(() => map.current?.moveTo({ center: toMapPoint(allowed) }));
    if (!isSamePoint(allowed, position)) setPosition(allowed);
  }

  function renderAddress() {
    if (place) return <Body.Md mask>{place.address}</Body.Md>;
    if (isFetching) return <Skeleton width={200} height={20} borderRadius={4} />;
    return <Body.Md>{NOT_FOUND}</Body.Md>;
  }

  const outline = theme.newTheme.color['element/foreground/contour/outline-alternate'];
  return (
    <View>
      <View style={styles.map}>
        <MapView
          ref={map}
          label="Pickup spot"
          colorScheme={theme.type}
          initialTarget={{ center: toMapPoint(pickup), zoom: 17 }}
          zoomsAroundMiddle
          onIdle={rest}
        >
          {bounds && <BoundingBoxRectangle bounds={bounds} />}
        </MapView>
        <View style={styles.pin} pointerEvents="none">
          <PickupPillMarker label={place?.mainText ?? 'Finding the address…'} />
        </View>
      </View>
      <Box gap="between-lg" pt="padding-4xl">
        <Box gap="between-2xs">
          <Heading.Sm>Confirm your pickup spot</Heading.Sm>
          <Body.Sm color="action/foreground/content/secondary">
            {bounds ? 'Move the map to fine-tune it within the box.' : 'Move the map to fine-tune it.'}
          </Body.Sm>
        </Box>
        <View {...liveRegion} style={[styles.address, { borderColor: outline }]}>
          <Announcement>{place?.address ?? (!isFetching && NOT_FOUND)}</Announcement>
          <Body.Xs color="action/foreground/content/secondary">Pickup address</Body.Xs>
          {renderAddress()}
        </View>
        {place || isFetching ? (
          <Button
            content="Confirm pickup"
            size="large"
            behavior="fill"
            isLoading={!place}
            onPress={() => place && onConfirm(place)}
          />
        ) : (
          <RetryButton color="secondary" size="large" behavior="fill" onRetry={refetch} />
        )}
      </Box>
    </View>
  );
}

/** Not draggable: a finger on the map moves the map. */
export const PinSelectionSheet = ({
  ref,
  onClosed,
  pickup,
  ...content
}: Omit<ContentProps, 'pickup'> & { ref?: Ref<SheetHandle>; pickup?: RidePlace; onClosed: () => void }) => (
  <SheetPartial
    ref={ref}
    onClosed={onClosed}
    isContentDraggable={false}
    accessibilityLabel="Pickup spot"
    testID="pickup-pin-sheet"
  >
    {pickup && <PinSelection {...content} pickup={pickup} />}
  </SheetPartial>
);

const styles = StyleSheet.create({
  map: { height: SHEET_INITIAL_HEIGHT_PX, borderRadius: 16, overflow: 'hidden' },
  /** The dot's middle lies on the middle of the map. */
  pin: { position: 'absolute', left: 0, right: 0, bottom: '50%', marginBottom: -7, alignItems: 'center' },
  marker: { width: 240, alignItems: 'center' },
  label: { alignItems: 'center' },
  pill: { borderRadius: 999, paddingHorizontal: 12, paddingVertical: 6, maxWidth: 220 },
  tail: { width: 2, height: 14 },
  dot: { width: 14, height: 14, borderRadius: 7, borderWidth: 2 },
  shadow: { boxShadow: '0 2px 8px rgba(0, 0, 0, 0.25)' },
  address: { borderWidth: 1, borderRadius: 12, padding: 12, gap: 4 },
});
