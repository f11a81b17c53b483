import * as L from 'leaflet';
import {
  createContext,
  type FocusEvent,
  type MouseEvent,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import { Attribution } from './Attribution';
import { type BrowserMap, createBrowserMap, toLatLng } from './browser-map';
import { MAP_CSS } from './browser-styles';
import { isValidPoint, MAX_ZOOM } from './camera';
import { MoveToContext, ViewportContext } from './context';
import { configuredTilesUrl, defaultTilesUrl, GROUND_COLORS } from './tiles';
import type { MapLineProps, MapMarkerProps, MapPolygonProps, MapViewProps, MapViewport } from './types';

const LeafletContext = createContext<L.Map | undefined>(undefined);

function useLeaflet(): L.Map {
  const leaflet = useContext(LeafletContext);
  if (!leaflet) throw new Error('This component must be rendered inside a MapView.');
  return leaflet;
}

/** Its own stacking context keeps the map's layers under the app's sheets. */
const CANVAS_STYLE = { position: 'absolute', inset: 0, zIndex: 0 } as const;

export function MapView(props: MapViewProps) {
  const { ref, label, colorScheme, padding, isInteractive = true, style, testID, children } = props;
  const canvas = useRef<HTMLDivElement>(null);
  const latestProps = useRef(props);
  const [hasSize, setHasSize] = useState(false);
  const [map, setMap] = useState<BrowserMap>();
  const [viewport, setViewport] = useState<MapViewport>();

  useLayoutEffect(() => {
    latestProps.current = props;
  });

  useEffect(() => {
    if (!hasSize || !canvas.current) return;
    const created = createBrowserMap(canvas.current, () => latestProps.current, setViewport);
    setMap(created);
    setViewport(created.getViewport());
    return () => {
      setMap(undefined);
      created.destroy();
    };
  }, [hasSize]);

  useImperativeHandle(
    ref,
    () => ({ moveTo: (target, options) => map?.moveTo(target, options), getViewport: () => map?.getViewport() }),
    [map],
  );

  useEffect(() => {
    const first = map?.getViewport();
    if (first) latestProps.current.onReady?.(first);
  }, [map]);

  return (
    <View
      testID={testID}
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.width > 0 && layout.height > 0) setHasSize(true);
      }}
      style={[
        styles.frame,
        { backgroundColor: GROUND_COLORS[colorScheme], pointerEvents: isInteractive ? 'auto' : 'none' },
        style ?? styles.fill,
      ]}
    >
      <style href="map" precedence="default">
        {MAP_CSS}
      </style>
      <div ref={canvas} role="group" aria-label={label} style={CANVAS_STYLE} />
      {map && (
        <LeafletContext value={map.leaflet}>
          <Tiles key={colorScheme} url={configuredTilesUrl(colorScheme) ?? defaultTilesUrl(colorScheme)} />
          <MoveToContext value={map.moveTo}>
            <ViewportContext value={viewport}>{children}</ViewportContext>
          </MoveToContext>
        </LeafletContext>
      )}
      <Attribution padding={padding} />
    </View>
  );
}

/** Keeps a layer on the map while the component is mounted. */
function useLayer<Layer extends L.Layer>(create: () => Layer): Layer {
  const leaflet = useLeaflet();
  const [layer] = useState(create);
  useLayoutEffect(() => {
    layer.addTo(leaflet);
    return () => {
      layer.remove();
    };
  }, [leaflet, layer]);
  return layer;
}

function Tiles({ url }: { url: string }) {
  useLayer(() => L.tileLayer(url, { maxZoom: MAX_ZOOM, updateWhenIdle: false, updateWhenZooming: false }));
  return null;
}

export const MapMarker = (props: MapMarkerProps) => (isValidPoint(props.point) ? <PlacedMarker {...props} /> : null);

const MIDDLE = { x: 0.5, y: 0.5 };
/** Leaflet stacks markers by their height on the screen; one step of `zIndex` outweighs that. */
const Z_INDEX_STEP = 10_000;
const FOCUS_MARGIN = L.point(56, 56);

function PlacedMarker({ point, anchor = MIDDLE, zIndex = 0, label, onPress, children }: MapMarkerProps) {
  const leaflet = useLeaflet();
  const [host] = useState(() => document.createElement('div'));
  const marker = useLayer(() =>
    L.marker(toLatLng(point), {
      icon: L.divIcon({ html: host, className: '', iconSize: [0, 0] }),
      interactive: false,
      keyboard: false,
      autoPanOnFocus: false,
    }),
  );
  const { latitude, longitude } = point;
  useLayoutEffect(() => {
    marker.setLatLng([latitude, longitude]).setZIndexOffset(zIndex * Z_INDEX_STEP);
  }, [marker, latitude, longitude, zIndex]);

  const look = { className: 'map-marker', style: { transform: `translate(${-100 * anchor.x}%, ${-100 * anchor.y}%)` } };
  if (!onPress) {
    const meaning = label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true };
    return createPortal(
      <div {...look} {...meaning}>
        {children}
      </div>,
      host,
    );
  }

  function press(event: MouseEvent) {
    // A drag that starts on a marker ends in a click on it. A key press counts no clicks.
    const dragging = leaflet.dragging as L.Handler & { moved(): boolean };
    if (event.detail === 0 || !dragging.moved()) onPress?.();
  }

  function reveal({ currentTarget }: FocusEvent<HTMLElement>) {
    if (currentTarget.matches(':focus-visible')) leaflet.panInside(toLatLng(point), { padding: FOCUS_MARGIN });
  }

  return createPortal(
    <button type="button" {...look} aria-label={label} onClick={press} onFocus={reveal}>
      {children}
    </button>,
    host,
  );
}

export function MapLine({ points, color, width = 3, variant = 'solid' }: MapLineProps) {
  const line = useLayer(() => L.polyline([], { interactive: false, noClip: true, smoothFactor: 0.8 }));
  useLayoutEffect(() => {
    line.setLatLngs(points.filter(isValidPoint).map(toLatLng));
  }, [line, points]);
  useLayoutEffect(() => {
    line.setStyle({ color, weight: width, dashArray: variant === 'dashed' ? [width, width * 3] : undefined });
    const path = line.getElement();
    path?.classList.toggle('map-line-animated', variant === 'animated');
    // The animation measures in lengths of the whole line.
    if (variant === 'animated') path?.setAttribute('pathLength', '1');
    else path?.removeAttribute('pathLength');
  }, [line, color, width, variant]);
  return null;
}

export function MapPolygon({ points, fillColor, strokeColor, strokeWidth = 2 }: MapPolygonProps) {
  const polygon = useLayer(() => L.polygon([], { interactive: false, fillOpacity: 1 }));
  useLayoutEffect(() => {
    polygon.setLatLngs(points.filter(isValidPoint).map(toLatLng));
    polygon.setStyle({ fillColor, color: strokeColor, weight: strokeWidth });
  }, [polygon, points, fillColor, strokeColor, strokeWidth]);
  return null;
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  fill: { flex: 1 },
});
