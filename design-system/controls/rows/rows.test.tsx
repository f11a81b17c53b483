import { fireEvent, render, screen } from '@testing-library/react';
import { globalTheme } from '../../theme/theme-object';
import { Button } from '../buttons/Button';
import { Radio } from '../selection/Radio';
import { InteractiveRow } from './InteractiveRow';
import { InteractiveRowChin } from './InteractiveRowChin';
import { InteractiveRowHeader } from './InteractiveRowHeader';
import { processInteractiveRowElements } from './row-elements';
import { getPadding } from './row-spacing';

const middle = { header: { variant: 'utility-heading', heading: 'Card balance' } } as const;

test('a control in a row keeps its own press, and no button lies in another', () => {
  const openCard = jest.fn();
  const pay = jest.fn();
  render(<InteractiveRow middle={middle} trailing={<Button content="Pay" onPress={pay} />} onPress={openCard} />);
  const row = screen.getByRole('button', { name: 'Card balance' });
  const button = screen.getByRole('button', { name: 'Pay' });
  expect(row.contains(button)).toBe(false);
  fireEvent.click(button);
  expect([pay.mock.calls.length, openCard.mock.calls.length]).toEqual([1, 0]);
  fireEvent.click(row);
  expect([pay.mock.calls.length, openCard.mock.calls.length]).toEqual([1, 1]);
});

test('a row with a radio mark is the radio', () => {
  const choose = jest.fn();
  render(<InteractiveRow middle={middle} trailing={<Radio isSelected />} onPress={choose} />);
  const radio = screen.getByRole('radio', { name: 'Card balance' });
  expect(radio.getAttribute('aria-checked')).toBe('true');
  fireEvent.keyDown(radio, { key: ' ' });
  expect(choose).toHaveBeenCalledTimes(1);
});

/** The browser keeps a single line by its white space, and more by a clamp. */
function linesOf(element: HTMLElement) {
  const style = getComputedStyle(element);
  return style.whiteSpace === 'nowrap' ? '1' : style.getPropertyValue('-webkit-line-clamp') || 'any';
}

test.each([
  ['featured-heading-double', { numberOfLines: 1 }, '2'],
  ['standard-heading-eyebrow', { numberOfLines: 3, eyebrow: 'Nearby' }, '1'],
  ['standard-heading-single', {}, '1'],
  ['standard-heading-single', { numberOfLines: undefined }, 'any'],
] as const)('a %s header with %p has %s lines', (variant, fields, lines) => {
  render(<InteractiveRowHeader variant={variant} heading="Osteria Lina" {...fields} />);
  expect(linesOf(screen.getByText('Osteria Lina'))).toBe(lines);
});

test('one override keeps the other sides of a surface row; a menu row ignores it', () => {
  const theme = globalTheme.light;
  expect(getPadding('surface', theme, 'padding-md')).toEqual({
    paddingTop: 8,
    paddingBottom: 24,
    paddingLeft: 20,
    paddingRight: 20,
  });
  expect(getPadding('menu', theme, 'padding-md')).toEqual({ paddingVertical: 15, paddingHorizontal: 24 });
  expect(getPadding('container', theme, 'padding-md')).toEqual({ paddingVertical: 0, paddingHorizontal: 0 });
});

test('a surface row takes presses up to its edges, but for the side of a control of its own', () => {
  render(
    <InteractiveRow
      variant="surface"
      middle={middle}
      trailing={<Button content="Pay" onPress={() => {}} />}
      onPress={() => {}}
    />,
  );
  const { marginTop, paddingTop, marginLeft, marginRight } = getComputedStyle(
    screen.getByRole('button', { name: 'Card balance' }),
  );
  expect([marginTop, paddingTop, marginLeft, marginRight]).toEqual(['-24px', '24px', '-20px', '0px']);
});

test('only the kit’s marks lose their padding in a row', () => {
  expect(processInteractiveRowElements('text')).toBe('text');
  const plain = <Button content="Pay" />;
  expect(processInteractiveRowElements(plain)).toBe(plain);
  expect(processInteractiveRowElements(<Radio />)).toMatchObject({ props: { removePadding: true } });
});

test('a chin shows what its variant names', () => {
  render(
    <InteractiveRowChin variant="icon" heading="2X points" button={<Button content="Pay" onPress={() => {}} />} />,
  );
  expect(screen.queryByRole('button')).toBeNull();
});
