import type { ComponentRef } from 'react';
import type { View } from 'react-native';

/** Moves the focus into a layer and keeps it there; the function it returns gives the focus back. */
export type HoldFocus = (layer: ComponentRef<typeof View>) => () => void;
