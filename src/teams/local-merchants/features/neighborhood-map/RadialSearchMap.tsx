import type { Point } from '@core/features/location/distance';
import { calculateDiscreteZoomLevel, zoomLevelToRegion } from '@core/features/map/geometry';
import { PIN_BOX, projectPoint } from '@core/features/map/label-visibility';
import type { MapItem } from '@core/features/map/map-items';
import { findMapItem, mapStoreActions, mapStoreInstance } from '@core/features/map/map-store';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapView } from '@platform/map';
import type { MapHandle, MapRegion, MapViewport } from '@platform/map/types';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { INITIAL_ZOOM } from './constants';
import { MerchantMarkers } from './MerchantMarkers';
import { HomeMarker, PositionMarker } from './markers';

const FOCUS_MIN_ZOOM = 15;
const CENTERING_ZOOMS = { least: 14, most: 18 };
const REGION_DEBOUNCE_MS = 250;

export interface RadialSearchMapHandle {
  /** `offset` is the share of the map's height by which the point lands above its middle. */
  animateToCoordinate(latitude: number, longitude: number, offset?: number): void;
  centerOnUser(offset?: number): void;
  getRegion(): MapRegion | undefined;
}

interface Props extends Point {
  ref?: Ref<RadialSearchMapHandle>;
  home?: Point;
  /** Draws a dot at the member's position. */
  showUserPosition: boolean;
  /** The offset that puts a point in the middle of what the sheet leaves free. */
  currentOffset: Pick<SharedValue<number>, 'get'>;
  /** The offset for the first frame, when the sheet hasn't risen yet. */
  initialOffset: number;
  onMapReady(region: MapRegion): void;
  onRegionChangeComplete(region: MapRegion): void;
  onMarkerPress(item: MapItem): void;
  onHomePress(): void;
  /** A press beside all markers. */
  onPress(): void;
}

export function regionAround({ latitude, longitude }: Point, zoom: number, offset: number): MapRegion {
  const region = zoomLevelToRegion(latitude, longitude, zoom);
  return { ...region, latitude: latitude - region.latitudeDelta * offset };
}

/** A dot is too small to be a button, so a press on the map picks the one under the finger. */
function findDotAt(point: Point, zoom: number): MapItem | undefined {
  const pressed = projectPoint(point, zoom);
  const distanceTo = (item: MapItem) => {
    const { x, y } = projectPoint(item, zoom);
    return Math.hypot(x - pressed.x, y - pressed.y);
  };
  return Object.keys(mapStoreInstance.getState().labelVisibilityMap)
    .flatMap((id) => findMapItem(id) ?? [])
    .filter((item) => distanceTo(item) <= PIN_BOX / 2)
    .sort((a, b) => distanceTo(a) - distanceTo(b))[0];
}

const showInStore = (region: MapRegion) =>
  mapStoreActions.setRegionAndZoom(region, calculateDiscreteZoomLevel(region.latitudeDelta));

export function RadialSearchMap(props: Props) {
  const { ref, latitude, longitude, home, showUserPosition, currentOffset, onMarkerPress } = props;
  const map = useRef<MapHandle>(null);
  const regionTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [viewport, setViewport] = useState<MapViewport>();
  const position = { latitude, longitude };

  useEffect(
    () => () => {
      clearTimeout(regionTimer.current);
      mapStoreInstance.reset();
    },
    [],
  );

  function moveTo(point: Point, zoom: number, offset: number) {
    const current = map.current?.getViewport();
    if (!current) return;
    const latitudeDelta = current.region.latitudeDelta * 2 ** (current.zoom - zoom);
    map.current?.moveTo({ center: { ...point, latitude: point.latitude - latitudeDelta * offset }, zoom });
  }

  const getZoom = () => map.current?.getViewport()?.zoom ?? INITIAL_ZOOM;
  useImperativeHandle(ref, () => ({
    animateToCoordinate: (lat, lng, offset = currentOffset.get()) =>
      moveTo({ latitude: lat, longitude: lng }, Math.max(getZoom(), FOCUS_MIN_ZOOM), offset),
    centerOnUser(offset = currentOffset.get()) {
      const zoom = Math.min(Math.max(getZoom(), CENTERING_ZOOMS.least), CENTERING_ZOOMS.most);
      moveTo(position, zoom, offset);
    },
    getRegion: () => map.current?.getViewport()?.region,
  }));

  function handleReady(ready: MapViewport) {
    setViewport(ready);
    showInStore(ready.region);
    props.onMapReady(ready.region);
  }

  function handleIdle(settled: MapViewport) {
    setViewport(settled);
    clearTimeout(regionTimer.current);
    // One gesture often comes to rest several times, and a wheel does at every notch.
    regionTimer.current = setTimeout(() => {
      showInStore(settled.region);
      props.onRegionChangeComplete(settled.region);
    }, REGION_DEBOUNCE_MS);
  }

  function pressMarker(id: string) {
    const item = findMapItem(id);
    if (item) onMarkerPress(item);
  }

  function pressMap(point: Point) {
    const dot = findDotAt(point, getZoom());
    if (dot) onMarkerPress(dot);
    else props.onPress();
  }

  const reservedPoints = [...(home ? [home] : []), ...(showUserPosition ? [position] : [])];
  return (
    <MapView
      ref={map}
      label="Map of nearby places"
      colorScheme={useZelkTheme().type}
      initialTarget={{ region: regionAround(position, INITIAL_ZOOM, props.initialOffset) }}
      onReady={handleReady}
      onIdle={handleIdle}
      onPress={pressMap}
    >
      {showUserPosition && <PositionMarker point={position} />}
      {home && <HomeMarker point={home} onPress={props.onHomePress} />}
      {viewport && <MerchantMarkers viewport={viewport} reservedPoints={reservedPoints} onPress={pressMarker} />}
    </MapView>
  );
}
