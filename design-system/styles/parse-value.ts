import { type ColorToken, getColorTokens } from '../theme/color-tokens';
import { type LegacyColorName, legacyColors } from '../theme/legacy-colors';
import type { ColorContext } from '../theme/options';
import {
  BETWEEN,
  type BetweenToken,
  CONTENT,
  type ContentToken,
  LAYOUT,
  type LayoutToken,
  PADDING,
  type PaddingToken,
  RADIUS,
  type RadiusToken,
  STROKE,
  type StrokeToken,
} from '../tokens/sizes';

export type SpaceToken = BetweenToken | PaddingToken;
type Suffix<Token extends string, Prefix extends string> = Token extends `${Prefix}-${infer Size}` ? Size : never;

/** Everything that a style sheet may name in place of a plain value. */
export type StyleToken =
  | `space:${SpaceToken}`
  | `radius:${RadiusToken}`
  | `stroke:${StrokeToken}`
  | `dimensions:${ContentToken}`
  | `layout:${LayoutToken}`
  | `theme:${ColorToken}`
  | `themeDark:${ColorToken}`
  | `legacyTheme:${LegacyColorName}`;
export type BareSizeToken = SpaceToken | Suffix<PaddingToken, 'padding'> | Suffix<RadiusToken, 'radius'>;

const space: Record<string, number> = { ...BETWEEN, ...PADDING };
const tables: Record<string, Record<string, unknown>> = {
  space,
  radius: RADIUS,
  stroke: STROKE,
  dimensions: CONTENT,
  layout: LAYOUT,
};

export function parseSizeThemeToken(group: string, name: string): number | undefined {
  const table = tables[group];
  const [layoutGroup, layoutName] = name.split('/');
  const inLayout = group === 'layout' && layoutGroup && layoutName;
  const value = inLayout ? LAYOUT[layoutGroup as keyof typeof LAYOUT]?.[layoutName as never] : table?.[name];
  return typeof value === 'number' ? value : undefined;
}

const takesPadding = (property: string) => property.startsWith('padding');
const takesGap = (property: string) => property.startsWith('margin') || /gap$/i.test(property);
const takesRadius = (property: string) => /^border.*Radius$/.test(property);

function bareToken(property: string, value: string): number | string {
  if (takesRadius(property)) return parseSizeThemeToken('radius', `radius-${value}`) ?? value;
  if (!takesPadding(property) && !takesGap(property)) return value;
  const prefix = takesPadding(property) ? 'padding' : 'between';
  return space[value] ?? space[`${prefix}-${value}`] ?? value;
}

/** One value of a style spec, for the light or the dark sheet. What names no token passes unchanged. */
export function parseValue(property: string, value: unknown, dark: boolean, context?: ColorContext): unknown {
  if (typeof value !== 'string') return value;
  const colon = value.indexOf(':');
  if (colon < 0) return bareToken(property, value);
  const form = value.slice(0, colon);
  const name = value.slice(colon + 1);
  if (form === 'theme') return getColorTokens({ mode: dark ? 'dark' : 'light', context })[name as ColorToken];
  if (form === 'themeDark') return getColorTokens({ mode: 'dark', context })[name as ColorToken];
  if (form === 'legacyTheme') return legacyColors(dark ? 'dark' : 'light')[name as LegacyColorName];
  return form in tables ? parseSizeThemeToken(form, name) : value;
}
