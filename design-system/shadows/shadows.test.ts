import { createRootTheme } from '../theme/root-theme';
import { getShadowStyle } from './shadow-style';
import { getShadow, hexToRGBA, parseShadowString, splitShadowLayers } from './shadow-text';

test.each([
  ['#000000', 0.12, 'rgba(0, 0, 0, 0.12)'],
  ['#00000080', 0.9, 'rgba(0, 0, 0, 0.5)'],
  ['#ff0000', 'abc', 'rgba(255, 0, 0, 0.5)'],
  ['#ff0000', '0.3 of it', 'rgba(255, 0, 0, 0.3)'],
  ['#ff0000', 'about 0.2', 'rgba(255, 0, 0, 0.2)'],
])('%s at %s', (color, alpha, expected) => expect(hexToRGBA(color, alpha)).toBe(expected));

test('layers split between colors, never inside them', () => {
  expect(splitShadowLayers('0 1px 2px rgba(0, 0, 0, 0.1), 0 4px 8px rgba(1, 2, 3, 0.2)')).toEqual([
    '0 1px 2px rgba(0, 0, 0, 0.1)',
    '0 4px 8px rgba(1, 2, 3, 0.2)',
  ]);
});

test('inset layers, layers without a color and layers without a blur are left out', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const text = '0 1px 2px #000 inset, 0 2px #000, 0 1px 2px none, 0px 2px 6px 1px rgba(10, 20, 30, 0.4)';
  expect(parseShadowString(text)).toEqual([
    { offset: [0, 2], radius: 6, startColor: 'rgba(10, 20, 30, 0.4)', distance: 2 },
  ]);
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
});

test('a size may go by its elevation; an unknown one is the largest', () => {
  const { createShadowString } = getShadow();
  expect(createShadowString('soft', 'elevation3')).toBe(createShadowString('soft', 'mediumBottom'));
  expect(createShadowString('soft', 'enormous')).toBe(createShadowString('soft', 'largeBottom'));
});

test('the theme keeps the layers that the platform can draw', () => {
  const { shadow } = createRootTheme();
  const layers = [shadow.soft, shadow.combo, shadow.elevation, shadow.inset].map((kind) => kind.smallBottom.length);
  expect(layers).toEqual([1, 2, 3, 1]);
});

test('a layer becomes the platform shadow', () => {
  const layer = { offset: [0, 2] as [number, number], radius: 6, distance: 2 };
  expect(getShadowStyle({ ...layer, startColor: 'rgba(10, 20, 30, 0.4)' })).toEqual({
    shadowColor: 'rgb(10, 20, 30)',
    shadowOpacity: 0.4,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    elevation: 2,
  });
  expect(getShadowStyle({ ...layer, startColor: 'rgb(10, 20, 30)' }).shadowOpacity).toBe(0.16);
});
