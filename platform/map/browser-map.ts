import * as L from 'leaflet';
import { cameraFor, insidePadding, MAX_ZOOM, MIN_ZOOM, viewportOf } from './camera';
import { DEFAULT_MOVE_MS } from './context';
import type { MapHandle, MapPadding, MapPoint, MapViewProps, MapViewport } from './types';

export const toLatLng = ({ latitude, longitude }: MapPoint) => L.latLng(latitude, longitude);

function toPoint(latLng: L.LatLng): MapPoint {
  const { lat, lng } = latLng.wrap();
  return { latitude: lat, longitude: lng };
}

const isMotionReduced = () => window.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false;

/** From the middle of the map to the middle of the area inside the padding. */
const offsetOf = ({ top = 0, right = 0, bottom = 0, left = 0 }: MapPadding = {}) =>
  L.point((left - right) / 2, (top - bottom) / 2);

export interface BrowserMap extends MapHandle {
  leaflet: L.Map;
  destroy(): void;
}

/** A Leaflet map behind the kit's contract. `getProps` returns the view's latest props. */
export function createBrowserMap(
  element: HTMLElement,
  getProps: () => MapViewProps,
  onSettled: (viewport: MapViewport) => void,
): BrowserMap {
  const { isInteractive = true, zoomsAroundMiddle = false, initialTarget } = getProps();
  const zoom = isInteractive && (zoomsAroundMiddle ? 'center' : true);
  const leaflet = L.map(element, {
    attributionControl: false,
    zoomControl: false,
    boxZoom: false,
    trackResize: false,
    worldCopyJump: true,
    minZoom: MIN_ZOOM,
    maxZoom: MAX_ZOOM,
    // Any zoom, so that a region is shown exactly, as on phones.
    zoomSnap: 0,
    wheelPxPerZoomLevel: 40,
    inertia: !isMotionReduced(),
    zoomAnimation: !isMotionReduced(),
    fadeAnimation: !isMotionReduced(),
    dragging: isInteractive,
    touchZoom: zoom,
    scrollWheelZoom: zoom,
    doubleClickZoom: zoom,
    keyboard: isInteractive,
  });

  let settled: MapViewport | undefined;
  let isMovedByApp = false;

  function innerSize() {
    const { x, y } = leaflet.getSize();
    return insidePadding({ width: x, height: y }, getProps().padding);
  }

  function readViewport(): MapViewport {
    const middle = leaflet.project(leaflet.getCenter()).add(offsetOf(getProps().padding));
    return viewportOf({ center: toPoint(leaflet.unproject(middle)), zoom: leaflet.getZoom() }, innerSize());
  }

  const moveTo: MapHandle['moveTo'] = (target, { durationMs = DEFAULT_MOVE_MS } = {}) => {
    const { center, zoom } = cameraFor(target, innerSize(), settled && readViewport());
    const middle = leaflet.project(toLatLng(center), zoom).subtract(offsetOf(getProps().padding));
    const latLng = leaflet.unproject(middle, zoom);
    // Ends a glide first, or its end would be taken for the end of this move.
    // Stopping reports a move of its own, which isn't a gesture either.
    isMovedByApp = true;
    if (settled) leaflet.stop();
    isMovedByApp = true;
    if (durationMs > 0 && !isMotionReduced()) leaflet.flyTo(latLng, zoom, { duration: durationMs / 1000 });
    else leaflet.setView(latLng, zoom, { animate: false });
  };

  moveTo(initialTarget, { durationMs: 0 });
  isMovedByApp = false;
  settled = readViewport();

  leaflet.on('dragstart', () => {
    isMovedByApp = false;
  });
  leaflet.on('move', () => getProps().onRegionChange?.(readViewport().region));
  leaflet.on('moveend', () => {
    const isGesture = !isMovedByApp;
    isMovedByApp = false;
    // Layers follow a flight only while its zoom changes, which a busy page may never draw.
    if (!isGesture) leaflet.fire('viewreset');
    settled = readViewport();
    onSettled(settled);
    getProps().onIdle?.(settled, { isGesture });
  });
  leaflet.on('click', ({ latlng, originalEvent }) => {
    const isOnMarker = (originalEvent.target as Element).closest('button.map-marker');
    if (!isOnMarker) getProps().onPress?.(toPoint(latlng));
  });

  const resizes = new ResizeObserver(() => {
    const size = L.point(element.clientWidth, element.clientHeight);
    // A hidden screen has no size; the map keeps its view for when it comes back.
    if (size.x === 0 || size.y === 0 || size.equals(leaflet.getSize())) return;
    // A flight goes on through it.
    const isFlying = isMovedByApp;
    isMovedByApp = true;
    leaflet.invalidateSize();
    isMovedByApp = isFlying;
  });
  resizes.observe(element);

  return {
    leaflet,
    moveTo,
    getViewport: () => settled,
    destroy() {
      resizes.disconnect();
      leaflet.off('move moveend');
      // Leaflet ends a zoom animation on a timer that would otherwise reach the removed map.
      Object.assign(leaflet, { _animatingZoom: false });
      leaflet.remove();
    },
  };
}
