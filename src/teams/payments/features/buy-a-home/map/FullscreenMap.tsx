import { useThemeType } from '@kit/theme/use-theme-type';
import { MapView } from '@platform/map';
import type { MapHandle, MapViewProps } from '@platform/map/types';
import { type Ref, useImperativeHandle, useRef } from 'react';

export interface FullscreenMapHandle extends Pick<MapHandle, 'moveTo'> {
  shiftToLocation(latitude: number, longitude: number): void;
}

type Props = Omit<MapViewProps, 'ref' | 'colorScheme'> & { ref?: Ref<FullscreenMapHandle> };

export function FullscreenMap({ ref, ...props }: Props) {
  const map = useRef<MapHandle>(null);
  useImperativeHandle(ref, () => ({
    moveTo: (target) => map.current?.moveTo(target),
    shiftToLocation: (latitude, longitude) => map.current?.moveTo({ center: { latitude, longitude } }),
  }));
  return <MapView {...props} ref={map} colorScheme={useThemeType()} />;
}
