import { PixelRatio } from 'react-native';
import { generateSharpImgixUrl, getOfferCardTheme } from './card-appearance';

test.each([
  ['DINING', true, 'dining', 'vellora'],
  ['SHOPPING', false, 'grocery', 'grocery'],
  ['EXPERIENCES', false, 'neutral', 'neutral'],
] as const)('the theme of a %s card (member day: %s)', (category, isVelloraOffer, themeCategory, context) => {
  expect(getOfferCardTheme({ category, isVelloraOffer })).toEqual({
    themeCategory,
    themeOptions: { context },
    darkThemeOptions: { context, mode: 'dark' },
  });
});

test('a sharp image is scaled to device pixels once', () => {
  jest.spyOn(PixelRatio, 'get').mockReturnValue(2.625);
  const { searchParams } = new URL(generateSharpImgixUrl('https://img.test/a.png', 358, 1.2));
  expect(Object.fromEntries(searchParams)).toMatchObject({ w: '940', dpr: '1', ar: '1.2:1' });
});
