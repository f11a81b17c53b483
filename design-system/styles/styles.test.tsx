import { render, renderHook } from '@testing-library/react';
import { getColorTokens } from '../theme/color-tokens';
import { ThemeProvider } from '../theme/ThemeProvider';
import { Box } from './Box';
import { parseSizeThemeToken, parseValue } from './parse-value';
import { createThemedStyleSheet } from './themed-style-sheet';
import { useDynamicStyles } from './use-dynamic-styles';

const dark = getColorTokens({ mode: 'dark' });

test.each<[property: string, value: unknown, light: unknown, dark?: unknown]>([
  ['padding', 16, 16],
  ['width', '100%', '100%'],
  ['gap', 'space:between-md', 12],
  ['gap', 'space:padding-md', 8],
  ['borderRadius', 'radius:radius-xl', 20],
  ['borderWidth', 'stroke:stroke-sm', 1],
  ['width', 'dimensions:content-md', 24],
  ['paddingHorizontal', 'layout:body/margin-standard', 20],
  ['paddingHorizontal', 'layout:body', undefined],
  ['padding', 'space:padding-99xl', undefined],
  ['backgroundColor', 'theme:element/background/surface', '#FFFFFF', '#15181E'],
  ['backgroundColor', 'themeDark:element/background/surface', '#15181E', '#15181E'],
  ['backgroundColor', 'legacyTheme:backgroundPrimary', '#FAF9F6', '#0D0F13'],
  ['backgroundColor', 'theme:no/such/token', undefined],
  ['gap', 'between-md', 12],
  ['paddingBottom', 'padding-10xl', 48],
  ['padding', '5xl', 24],
  ['paddingVertical', 'sm', 6],
  ['borderRadius', '2xl', 24],
  ['borderTopLeftRadius', 'max', 999],
  ['alignItems', 'center', 'center'],
])('%s %s', (property, value, light, darkValue = light) => {
  expect(parseValue(property, value, false)).toBe(light);
  expect(parseValue(property, value, true)).toBe(darkValue);
});

test('an unknown group or a group without a name gives no size', () => {
  expect([parseSizeThemeToken('border', 'radius-md'), parseSizeThemeToken('layout', 'body')]).toEqual([
    undefined,
    undefined,
  ]);
});

describe('a themed style sheet', () => {
  const spec = {
    box: {
      backgroundColor: ['theme:element/background/container-lowest', 'theme:element/background/container-high'],
      borderWidth: [0, 'stroke:stroke-xs'],
      transform: [{ rotate: '-3deg' }],
    },
  } as const;

  test('takes a pair as the light and the dark value, but never a transform', () => {
    const { light, dark: night } = createThemedStyleSheet(spec);
    expect(light.box).toMatchObject({ backgroundColor: '#FFFFFF', borderWidth: 0, transform: [{ rotate: '-3deg' }] });
    expect(night.box).toMatchObject({
      backgroundColor: dark['element/background/container-high'],
      borderWidth: 0.5,
      transform: [{ rotate: '-3deg' }],
    });
  });

  test('of one mode is the same sheet twice, and takes the colors of its context', () => {
    const pinned = createThemedStyleSheet(spec, { mode: 'light' });
    expect(pinned.dark).toBe(pinned.light);
    expect(createThemedStyleSheet(spec, { mode: 'dark' }).light.box.borderWidth).toBe(0.5);
    const fitness = createThemedStyleSheet({ a: { color: 'theme:action/background/context' } }, { context: 'fitness' });
    expect([fitness.light.a.color, fitness.dark.a.color]).toEqual(['#2b7854', '#9cdfbb']);
  });

  test('is resolved when it is first read, and once', () => {
    const read = jest.fn(() => 4);
    const sheet = createThemedStyleSheet({
      a: Object.defineProperty({}, 'padding', { enumerable: true, get: read }),
    });
    expect(read).not.toHaveBeenCalled();
    expect(sheet.light).toBe(sheet.light);
    expect(read).toHaveBeenCalledTimes(1);
  });
});

test('dynamic styles stay the same sheet while their content does', () => {
  const { result, rerender } = renderHook((props: { height: number }) => useDynamicStyles({ bar: { ...props } }), {
    initialProps: { height: 4 },
  });
  const first = result.current;
  rerender({ height: 4 });
  expect(result.current).toBe(first);
  rerender({ height: 5 });
  expect(result.current.bar.height).toBe(5);
  expect(renderHook(() => useDynamicStyles({})).result.current).toEqual({});
});

test('a box draws its tokens in the theme around it, under its own style', () => {
  const { getByTestId } = render(
    <ThemeProvider colorOptions={{ context: 'dining' }}>
      <Box
        testID="box"
        px="padding-3xl"
        mx="margin-standard"
        bg="action/background/context"
        w="100%"
        h="content-3xl"
        style={{ height: 50 }}
      />
    </ThemeProvider>,
  );
  expect(getComputedStyle(getByTestId('box'))).toMatchObject({
    paddingLeft: '16px',
    marginRight: '20px',
    backgroundColor: 'rgb(165, 70, 34)',
    width: '100%',
    height: '50px',
  });
});
