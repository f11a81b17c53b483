/**
 * One palette a color context: seven tones of one hue, lightest first.
 * All palettes share their lightness steps, so a screen reads the same in every context.
 */
export type PaletteTone = 'bright' | 'pale' | 'soft' | 'accent' | 'muted' | 'deep' | 'dim';
export type ContextPalette = Record<PaletteTone, string>;

const palette = (
  bright: string,
  pale: string,
  soft: string,
  accent: string,
  muted: string,
  deep: string,
  dim: string,
): ContextPalette => ({ bright, pale, soft, accent, muted, deep, dim });

const sand = palette('#fffefc', '#fff7e8', '#dccdb0', '#ae9f83', '#76684e', '#2b1f07', '#110a01');
const teal = palette('#fbfeff', '#defffc', '#aed7d4', '#81a8a6', '#4b716f', '#002524', '#000d0c');
const sky = palette('#fdfeff', '#f2f9ff', '#a6d3ff', '#52a6f0', '#346da0', '#0c2235', '#030b16');
/** Without a hue of its own, a tone as pale as the others' would vanish on the page. */
const stone = palette('#fefdfb', '#f0ede6', '#d0cec8', '#9e9b94', '#6a6761', '#21201e', '#090908');
const blue = palette('#fdfdfe', '#f4f7ff', '#b8cdfe', '#6c96ff', '#2447f0', '#151f38', '#040815');
const terracotta = palette('#fefdfd', '#fef5f2', '#fabea9', '#e7774f', '#a54622', '#34170d', '#130502');
const green = palette('#fcfefd', '#ecfcf3', '#9cdfbb', '#41b47f', '#2b7854', '#0e261a', '#020c06');
const lagoon = palette('#fbfefe', '#ebfbfd', '#96dce4', '#3dadb9', '#0e757f', '#092528', '#010c0d');
const violet = palette('#fdfdfe', '#f8f6fe', '#d1c4ff', '#a386ee', '#704eb8', '#221b36', '#0a0714');
const leaf = palette('#fdfefc', '#f2fbeb', '#bada9c', '#7eac48', '#53732d', '#1a240e', '#060b02');
const magenta = palette('#fefdfd', '#fff4f9', '#f9b7d6', '#e669aa', '#ab2e75', '#321624', '#12050b');

export const contextPalettes = {
  neutral: stone,
  brand: blue,
  home: sand,
  dining: terracotta,
  fitness: green,
  travel: sky,
  neighborhood: teal,
  pharmacy: lagoon,
  ride: violet,
  grocery: leaf,
  vellora: magenta,
} satisfies Record<string, ContextPalette>;

/** Which tone fills a context token: in light mode, then in dark mode. */
export const contextTokenTones = {
  'action/fixed/context-fixed-bright': ['soft', 'soft'],
  'action/fixed/context-fixed-dim': ['muted', 'muted'],
  'action/foreground/content/context': ['muted', 'soft'],
  'action/foreground/content/inverse/inverse-context': ['soft', 'muted'],
  'action/background/context': ['muted', 'soft'],
  'action/background/context-container': ['pale', 'deep'],
  'action/background/inverse/inverse-context': ['soft', 'muted'],
  'action/foreground/content/inverse/inverse-on-context': ['dim', 'bright'],
  'action/foreground/content/on-context': ['bright', 'dim'],
  'action/foreground/content/on-context-container': ['dim', 'bright'],
  'action/foreground/contour/outline-context': ['muted', 'soft'],
  'element/foreground/content/inverse/inverse-on-surface-context': ['soft', 'muted'],
  'element/foreground/content/on-surface-context': ['muted', 'soft'],
  'visual/accent/accent-context': ['accent', 'accent'],
  'visual/fixed/context/context-fixed-bright': ['bright', 'bright'],
  'visual/fixed/context/context-fixed-deep': ['deep', 'deep'],
  'visual/fixed/context/context-fixed-dim': ['dim', 'dim'],
  'visual/fixed/context/context-fixed-muted': ['muted', 'muted'],
  'visual/fixed/context/context-fixed-pale': ['pale', 'pale'],
  'visual/fixed/context/context-fixed-soft': ['soft', 'soft'],
} as const satisfies Record<string, readonly [PaletteTone, PaletteTone]>;

export type ContextColorToken = keyof typeof contextTokenTones;
