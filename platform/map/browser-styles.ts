import { LINE_ANIMATION_MS } from './context';

/** The layout rules that Leaflet needs, and ours. Importing its CSS file would link it from the app's first page. */
export const MAP_CSS = `
.leaflet-container { overflow: hidden; outline-offset: -2px; -webkit-tap-highlight-color: transparent; user-select: none; }
.leaflet-container.leaflet-touch-drag { touch-action: none; }
.leaflet-pane, .leaflet-layer, .leaflet-tile, .leaflet-tile-container, .leaflet-marker-icon, .leaflet-pane > svg {
  position: absolute; left: 0; top: 0;
}
.leaflet-tile-container, .leaflet-marker-icon, .leaflet-pane > svg { pointer-events: none; }
.leaflet-tile { visibility: hidden; max-width: none; -webkit-user-drag: none; mix-blend-mode: plus-lighter; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-tile-pane { z-index: 1; }
.leaflet-overlay-pane { z-index: 2; }
.leaflet-marker-pane { z-index: 3; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-anim .leaflet-zoom-animated { will-change: transform; transition: transform 0.25s cubic-bezier(0, 0, 0.25, 1); }
.leaflet-zoom-anim .leaflet-tile, .leaflet-pan-anim .leaflet-tile { transition: none; }
.leaflet-grab { cursor: grab; }
.leaflet-dragging .leaflet-grab { cursor: grabbing; }

.map-marker { display: flex; width: max-content; padding: 0; border: 0; background: none; font: inherit; }
button.map-marker { pointer-events: auto; cursor: pointer; }

@media (prefers-reduced-motion: no-preference) {
  .map-line-animated { stroke-dasharray: 1 2; animation: map-line-draw ${LINE_ANIMATION_MS}ms ease-in-out infinite; }
}
@keyframes map-line-draw { from { stroke-dashoffset: 1; } to { stroke-dashoffset: -1; } }
`;
