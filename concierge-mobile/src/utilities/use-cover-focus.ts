import { useScreenInFront } from '@kit/sheets/core/use-screen-in-front';
import { holdFocus } from '@platform/focus';
import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

/** For what covers the chat: leads a screen reader and the keyboard there while it is open. */
export function useCoverFocus(isOpen: boolean) {
  const cover = useRef<ComponentRef<typeof View>>(null);
  // A screen above, such as the one for a code, needs what lies outside the cover for its sheets.
  const holdsMember = useScreenInFront() && isOpen;
  useEffect(() => {
    if (holdsMember && cover.current) return holdFocus(cover.current, cover.current);
  }, [holdsMember]);
  return cover;
}
