import { processColor } from 'react-native';

export interface ColourParts {
  red: number;
  green: number;
  blue: number;
  alpha: number;
}

/** Reads any colour text that the platform takes. */
export function parseColour(colour: string): ColourParts | undefined {
  const number = processColor(colour);
  if (typeof number !== 'number') return undefined;
  return {
    red: (number >>> 16) & 255,
    green: (number >>> 8) & 255,
    blue: number & 255,
    alpha: (number >>> 24) / 255,
  };
}

export const rgba = ({ red, green, blue, alpha }: ColourParts) =>
  `rgba(${red}, ${green}, ${blue}, ${Math.round(alpha * 1000) / 1000})`;

export const hex = ({ red, green, blue }: ColourParts) =>
  `#${[red, green, blue].map((part) => part.toString(16).padStart(2, '0')).join('')}`;

/** Multiplies the colour's own opacity, so that "transparent" stays transparent. */
export function applyOpacity(colour: string, opacity: number): string {
  const parts = parseColour(colour);
  return parts ? rgba({ ...parts, alpha: parts.alpha * opacity }) : colour;
}
