import { holdFocus } from '@platform/focus';
import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

/** For what covers the chat: leads a screen reader and the keyboard there while it is open. */
export function useCoverFocus(isOpen: boolean) {
  const cover = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (isOpen && cover.current) return holdFocus(cover.current, cover.current);
  }, [isOpen]);
  return cover;
}
