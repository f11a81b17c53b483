import type { Point } from '@core/features/location/distance';
import { createContext, type ReactNode, useContext, useState } from 'react';

interface MapLocation {
  /** The area that the member asked to search; undefined while the map is about their own location. */
  mapLocation?: Point;
  setMapLocation(location: Point | undefined): void;
}

const MapLocationContext = createContext<MapLocation | undefined>(undefined);

export function MapLocationProvider({ children }: { children: ReactNode }) {
  const [mapLocation, setMapLocation] = useState<Point>();
  return <MapLocationContext value={{ mapLocation, setMapLocation }}>{children}</MapLocationContext>;
}

export function useMapLocation(): MapLocation {
  const location = useContext(MapLocationContext);
  if (!location) throw new Error('useMapLocation must be used within MapLocationProvider');
  return location;
}
