import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutChangeEvent, Platform, StyleSheet, Text, View } from 'react-native';
import NativeMap, { Marker, Polygon, Polyline, UrlTile } from 'react-native-maps';
import { useReducedMotion } from 'react-native-reanimated';
import { Attribution } from './Attribution';
import { cameraFor, insidePadding, isValidPoint, MAX_ZOOM, regionOf, type Size, viewportOf } from './camera';
import { DEFAULT_MOVE_MS, LINE_ANIMATION_MS, MoveToContext, ViewportContext } from './context';
import { configuredTilesUrl, GROUND_COLORS, TEXT_COLORS } from './tiles';
import type {
  MapHandle,
  MapLineProps,
  MapMarkerProps,
  MapPolygonProps,
  MapRegion,
  MapTarget,
  MapViewProps,
  MapViewport,
} from './types';

const isAndroid = Platform.OS === 'android';

/** Without a key in its build, Android's map ends the whole app. */
const isMapAvailable = () => !isAndroid || Boolean(process.env.EXPO_PUBLIC_ANDROID_MAPS_API_KEY);

export function MapView({ style, testID, ...props }: MapViewProps) {
  const Content = isMapAvailable() ? MeasuredMap : MissingMap;
  const [size, setSize] = useState<Size>();
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (layout.width > 0 && layout.height > 0) setSize({ width: layout.width, height: layout.height });
  };
  return (
    <View
      testID={testID}
      onLayout={measure}
      pointerEvents={props.isInteractive === false ? 'none' : 'auto'}
      style={[styles.frame, { backgroundColor: GROUND_COLORS[props.colorScheme] }, style ?? styles.fill]}
    >
      {size && <Content {...props} size={insidePadding(size, props.padding)} />}
      <Attribution padding={props.padding} />
    </View>
  );
}

/** Plain ground in place of the map. It moves like one, for the lists that show what lies in view. */
function MissingMap({
  ref,
  colorScheme,
  initialTarget,
  padding,
  size,
  onReady,
  onIdle,
}: MapViewProps & { size: Size }) {
  const viewport = useRef<MapViewport>(undefined);
  function show(target: MapTarget) {
    viewport.current = viewportOf(cameraFor(target, size, viewport.current), size);
    return viewport.current;
  }
  useImperativeHandle(ref, () => ({
    moveTo: (target) => onIdle?.(show(target), { isGesture: false }),
    getViewport: () => viewport.current,
  }));
  useEffect(() => {
    onReady?.(show(initialTarget));
  }, []);
  return (
    <View style={[StyleSheet.absoluteFill, styles.missing, padding]}>
      <Text style={{ color: TEXT_COLORS[colorScheme] }}>Map unavailable</Text>
    </View>
  );
}

/** The two systems disagree on zoom levels, so the kit talks to them in regions only. */
function MeasuredMap(props: MapViewProps & { size: Size }) {
  const { ref, label, colorScheme, initialTarget, padding, size, isInteractive = true, children } = props;
  const { onReady, onRegionChange, onIdle, onPress } = props;
  const nativeMap = useRef<NativeMap>(null);
  const isDragged = useRef(false);
  const isMotionReduced = useReducedMotion();
  const [initialViewport] = useState(() => viewportOf(cameraFor(initialTarget, size), size));
  const [viewport, setViewport] = useState<MapViewport>();
  const latestViewport = useRef<MapViewport>(undefined);
  /** Where the map is to go as soon as it is ready: what it is told before that, it ignores. */
  const awaitedTarget = useRef<MapTarget>(undefined);
  const tilesUrl = configuredTilesUrl(colorScheme);

  const moveTo: MapHandle['moveTo'] = (target, { durationMs = DEFAULT_MOVE_MS } = {}) => {
    if (!latestViewport.current) {
      awaitedTarget.current = target;
      return;
    }
    const region = regionOf(cameraFor(target, size, latestViewport.current), size);
    nativeMap.current?.animateToRegion(region, isMotionReduced ? 0 : durationMs);
  };
  useImperativeHandle(ref, () => ({ moveTo, getViewport: () => latestViewport.current }));

  function handleReady() {
    if (latestViewport.current) return;
    latestViewport.current = initialViewport;
    setViewport(initialViewport);
    if (awaitedTarget.current) moveTo(awaitedTarget.current, { durationMs: 0 });
    onReady?.(initialViewport);
  }

  function handleIdle(region: MapRegion, details?: { isGesture?: boolean }) {
    if (!latestViewport.current) return;
    const settled = { ...cameraFor({ region }, size), region };
    // iOS doesn't say what moved the map.
    const isGesture = Boolean(details?.isGesture) || isDragged.current;
    isDragged.current = false;
    latestViewport.current = settled;
    setViewport(settled);
    onIdle?.(settled, { isGesture });
  }

  const markDragged = () => {
    isDragged.current = true;
  };

  return (
    <MoveToContext value={moveTo}>
      <ViewportContext value={viewport}>
        <NativeMap
          // Android's map keeps the colors it was made with.
          key={isAndroid ? colorScheme : undefined}
          ref={nativeMap}
          provider={props.prefersGoogle && process.env.EXPO_PUBLIC_IOS_MAPS_API_KEY ? 'google' : undefined}
          style={StyleSheet.absoluteFill}
          accessibilityLabel={label}
          userInterfaceStyle={colorScheme}
          mapType={tilesUrl && isAndroid ? 'none' : 'standard'}
          initialRegion={((isAndroid && viewport) || initialViewport).region}
          mapPadding={{ top: 0, right: 0, bottom: 0, left: 0, ...padding }}
          scrollEnabled={isInteractive}
          zoomEnabled={isInteractive}
          scrollDuringRotateOrZoomEnabled={!props.zoomsAroundMiddle}
          rotateEnabled={false}
          pitchEnabled={false}
          toolbarEnabled={false}
          moveOnMarkerPress={false}
          showsPointsOfInterests={false}
          onMapReady={handleReady}
          onPanDrag={markDragged}
          onDoublePress={markDragged}
          // Two fingers that part evenly are no drag to iOS.
          onTouchMove={({ nativeEvent }) => nativeEvent.touches.length > 1 && markDragged()}
          onRegionChange={onRegionChange && ((region) => onRegionChange(region))}
          onRegionChangeComplete={handleIdle}
          onPress={({ nativeEvent }) => {
            if (nativeEvent.action !== 'marker-press') onPress?.(nativeEvent.coordinate);
          }}
        >
          {tilesUrl && <UrlTile urlTemplate={tilesUrl} maximumZ={MAX_ZOOM} zIndex={-1} shouldReplaceMapContent />}
          {viewport && children}
        </NativeMap>
      </ViewportContext>
    </MoveToContext>
  );
}

const MIDDLE = { x: 0.5, y: 0.5 };
/** Long enough for a marker's icons and images to appear. */
const REDRAW_MS = 600;

export function MapMarker({ point, anchor = MIDDLE, zIndex, label, onPress, children }: MapMarkerProps) {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  // Android redraws a tracked marker on every frame, so it is tracked only just after its content changed.
  const [drawnChildren, setDrawnChildren] = useState<unknown>();
  useEffect(() => {
    const timer = setTimeout(() => setDrawnChildren(children), REDRAW_MS);
    return () => clearTimeout(timer);
  }, [children]);

  if (!isValidPoint(point)) return null;
  return (
    <Marker
      coordinate={{ latitude: point.latitude, longitude: point.longitude }}
      anchor={anchor}
      centerOffset={{ x: (0.5 - anchor.x) * size.width, y: (0.5 - anchor.y) * size.height }}
      zIndex={zIndex}
      tracksViewChanges={drawnChildren !== children}
      stopPropagation
      onPress={onPress && (() => onPress())}
      accessible={label !== undefined}
      accessibilityLabel={label}
      accessibilityRole={onPress ? 'button' : 'image'}
    >
      <View onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}>
        {children}
      </View>
    </Marker>
  );
}

const LINE_FRAME_MS = 50;

/** How much of an animated line is drawn, from 0 to 1. */
function useDrawnShare(isAnimated: boolean): number {
  const isMotionReduced = useReducedMotion();
  const isRunning = isAnimated && !isMotionReduced;
  const [share, setShare] = useState(0);
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(
      () => setShare((drawn) => (drawn + LINE_FRAME_MS / LINE_ANIMATION_MS) % 1),
      LINE_FRAME_MS,
    );
    return () => clearInterval(timer);
  }, [isRunning]);
  return isRunning ? share : 1;
}

export function MapLine({ points, color, width = 3, variant = 'solid' }: MapLineProps) {
  const share = useDrawnShare(variant === 'animated');
  const valid = points.filter(isValidPoint);
  return (
    <Polyline
      coordinates={valid.slice(0, Math.max(Math.ceil(valid.length * share), 2))}
      strokeColor={color}
      strokeWidth={width}
      lineCap="round"
      lineDashPattern={variant === 'dashed' ? [width, width * 3] : undefined}
    />
  );
}

export function MapPolygon({ points, fillColor, strokeColor, strokeWidth = 2 }: MapPolygonProps) {
  const coordinates = points.filter(isValidPoint);
  if (coordinates.length < 3) return null;
  return (
    <Polygon coordinates={coordinates} fillColor={fillColor} strokeColor={strokeColor} strokeWidth={strokeWidth} />
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  fill: { flex: 1 },
  missing: { alignItems: 'center', justifyContent: 'center' },
});
