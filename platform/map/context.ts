import { createContext, useContext } from 'react';
import type { MapHandle, MapViewport } from './types';

/** Two contexts, so that what only moves the map doesn't render again each time it comes to rest. */
export const MoveToContext = createContext<MapHandle['moveTo'] | undefined>(undefined);
export const ViewportContext = createContext<MapViewport | undefined>(undefined);

function required<T>(value: T | undefined): T {
  if (!value) throw new Error('This component must be rendered inside a MapView.');
  return value;
}

export const useMoveTo = () => required(useContext(MoveToContext));

/** Where the surrounding map last came to rest. */
export const useMapViewport = () => required(useContext(ViewportContext));

export const DEFAULT_MOVE_MS = 300;
export const LINE_ANIMATION_MS = 2400;
