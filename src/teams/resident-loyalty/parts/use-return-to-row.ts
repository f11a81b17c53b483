import { readFrom } from '@platform/focus';
import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

/** For the view around a row that unfolds choices: the pressed one is gone with them, and a screen reader would lose its place. */
export function useReturnToRow(isOpen: boolean) {
  const row = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (!isOpen) return;
    return () => void (row.current && readFrom(row.current));
  }, [isOpen]);
  return row;
}
