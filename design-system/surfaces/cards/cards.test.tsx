import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Card, type CardProps } from './Card';

test('a margin moves the card together with its shadow', () => {
  render(<Card testID="surface" style={{ marginTop: 12, padding: 4, borderRadius: 8 }} />);
  const surface = screen.getByTestId('surface');
  const place = getComputedStyle(surface.parentElement as HTMLElement);
  const { marginTop, paddingTop, borderTopLeftRadius } = getComputedStyle(surface);
  expect([marginTop, paddingTop, borderTopLeftRadius]).toEqual(['0px', '4px', '8px']);
  expect([place.marginTop, place.paddingTop, place.borderTopLeftRadius]).toEqual(['12px', '0px', '8px']);
});

test('a margin moves a card together with its cutout', () => {
  render(<Card extension="cutout" list={<Text>points</Text>} testID="surface" style={{ marginHorizontal: 16 }} />);
  const place = screen.getByTestId('surface').parentElement as HTMLElement;
  expect(getComputedStyle(place).marginLeft).toBe('0px');
  expect(getComputedStyle(place.parentElement as HTMLElement).marginLeft).toBe('16px');
});

const content = { mainSlot: <Text>main</Text>, list: <Text>list</Text>, children: <Text>children</Text> };

test.each<[CardProps, string]>([
  [{ extension: 'menu' }, 'mainlist'],
  [{ extension: 'cutout', variant: 'featured' }, 'mainlist'],
  [{ extension: 'menu', mainSlot: undefined }, 'childrenlist'],
  [{}, 'main'],
  [{ extension: 'unheard-of' }, 'main'],
  [{ extension: 'menu', variant: 'unheard-of' }, 'main'],
])('a card with %o holds %s', (props, text) => {
  expect(render(<Card {...content} {...props} />).container.textContent).toBe(text);
});
