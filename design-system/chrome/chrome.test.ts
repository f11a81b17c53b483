import { globalTheme } from '../theme/theme-object';
import * as checkbox from './checkbox-mark';
import {
  ButtonType,
  buttonColorMapping,
  type ControlColor,
  type ControlTreatment,
  getBackgroundColor,
  getBorderColor,
  getButtonBorderRadius,
  getPressedColor,
} from './chrome-rules';
import { applyOpacity } from './color-value';
import {
  getChromeMaterialHarmonyLightModeVisualParams,
  getChromeMaterialVibrancyLightModeVisualParams,
} from './material-params';
import * as radio from './radio-mark';

const theme = globalTheme.light;
const tokens = theme.newTheme.color;
const { Standard, Icon, Link, Checkbox, Cutout, NavMenu, Card, ChipSelection, ChipStructure } = ButtonType;

test.each([
  [Standard, 'large', 999],
  [Checkbox, 'large', 999],
  [Link, 'XS', 2],
  [Link, 'huge', 2],
  [Cutout, 'small', 0],
  [NavMenu, 'XS', 4],
  [Card, 'large', 10],
])('the corners of a %s control of size %s', (kind, size, radius) => {
  expect(getButtonBorderRadius(kind, size as 'small', theme)).toBe(radius);
});

type State = { keeps?: boolean; disabled?: boolean; selected?: boolean };
type Case = [kind: ButtonType, color: ControlColor, treatment: ControlTreatment, state: State, expected: string];

const faded = (color: ControlColor, opacity: number) =>
  applyOpacity(tokens[buttonColorMapping[color].disabled], opacity);
const disabledSurface = tokens[buttonColorMapping.primary.disabled];

test.each<Case>([
  [Standard, 'primary', 'ghost', { disabled: true }, 'transparent'],
  [Standard, 'fixed-black', 'outline', { disabled: true, keeps: true }, tokens['action/fixed/primary-fixed-dim']],
  [Standard, 'fixed-black', 'outline', { disabled: true }, faded('fixed-black', 0.4)],
  [Standard, 'primary', 'outline', { disabled: true }, disabledSurface],
  [Icon, 'material', 'solid', {}, 'transparent'],
  [Icon, 'material', 'solid', { disabled: true }, disabledSurface],
  [ChipSelection, 'primary', 'ghost', { disabled: true }, tokens['element/foreground/contour/outline-alternate']],
  [ChipSelection, 'primary', 'solid', { selected: true }, tokens['element/foreground/content/on-surface']],
  [ChipSelection, 'primary', 'outline', {}, tokens['element/background/container-highest']],
  [ChipStructure, 'primary', 'outline', { selected: true }, tokens['action/foreground/content/primary']],
  [ChipStructure, 'primary', 'solid', { selected: true }, 'transparent'],
])('the border of %s in %s, %s, %o', (kind, color, treatment, { keeps, disabled, selected }, expected) => {
  expect(getBorderColor(theme, kind, !!keeps, !!disabled, !!selected, color, treatment)).toBe(expected);
});

test.each<Case>([
  [Standard, 'primary', 'solid', {}, tokens['action/background/primary']],
  [Standard, 'primary', 'solid', { disabled: true }, disabledSurface],
  [Standard, 'fixed-white', 'solid', { disabled: true }, faded('fixed-white', 0.36)],
  [Standard, 'primary', 'ghost', {}, 'transparent'],
  [NavMenu, 'context', 'outline', {}, tokens['element/background/surface']],
  [ChipStructure, 'context', 'solid', {}, tokens['action/background/secondary']],
  [ChipStructure, 'context', 'outline', { selected: true }, tokens['action/background/primary']],
  [ChipSelection, 'primary', 'outline', { selected: true }, 'transparent'],
  [
    ChipSelection,
    'primary',
    'outline',
    { selected: true, disabled: true },
    applyOpacity(tokens['element/background/container-highest'], 0.4),
  ],
])('the background of %s in %s, %s, %o', (kind, color, treatment, { disabled, selected }, expected) => {
  expect(getBackgroundColor(theme, kind, !!disabled, !!selected, color, treatment)).toBe(expected);
});

test('opacity multiplies what a color has', () => {
  expect(applyOpacity('#FF000080', 0.5)).toBe('rgba(255, 0, 0, 0.251)');
  expect(applyOpacity('transparent', 0.5)).toBe('rgba(0, 0, 0, 0)');
});

test('a held surface moves away from its own brightness', () => {
  expect(getPressedColor('#000000')).toBe('rgba(37, 37, 37, 1)');
  expect(getPressedColor('#FFFFFF')).toBe('rgba(239, 239, 239, 1)');
});

test('the light-mode materials differ in one group only', () => {
  const harmony = getChromeMaterialHarmonyLightModeVisualParams;
  const vibrancy = getChromeMaterialVibrancyLightModeVisualParams;
  const overlay = 'rgba(255, 0, 0, 0.4)';
  expect(harmony('thin', overlay, '#fff', 'medium', 'high').lightColorScreenGroup).toEqual([]);
  expect(harmony('thin', overlay, '#fff', 'light', 'low').lightColorScreenGroup).toEqual(['thin', 'regular', 'thick']);
  expect(vibrancy('thin', overlay, '#fff', 'light', 'low').lightColorScreenGroup).toContain('sheer');
  expect(harmony('thin', overlay, 'white', 'light', 'low')).toMatchObject({
    alphaOverlay: 0.4,
    overlayTinyColor: '#ff0000',
    blendTinyColor: '#ffffff',
    opacityFactor: 1.2,
    blurFactor: 1,
    alphaOpacityLightScreen: 0.06,
    blurType: 'light',
  });
});

test('selection marks', () => {
  expect(checkbox.getContentColor('context', true)).toBe('action/foreground/content/context');
  expect(checkbox.getContentColor('context', false)).toBe('element/foreground/content/on-surface-alternate');
  expect(radio.getContentColor('primary', false)).toBe('action/foreground/content/secondary');
  expect(checkbox.getSizeConfig('small')).toEqual({ dimension: 'content-xs', iconSize: 'content-2xs' });
  expect(radio.getSizeConfig('large')).toMatchObject({ outerWidth: 21, outerHeight: 20, innerLeft: 5 });
});
