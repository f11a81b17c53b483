import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useMoveTo } from './context';
import { MapView } from './index';
import type { MapTarget, MapViewProps } from './types';

interface Props extends Pick<MapViewProps, 'label' | 'colorScheme' | 'padding' | 'onReady' | 'testID' | 'children'> {
  /** The map follows changes. */
  target: MapTarget;
  height: number;
}

/** A preview that reads as one picture and lets touches through; wrap it in a pressable to open something. */
export function StillMap({ target, height, testID, children, ...props }: Props) {
  return (
    <View accessible role="img" aria-label={props.label} testID={testID}>
      <MapView {...props} initialTarget={target} isInteractive={false} style={{ height }}>
        <Follow target={target} />
        {children}
      </MapView>
    </View>
  );
}

function Follow({ target }: { target: MapTarget }) {
  const moveTo = useMoveTo();
  const shown = useRef<string>(undefined);
  useEffect(() => {
    // Compared by value, since callers write the target inline.
    const wanted = JSON.stringify(target);
    if (wanted === shown.current) return;
    shown.current = wanted;
    moveTo(target, { durationMs: 0 });
  });
  return null;
}
