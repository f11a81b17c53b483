import { processColor } from 'react-native';

export interface ColorParts {
  red: number;
  green: number;
  blue: number;
  alpha: number;
}

/** Reads any color text that the platform takes. */
export function parseColor(color: string): ColorParts | undefined {
  const number = processColor(color);
  if (typeof number !== 'number') return undefined;
  return {
    red: (number >>> 16) & 255,
    green: (number >>> 8) & 255,
    blue: number & 255,
    alpha: (number >>> 24) / 255,
  };
}

export const rgba = ({ red, green, blue, alpha }: ColorParts) =>
  `rgba(${red}, ${green}, ${blue}, ${Math.round(alpha * 1000) / 1000})`;

export const hex = ({ red, green, blue }: ColorParts) =>
  `#${[red, green, blue].map((part) => part.toString(16).padStart(2, '0')).join('')}`;

/** Multiplies the color's own opacity, so that "transparent" stays transparent. */
export function applyOpacity(color: string, opacity: number): string {
  const parts = parseColor(color);
  return parts ? rgba({ ...parts, alpha: parts.alpha * opacity }) : color;
}
