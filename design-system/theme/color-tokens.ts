/*
 * Builds flat maps from token name to color string, one for each mode, status and context. When
 * the module loads, modeTokens lays out the table of each mode with a getter per context, and the
 * merging waits until a map is read. The smaller context tables and the alpha maps are computed at
 * load. getColorTokens then finds the map for a set of options, and repeated reads return the same
 * frozen object.
 */
import { type AlphaToken, alphaTokens } from '../tokens/alpha';
import {
  baseColors,
  type ScrimColorToken,
  type StatusColorToken,
  scrimBases,
  scrimSteps,
  statusPalettes,
} from '../tokens/base-colors';
import {
  type ContextColorToken,
  type ContextPalette,
  contextPalettes,
  contextTokenTones,
} from '../tokens/context-palettes';
import type { ColorContext, ColorMode, ColorOptions, ColorStatus } from './options';

export type ColorToken =
  | keyof typeof baseColors
  | ScrimColorToken
  | StatusColorToken
  | ContextColorToken
  | 'element/background/surface-context';

export type ColorMap = Readonly<Record<ColorToken, string>>;
export type AlphaMap = Readonly<Record<AlphaToken, number>>;

const modes = ['light', 'dark'] as const;

/**
 * Each pair holds the light value first and the dark value second. The result is a new plain
 * object, so the token tables themselves stay untouched.
 */
function pick<Value>(pairs: Readonly<Record<string, readonly [Value, Value]>>, dark: boolean) {
  const picked: Record<string, Value> = {};
  for (const token in pairs) picked[token] = (pairs[token] as readonly [Value, Value])[dark ? 1 : 0];
  return picked;
}

/**
 * Alpha steps are thousandths, written as two hex digits: 80 gives 0.08 * 255 = 20.4, rounded to
 * 20, so "14". The padding matters for low steps: 40 gives 10, which would be a single "A" instead
 * of "0A" and make the color string a digit short.
 */
const alphaHex = (thousandths: number) =>
  Math.round((thousandths / 1000) * 255)
    .toString(16)
    .padStart(2, '0')
    .toUpperCase();

/**
 * The alpha digits are appended to the base as text, so a base must be a hex color without an
 * alpha part of its own.
 */
function scrims(dark: boolean) {
  const colors: Record<string, string> = {};
  for (const name of Object.keys(scrimSteps) as (keyof typeof scrimSteps)[]) {
    const base = scrimBases[name][dark ? 1 : 0];
    for (const step of scrimSteps[name]) {
      colors[`visual/background/scrim/scrim-${name}-alpha/scrim-${name}-${step}`] = `${base}${alphaHex(step)}`;
    }
  }
  return colors;
}

/**
 * Two lookups lead to a color: the token gives a pair of tone names, and the tone for the mode
 * gives the entry in the palette. A token that names the same tone twice therefore keeps its color
 * in both modes.
 */
function contextColors(palette: ContextPalette, dark: boolean) {
  const colors = {} as Record<ContextColorToken, string>;
  for (const token of Object.keys(contextTokenTones) as ContextColorToken[]) {
    colors[token] = palette[contextTokenTones[token][dark ? 1 : 0]];
  }
  return colors;
}

const contexts = Object.keys(contextPalettes) as ColorContext[];
const contextTables = (dark: boolean) =>
  Object.fromEntries(contexts.map((context) => [context, contextColors(contextPalettes[context], dark)])) as Record<
    ColorContext,
    Record<ContextColorToken, string>
  >;

/** The context tokens of each palette, one table per mode. */
export const figmaP3Tokens = { light: contextTables(false), dark: contextTables(true) };

type ModeTokens = Record<ColorStatus, Record<ColorContext, ColorMap>>;

/** A complete map for each status and context, each put together when it is first read. */
function modeTokens(mode: ColorMode): ModeTokens {
  const dark = mode === 'dark';
  // Base and scrim colors depend on the mode alone, so all statuses and contexts of a mode reuse
  // this one object once the first getter has filled it.
  let shared: Record<string, string> | undefined;
  const statuses = {} as ModeTokens;
  for (const status of Object.keys(statusPalettes) as ColorStatus[]) {
    const maps = {} as Record<ColorContext, ColorMap>;
    for (const context of contexts) {
      // Declared inside the loop, so each getter closes over a cache of its own.
      let complete: ColorMap | undefined;
      Object.defineProperty(maps, context, {
        enumerable: true,
        get() {
          shared ??= { ...pick(baseColors, dark), ...scrims(dark) };
          // Later spreads win over earlier ones when they hold the same token, so the context
          // table has the last word. The map is frozen because every reader of this combination
          // gets the same object.
          complete ??= Object.freeze({
            ...shared,
            ...pick(statusPalettes[status], dark),
            'element/background/surface-context': contextPalettes[context][dark ? 'deep' : 'pale'],
            ...figmaP3Tokens[mode][context],
          }) as ColorMap;
          return complete;
        },
      });
    }
    statuses[status] = maps;
  }
  return statuses;
}

export const lightModeTokens = modeTokens('light');
export const darkModeTokens = modeTokens('dark');

/**
 * The order of modes, light then dark, has to match the order of the two names here.
 */
export const [colorModeAlphaLightTokens, colorModeAlphaDarkTokens] = modes.map(
  (mode) => pick(alphaTokens, mode === 'dark') as AlphaMap,
) as [AlphaMap, AlphaMap];

/** A status or context that the tables lack takes the colors of the default one. */
export function getColorTokens({ mode = 'light', status = 'blue', context = 'neutral' }: ColorOptions = {}): ColorMap {
  const statuses = mode === 'light' ? lightModeTokens : darkModeTokens;
  // The default parameters cover only undefined; these fallbacks also catch null and unknown
  // names. Only the map that is returned gets built, since reading it is what runs its getter.
  const maps = statuses[status] ?? statuses.blue;
  return maps[context] ?? maps.neutral;
}

export const getAlphaTokens = ({ mode }: { mode?: ColorMode } = {}): AlphaMap =>
  !mode || mode === 'light' ? colorModeAlphaLightTokens : colorModeAlphaDarkTokens;
