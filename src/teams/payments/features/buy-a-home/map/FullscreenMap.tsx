import { useThemeType } from '@kit/theme/use-theme-type';
import { MapView } from '@platform/map';
import type { MapHandle, MapViewProps } from '@platform/map/types';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';

export interface FullscreenMapHandle extends Pick<MapHandle, 'moveTo'> {
  shiftToLocation(latitude: number, longitude: number): void;
}

interface Props extends Omit<MapViewProps, 'ref' | 'colorScheme' | 'prefersGoogle'> {
  ref?: Ref<FullscreenMapHandle>;
  /** "mapkit" applies to iOS only. */
  mapProvider?: 'google' | 'mapkit' | (string & {});
}

export function FullscreenMap({ ref, mapProvider = 'google', ...props }: Props) {
  const map = useRef<MapHandle>(null);
  useImperativeHandle(ref, () => ({
    moveTo: (target) => map.current?.moveTo(target),
    shiftToLocation: (latitude, longitude) => map.current?.moveTo({ center: { latitude, longitude } }),
  }));
  useEffect(() => {
    if (mapProvider === 'google' || mapProvider === 'mapkit') return;
    console.warn(`Unsupported map provider: ${mapProvider}. Falling back to Google Maps.`);
  }, [mapProvider]);
  return <MapView {...props} prefersGoogle={mapProvider !== 'mapkit'} ref={map} colorScheme={useThemeType()} />;
}
