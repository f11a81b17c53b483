import type { Point } from '@core/features/location/distance';
import { calculateDiscreteZoomLevel, cropRegion, zoomLevelToRegion } from '@core/features/map/geometry';
import {
  createRoomTest,
  getMarkerBox,
  type LabelOptions,
  overlap,
  PIN_BOX,
  projectPoint,
} from '@core/features/map/label-visibility';
import type { MapItem } from '@core/features/map/map-items';
import { boxOf, findMapItem, mapStoreActions, mapStoreInstance, useMapStore } from '@core/features/map/map-store';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { MapView } from '@platform/map';
import type { MapHandle, MapRegion, MapViewport } from '@platform/map/types';
import { type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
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
  /** Back to what the map showed before it went to a coordinate, unless the member has since chosen another view. */
  returnFromCoordinate(): void;
  /** The member has chosen the view that the map shows now. */
  keepView(): void;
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
  /** The band of the map that the header and the sheets leave free, as shares of its height. */
  freeBand: { from: number; to: number };
  controls: LabelOptions['controls'];
  onMapReady(region: MapRegion): void;
  onRegionChangeComplete(region: MapRegion): void;
  onMarkerPress(item: MapItem): void;
  onHomePress(): void;
  /** A press beside all markers. */
  onPress(): void;
}

function regionAround({ latitude, longitude }: Point, zoom: number, offset: number): MapRegion {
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

type MarkersProps = Props & { viewport: MapViewport };

/** Only the free part of the map gets pins, so that none is half hidden and the best visible ones get the labels. */
function Markers({ viewport, freeBand, controls, latitude, longitude, home, showUserPosition, ...on }: MarkersProps) {
  const { zoom } = viewport;
  const region = cropRegion(viewport.region, freeBand.from, freeBand.to);
  const level = calculateDiscreteZoomLevel(viewport.region.latitudeDelta);
  useLayoutEffect(() => mapStoreActions.setRegionAndZoom(region, level), [region, level]);

  const position = { latitude, longitude };
  const reservedPoints = [...(home ? [home] : []), ...(showUserPosition ? [position] : [])];
  const selected = useMapStore(({ selectedMerchantId: id, labelVisibilityMap }) => id && labelVisibilityMap[id] && id);

  function canPressHome(point: Point) {
    const box = getMarkerBox({ ...point, label: '' }, 'pin', zoom);
    const item = selected && findMapItem(selected);
    const isUnderSelection = item && overlap(box, getMarkerBox(item, 'below', zoom));
    return !isUnderSelection && createRoomTest(boxOf(region), zoom, controls)(box);
  }

  function pressMarker(id: string) {
    const item = findMapItem(id);
    if (item) on.onMarkerPress(item);
  }

  return (
    <>
      {showUserPosition && <PositionMarker point={position} />}
      {home && <HomeMarker point={home} onPress={canPressHome(home) ? on.onHomePress : undefined} />}
      <MerchantMarkers {...{ region, zoom, controls, reservedPoints }} onPress={pressMarker} />
    </>
  );
}

export function RadialSearchMap(props: Props) {
  const { ref, latitude, longitude, currentOffset, onMarkerPress } = props;
  const map = useRef<MapHandle>(null);
  const regionTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const leftFrom = useRef<MapViewport>(undefined);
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

  function keepView() {
    leftFrom.current = undefined;
  }

  const getZoom = () => map.current?.getViewport()?.zoom ?? INITIAL_ZOOM;
  useImperativeHandle(ref, () => ({
    animateToCoordinate(lat, lng, offset = currentOffset.get()) {
      leftFrom.current ??= map.current?.getViewport();
      moveTo({ latitude: lat, longitude: lng }, Math.max(getZoom(), FOCUS_MIN_ZOOM), offset);
    },
    returnFromCoordinate() {
      if (leftFrom.current) map.current?.moveTo(leftFrom.current);
      keepView();
    },
    keepView,
    centerOnUser(offset = currentOffset.get()) {
      keepView();
      const zoom = Math.min(Math.max(getZoom(), CENTERING_ZOOMS.least), CENTERING_ZOOMS.most);
      moveTo(position, zoom, offset);
    },
    getRegion: () => map.current?.getViewport()?.region,
  }));

  function handleReady(ready: MapViewport) {
    setViewport(ready);
    props.onMapReady(ready.region);
  }

  function handleIdle(settled: MapViewport, { isGesture }: { isGesture: boolean }) {
    if (isGesture) keepView();
    setViewport(settled);
    clearTimeout(regionTimer.current);
    // One gesture often comes to rest several times, and a wheel does at every notch.
    regionTimer.current = setTimeout(() => props.onRegionChangeComplete(settled.region), REGION_DEBOUNCE_MS);
  }

  function pressMap(point: Point) {
    const dot = findDotAt(point, getZoom());
    if (dot) onMarkerPress(dot);
    else props.onPress();
  }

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
      {viewport && <Markers {...props} ref={undefined} viewport={viewport} />}
    </MapView>
  );
}
