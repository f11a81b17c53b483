import { useDrawing } from '@kit/icons/drawings';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useId } from 'react';
import type { GradientIconProps } from './GradientIcon';

/** The browser draws it by itself, without the phones' drawing library. */
export function GradientIcon({ token, size }: GradientIconProps) {
  const { color } = useZelkTheme().newTheme;
  // A browser looks an id up in the whole page.
  const id = useId();
  return (
    <svg width={size} height={size} viewBox="0 0 256 256" aria-hidden="true">
      <defs>
        <linearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <stop offset="0" stopColor={color['visual/accent/accent-secondary']} />
          <stop offset="1" stopColor={color['action/foreground/content/context']} />
        </linearGradient>
      </defs>
      <path d={useDrawing(token)} fill={`url(#${id})`} />
    </svg>
  );
}
