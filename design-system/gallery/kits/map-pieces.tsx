/*
 * Supplies sample places around a fixed home and the pieces that draw them on a map.
 * `samplePlaces` computes positions and gives each place a kind; `PlaceMarker` puts one on the map
 * with a `Pin` inside and hands the whole place back when pressed. `ClusterBadge` shares the pin's
 * disc but shows a number.
 */
import { MapMarker } from '@platform/map';
import type { MapPoint } from '@platform/map/types';
import { StyleSheet } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { Box } from '../../styles/Box';
import type { ColorContext } from '../../theme/options';
import { ThemeProvider } from '../../theme/ThemeProvider';
import { Label } from '../../typography/families';

export const HOME: MapPoint = { latitude: 40.6943, longitude: -73.9903 };

/**
 * Extends the map's point, so a place can be passed wherever a point is expected.
 */
export interface SamplePlace extends MapPoint {
  id: string;
  name: string;
  icon: IconToken;
  context: ColorContext;
}

/**
 * `as const` keeps the icons and contexts as literal types, which lets them fit `IconToken` and
 * `ColorContext`.
 */
const KINDS = [
  { name: 'Restaurant', icon: 'fork-knife-fill', context: 'dining' },
  { name: 'Studio', icon: 'barbell-fill', context: 'fitness' },
  { name: 'Pharmacy', icon: 'first-aid-fill', context: 'pharmacy' },
] as const;

/**
 * About 2.4 radians, or 137.5 degrees. Turning by this much at each step keeps neighbors on the
 * spiral from lining up in spokes.
 */
const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5));

/** Places on a spiral around the home, denser toward its middle; about three miles across whatever their number. */
export const samplePlaces = (count: number): SamplePlace[] =>
  Array.from({ length: count }, (_, index) => {
    // Kinds repeat in order: index 4 leaves 1, a Studio. The remainder is always a valid index, so
    // the fallback just satisfies the type.
    const kind = KINDS[index % KINDS.length] ?? KINDS[0];
    // In degrees, from 0.002 for the first place to just under 0.022. Halfway, the power gives
    // about 0.57, so the distance is about 0.0135. A count of 0 makes an empty list and never
    // divides.
    const distance = 0.002 + 0.02 * (index / count) ** 0.8;
    // The spread must come first, since the numbered name replaces the kind's own: "Studio"
    // becomes "Studio 5". The 1.3 widens longitude because its degrees are shorter than latitude's
    // here, which keeps the spiral round on the ground.
    return {
      ...kind,
      id: String(index),
      name: `${kind.name} ${index + 1}`,
      latitude: HOME.latitude + distance * Math.sin(index * GOLDEN_ANGLE),
      longitude: HOME.longitude + 1.3 * distance * Math.cos(index * GOLDEN_ANGLE),
    };
  });

export function Pin({ icon, context }: Pick<SamplePlace, 'icon' | 'context'>) {
  return (
    <ThemeProvider colorOptions={{ context }}>
      <Box bg="visual/fixed/context/context-fixed-muted" radius="radius-max" style={styles.disc}>
        <Icon token={icon} size="content-xs-h" color="visual/fixed/neutral/neutral-fixed-white" />
      </Box>
    </ThemeProvider>
  );
}

export function PlaceMarker({ place, onSelect }: { place: SamplePlace; onSelect: (place: SamplePlace) => void }) {
  return (
    <MapMarker point={place} label={place.name} onPress={() => onSelect(place)}>
      <Pin icon={place.icon} context={place.context} />
    </MapMarker>
  );
}

/**
 * Text growth is capped at 1.2 because the disc's height is fixed. The width is just a minimum, so
 * a long count stretches the circle into a pill.
 */
export function ClusterBadge({ count }: { count: number }) {
  return (
    <Box bg="element/background/surface" radius="radius-max" style={[styles.disc, styles.cluster]}>
      <Label.Sm weight="emphasis" maxFontSizeMultiplier={1.2}>
        {count}
      </Label.Sm>
    </Box>
  );
}

const styles = StyleSheet.create({
  disc: {
    minWidth: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2.5,
    borderColor: '#FFFFFF',
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
  },
  cluster: { paddingHorizontal: 6, borderWidth: 1 },
});
