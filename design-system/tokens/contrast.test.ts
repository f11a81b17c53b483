import { parseColor } from '../chrome/color-value';
import { buttonColorMapping } from '../chrome/control-colors';
import { type ColorMap, type ColorToken, getColorTokens } from '../theme/color-tokens';
import { type LegacyColorName, legacyColors } from '../theme/legacy-colors';
import { type ColorContext, colorContext } from '../theme/options';

function luminance(color: string) {
  const { red, green, blue } = parseColor(color) ?? { red: Number.NaN, green: 0, blue: 0 };
  const [r = 0, g = 0, b = 0] = [red, green, blue].map((part) => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

function contrast(one: string, other: string) {
  const [light = 0, dark = 0] = [luminance(one), luminance(other)].sort((a, b) => b - a);
  return (light + 0.05) / (dark + 0.05);
}

const named = (start: string, names: string) => names.split(' ').map((name) => `${start}${name}` as ColorToken);

const upToContainer = named(
  'element/background/',
  'surface surface-bright surface-dim section card container-lowest container-low container surface-context',
);
const upToHigh = [...upToContainer, ...named('element/background/', 'container-high')];
const all = [...upToHigh, ...named('element/background/', 'container-highest')];
const inverse = named('element/background/inverse/', 'inverse-surface inverse-container');

const meantFor: [texts: ColorToken[], surfaces: ColorToken[]][] = [
  [['element/foreground/content/on-surface', 'action/foreground/content/primary'], all],
  [['element/foreground/content/on-surface-alternate', 'action/foreground/content/secondary'], upToHigh],
  [
    [
      'element/foreground/content/on-surface-context',
      'element/foreground/content/on-surface-status',
      'action/foreground/content/context',
      'visual/accent/accent-primary',
      'validation/foreground/content/error',
      'validation/foreground/content/success',
      'validation/foreground/content/warning',
    ],
    upToContainer,
  ],
  [['element/foreground/content/inverse/inverse-on-surface'], inverse],
  [
    named('element/foreground/content/inverse/', 'inverse-on-surface-alternate inverse-on-surface-context'),
    ['element/background/inverse/inverse-surface'],
  ],
  ...[
    'primary',
    'primary-container',
    'secondary',
    'secondary-container',
    'context',
    'context-container',
    'status-container',
  ].map((name): [ColorToken[], ColorToken[]] => [
    named('action/foreground/content/on-', name),
    named('action/background/', name),
  ]),
  ...['error', 'success', 'warning'].map((name): [ColorToken[], ColorToken[]] => [
    named('validation/foreground/content/on-', `${name}-container`),
    named('validation/background/', `${name}-container`),
  ]),
  ...Object.values(buttonColorMapping).map(({ base, content }): [ColorToken[], ColorToken[]] => [
    [content.filled],
    base === 'transparent' ? [] : [base],
  ]),
];

/** Pairs that a reader would struggle with; empty when all is well. */
const tooFaint = (colors: ColorMap) =>
  meantFor.flatMap(([texts, surfaces]) =>
    texts.flatMap((text) =>
      surfaces
        .map((surface) => ({ text, surface, ratio: contrast(colors[text], colors[surface]) }))
        .filter(({ ratio }) => !(ratio >= 4.5)),
    ),
  );

describe.each(['light', 'dark'] as const)('text in %s mode', (mode) => {
  test.each(Object.keys(colorContext) as ColorContext[])('is readable in the %s palette', (context) => {
    expect(tooFaint(getColorTokens({ mode, context }))).toEqual([]);
  });

  test('of older screens is readable', () => {
    const colors = legacyColors(mode);
    const pages: LegacyColorName[] = ['backgroundPrimary', 'backgroundSecondary', 'backgroundTertiary'];
    const texts: LegacyColorName[] = [
      'contentPrimary',
      'contentSecondary',
      'contentTertiary',
      'contentAccent',
      'contentPositive',
      'contentNegative',
      'contentWarning',
      'velloraAccent',
    ];
    const pairs: [text: string, surface: string, name: string][] = [
      ...texts.flatMap((text) => pages.map((page) => [colors[text], colors[page], `${text} on ${page}`] as never)),
      [colors.contentOnColor, colors.backgroundAccent, 'contentOnColor on backgroundAccent'],
      [colors.contentPositive, colors.backgroundPositive, 'positive notice'],
      [colors.contentNegative, colors.backgroundNegative, 'negative notice'],
      [colors.contentWarning, colors.backgroundWarning, 'warning notice'],
      ...colors.rewardsTier.flatMap(({ primary, secondary }, tier) =>
        [primary, secondary].map((end) => [colors.contentOnColor, end, `tier ${tier}`] as never),
      ),
    ];
    expect(pairs.filter(([text, surface]) => contrast(text, surface) < 4.5).map(([, , name]) => name)).toEqual([]);
  });
});
