import {
  blurOfFrost,
  colorDodge,
  type Frost,
  harmonyScreenGroups,
  materialTint,
  screenAlphaOfFrost,
  type Thickness,
  type Translucence,
  tintOfThickness,
  tintShare,
  vibrancyScreenGroups,
} from '../tokens/materials';
import { hex, parseColor } from './color-value';

export interface VibrancyParams {
  blurAmount: number;
  groupOpacity: number;
  overlayColor: string;
  colorDodgeColor?: string;
}

export function getMaterialVibrancyVisualParams(
  translucence: Translucence,
  frost: Frost,
  thickness: Thickness,
  isDarkMode: boolean,
): VibrancyParams {
  const mode = isDarkMode ? 'dark' : 'light';
  return {
    blurAmount: blurOfFrost[frost],
    groupOpacity: tintOfThickness[thickness] * (thickness === 'solid' ? 1 : tintShare[translucence]),
    overlayColor: materialTint[mode],
    colorDodgeColor: thickness === 'solid' ? undefined : colorDodge[mode],
  };
}

/** The edge of a material: the thinner it is, the more it needs one. */
export const getMaterialStyles = (translucence: Translucence, _frost: Frost, thickness: Thickness) => ({
  borderWidth: thickness === 'solid' ? 0 : 0.5,
  borderOpacity: translucence === 'high' ? 0.5 : 0.3,
});

export interface LightModeParams {
  opacityFactor: number;
  blurFactor: number;
  alphaOverlay: number;
  alphaOpacityLightScreen: number;
  blendTinyColor: string;
  overlayTinyColor: string;
  blurType: string;
  lightColorScreenGroup: Thickness[];
}

type LightModeEntry = Partial<Omit<LightModeParams, 'overlayTinyColor' | 'lightColorScreenGroup'>>;

const black = { red: 0, green: 0, blue: 0, alpha: 1 };

const lightModeParams =
  (
    entryOf: (translucence: Translucence, frost: Frost, thickness: Thickness) => LightModeEntry,
    groups: typeof harmonyScreenGroups,
  ) =>
  (
    thickness: Thickness,
    overlayColor: string,
    blendColor: string,
    frost: Frost,
    translucence: Translucence,
  ): LightModeParams => {
    const overlay = parseColor(overlayColor) ?? black;
    const defaults: LightModeParams = {
      opacityFactor: 1.2,
      blurFactor: 1,
      alphaOverlay: overlay.alpha,
      alphaOpacityLightScreen: 0.06,
      blendTinyColor: hex(parseColor(blendColor) ?? black),
      overlayTinyColor: hex(overlay),
      blurType: 'light',
      lightColorScreenGroup: groups[frost]?.[translucence] ?? [],
    };
    const entry = Object.entries(entryOf(translucence, frost, thickness)).filter(([, value]) => value !== undefined);
    return { ...defaults, ...Object.fromEntries(entry) };
  };

export const getChromeMaterialHarmonyLightModeVisualParams = lightModeParams(
  (_, frost, thickness) => ({
    opacityFactor: thickness === 'solid' ? 1 : undefined,
    alphaOpacityLightScreen: screenAlphaOfFrost[frost],
  }),
  harmonyScreenGroups,
);

export const getChromeMaterialVibrancyLightModeVisualParams = lightModeParams(
  (translucence, frost) => ({
    blurFactor: translucence === 'high' ? 1.25 : undefined,
    alphaOpacityLightScreen: screenAlphaOfFrost[frost],
  }),
  vibrancyScreenGroups,
);
