/*
 * Shows the map components in two ways: a live map with clustered markers and camera buttons, and
 * still previews with lines and an area drawn on them. The live map's state stays inside Explorer,
 * so its frequent status updates do not render the previews again. Paths and sample places are
 * computed once, when the module loads.
 */
import { MapLine, MapMarker, MapPolygon, MapView } from '@platform/map';
import { curvedPath } from '@platform/map/curved-path';
import { MapClusters } from '@platform/map/MapClusters';
import { StillMap } from '@platform/map/StillMap';
import type { MapHandle, MapPoint, MapViewport } from '@platform/map/types';
import { type ReactNode, useRef, useState } from 'react';
import { Button } from '../../controls/buttons/Button';
import { Box } from '../../styles/Box';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body } from '../../typography/families';
import { Specimen } from '../frame/Specimen';
import { ClusterBadge, HOME, Pin, PlaceMarker, type SamplePlace, samplePlaces } from './map-pieces';

/**
 * Both sets are module constants because the toggle button compares by identity: places === FEW
 * tells which set is showing. Building them during render would break that test.
 */
const FEW = samplePlaces(20);
const MANY = samplePlaces(2000);

const AIRPORT: MapPoint = { latitude: 40.6413, longitude: -73.7781 };
const LISBON: MapPoint = { latitude: 38.7756, longitude: -9.1354 };
const RIDE = curvedPath(HOME, AIRPORT);
const FLIGHT = curvedPath(AIRPORT, LISBON);
/**
 * Four corners in order around the area; the first is not repeated at the end.
 */
const PICKUP_AREA = [
  { latitude: 40.6952, longitude: -73.9891 },
  { latitude: 40.6952, longitude: -73.9915 },
  { latitude: 40.6934, longitude: -73.9915 },
  { latitude: 40.6934, longitude: -73.9891 },
];

/**
 * Rounds for display only: the airport at zoom 15 would read '40.641, -73.778 at zoom 15.0'.
 */
const describe = ({ center, zoom }: MapViewport) =>
  `${center.latitude.toFixed(3)}, ${center.longitude.toFixed(3)} at zoom ${zoom.toFixed(1)}`;

function Rounded({ children }: { children: ReactNode }) {
  // The radius alone would not cut off the map's square corners; the hidden overflow does.
  return (
    <Box radius="radius-lg" style={{ overflow: 'hidden' }}>
      {children}
    </Box>
  );
}

function Explorer() {
  const { type } = useZelkTheme();
  // Camera moves go through this handle and not through props, as initialTarget only sets the
  // start. It is null until the map is mounted, and the optional calls then do nothing.
  const map = useRef<MapHandle>(null);
  const [places, setPlaces] = useState(FEW);
  // Stays 'Loading' until onReady. After that each onIdle replaces it and tells a move by hand
  // from one made by the buttons.
  const [status, setStatus] = useState('Loading');
  // A marker sets this through onSelect, and a press on the map itself clears it.
  const [selected, setSelected] = useState<SamplePlace>();
  return (
    <>
      <Rounded>
        <MapView
          ref={map}
          label="Places near home"
          colorScheme={type}
          initialTarget={{ center: HOME, zoom: 15 }}
          padding={{ bottom: 60 }}
          style={{ height: 420 }}
          onReady={(viewport) => setStatus(`Ready: ${describe(viewport)}`)}
          onIdle={(viewport, { isGesture }) =>
            setStatus(`${isGesture ? 'You moved' : 'Moved'} to ${describe(viewport)}`)
          }
          onPress={() => setSelected(undefined)}
        >
          <MapClusters
            items={places}
            renderItem={(place) => <PlaceMarker place={place} onSelect={setSelected} />}
            renderCluster={(count) => <ClusterBadge count={count} />}
          />
        </MapView>
      </Rounded>
      <Body.Xs>{status}</Body.Xs>
      <Body.Xs>{selected ? `Selected: ${selected.name}` : 'Nothing selected'}</Body.Xs>
      <Box gap="between-sm" style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        <Button content="Go home" size="small" onPress={() => map.current?.moveTo({ center: HOME, zoom: 15 })} />
        <Button content="Fit all" size="small" onPress={() => map.current?.moveTo({ points: places })} />
        <Button
          content={places === FEW ? 'Show 2,000' : 'Show 20'}
          size="small"
          onPress={() => setPlaces(places === FEW ? MANY : FEW)}
        />
      </Box>
    </>
  );
}

export default function MapPage() {
  const { type, newTheme } = useZelkTheme();
  const accent = newTheme.color['action/foreground/content/context'];
  // The faint colour of the whole ride. That line comes first among the map's children, with the
  // animated accent line over the same points after it, so the full route can be seen while the
  // accent moves.
  const track = newTheme.color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-400'];
  // One element used in two previews; React mounts it separately in each, so they share no state.
  const homePin = (
    <MapMarker point={HOME}>
      <Pin icon="house-simple-fill" context="neighborhood" />
    </MapMarker>
  );
  // A preview is framed either by points, as the ride and the flight are, or by a centre and zoom,
  // as the pickup area is. The points need not be drawn to count: target and MapLine are given the
  // path separately, so pass the same path to both or the line may run out of view.
  return (
    <>
      <Specimen title="Markers, clusters and camera">
        <Explorer />
      </Specimen>
      <Specimen title="Still previews: a ride, a pickup area, a flight">
        <Rounded>
          <StillMap label="Ride from home to the airport" colorScheme={type} target={{ points: RIDE }} height={150}>
            <MapLine points={RIDE} color={track} />
            <MapLine points={RIDE} color={accent} variant="animated" />
            {homePin}
          </StillMap>
        </Rounded>
        <Rounded>
          <StillMap
            label="Pickup area around home"
            colorScheme={type}
            target={{ center: HOME, zoom: 16.5 }}
            height={200}
          >
            <MapPolygon points={PICKUP_AREA} strokeColor="#FBBC04" fillColor="rgba(251, 188, 4, 0.2)" />
            {homePin}
          </StillMap>
        </Rounded>
        <Rounded>
          <StillMap label="Flight from New York to Lisbon" colorScheme={type} target={{ points: FLIGHT }} height={170}>
            <MapLine points={FLIGHT} color={accent} variant="dashed" />
          </StillMap>
        </Rounded>
      </Specimen>
    </>
  );
}
