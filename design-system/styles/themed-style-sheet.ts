import { type ImageStyle, StyleSheet, type ViewStyle } from 'react-native';
import type { ColorContext, ColorMode } from '../theme/options';
import { useThemeType } from '../theme/use-theme-type';
import type { GrowingTextStyle } from '../typography/text-scale';
import { type BareSizeToken, parseValue, type StyleToken } from './parse-value';

/** Fits views, texts and images alike, so that a sheet needs no type at its places of use. */
export type AnyStyle = ViewStyle & GrowingTextStyle & ImageStyle;

type SpecValue<Plain> = Plain | StyleToken | BareSizeToken;
export type StyleSpec = {
  [Property in keyof AnyStyle]?: Property extends 'transform'
    ? AnyStyle['transform']
    :
        | SpecValue<AnyStyle[Property]>
        | readonly [light: SpecValue<AnyStyle[Property]>, dark: SpecValue<AnyStyle[Property]>];
};

export interface StyleSheetPair<Name extends string = string> {
  readonly light: Readonly<Record<Name, AnyStyle>>;
  readonly dark: Readonly<Record<Name, AnyStyle>>;
}

export interface StyleSheetOptions {
  /** Makes both sheets of this mode. */
  mode?: ColorMode;
  context?: ColorContext;
}

function resolve<Name extends string>(spec: Record<Name, StyleSpec>, dark: boolean, context?: ColorContext) {
  const sheet: Record<string, Record<string, unknown>> = {};
  for (const name in spec) {
    const style: Record<string, unknown> = {};
    for (const [property, value] of Object.entries(spec[name])) {
      const isPair = Array.isArray(value) && property !== 'transform';
      style[property] = parseValue(property, isPair ? value[dark ? 1 : 0] : value, dark, context);
    }
    sheet[name] = style;
  }
  return Object.freeze(StyleSheet.create(sheet)) as unknown as Readonly<Record<Name, AnyStyle>>;
}

/**
 * One spec as a light and a dark sheet. A sheet is resolved when it is first read: most screens
 * that a start-up loads are never opened, and no session needs both modes of all of them.
 */
export function createThemedStyleSheet<Name extends string>(
  spec: Record<Name, StyleSpec>,
  { mode, context }: StyleSheetOptions = {},
): StyleSheetPair<Name> {
  let light: Readonly<Record<Name, AnyStyle>> | undefined;
  let dark: Readonly<Record<Name, AnyStyle>> | undefined;
  return {
    get light() {
      if (mode === 'dark') return this.dark;
      light ??= resolve(spec, false, context);
      return light;
    },
    get dark() {
      if (mode === 'light') return this.light;
      dark ??= resolve(spec, true, context);
      return dark;
    },
  };
}

export function useThemedStyles<Name extends string>(pair: StyleSheetPair<Name>): Readonly<Record<Name, AnyStyle>> {
  return useThemeType() === 'dark' ? pair.dark : pair.light;
}
