import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface MapPoint {
  latitude: number;
  longitude: number;
}

/** A center and the degrees that the map spans around it. */
export interface MapRegion extends MapPoint {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapCamera {
  center: MapPoint;
  /** At zoom z the earth is 256 × 2^z points wide. Need not be whole. */
  zoom: number;
}

/** What the map should show. */
export type MapTarget =
  /** Without a `zoom` the map keeps its own. */
  | { center: MapPoint; zoom?: number }
  | { region: MapRegion }
  /**
   * All of the points, `margin` away from the edges (default 48), no closer than `maxZoom` (default 16).
   * With a `minZoom`, the map may show only those in the middle.
   */
  | { points: readonly MapPoint[]; margin?: number; minZoom?: number; maxZoom?: number };

export interface MapViewport extends MapCamera {
  region: MapRegion;
}

export type MapPadding = Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>;

export interface MapHandle {
  /** A duration of 0 jumps, and so does every move when the device asks for less motion. */
  moveTo(target: MapTarget, options?: { durationMs?: number }): void;
  /** Where the map last came to rest; undefined until it is ready. */
  getViewport(): MapViewport | undefined;
}

export interface MapViewProps {
  ref?: Ref<MapHandle>;
  /** Names the map for a screen reader. */
  label: string;
  /** The theme's `type`. */
  colorScheme: 'light' | 'dark';
  /** Later changes are ignored; move the map through its handle. */
  initialTarget: MapTarget;
  /** iOS shows Google Maps instead of its own, if the build has a key for it. Android always does. */
  prefersGoogle?: boolean;
  /** Edges that a sheet or a toolbar covers. Targets and viewports refer to the area inside. */
  padding?: MapPadding;
  /** A map that isn't interactive lets touches and scrolling through. Read once, on mount. Default: true. */
  isInteractive?: boolean;
  /** For a pin that stands fixed over the middle: zooming keeps the place under it. Read once, on mount. */
  zoomsAroundMiddle?: boolean;
  /** The map has a size and can be moved. */
  onReady?: (viewport: MapViewport) => void;
  /** Fires many times a second while the map moves; prefer `onIdle`. */
  onRegionChange?: (region: MapRegion) => void;
  /** The map came to rest, after a gesture or after `moveTo`. */
  onIdle?: (viewport: MapViewport, cause: { isGesture: boolean }) => void;
  /** A press beside the markers. */
  onPress?: (point: MapPoint) => void;
  /** The map fills its parent unless this gives it a size. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** `MapMarker`, `MapLine`, `MapPolygon`, `MapClusters`, or components that render them. */
  children?: ReactNode;
}

interface MarkerPlacement {
  point: MapPoint;
  /** The spot of the view that lies on the point, as fractions of its size. Default: its middle. */
  anchor?: { x: number; y: number };
  zIndex?: number;
  /** Any view. Phones draw it as a picture, so it can't hold controls of its own. */
  children: ReactNode;
}

/** A marker that can be pressed is a button, and needs a name. */
export type MapMarkerProps = MarkerPlacement &
  ({ onPress: () => void; label: string } | { onPress?: undefined; label?: string });

export interface MapLineProps {
  /** See `curvedPath` for an arc between two places. */
  points: readonly MapPoint[];
  color: string;
  /** Default: 3. */
  width?: number;
  /** An animated line draws itself from start to end, over and over; lay it over a solid one. Default: solid. */
  variant?: 'solid' | 'dashed' | 'animated';
}

/** Presses go through to the map. */
export interface MapPolygonProps {
  points: readonly MapPoint[];
  fillColor: string;
  strokeColor: string;
  /** Default: 2. */
  strokeWidth?: number;
}
