import { render, screen } from '@testing-library/react';
import { Section } from './Section';
import { Slot } from './Slot';

const padding = (variant: string) => {
  const { getByTestId, unmount } = render(
    <Section variant={variant} testID="section">
      <Slot />
    </Section>,
  );
  const { paddingLeft, paddingRight } = getComputedStyle(getByTestId('section'));
  unmount();
  return [paddingLeft, paddingRight].map((side) => Number.parseInt(side || '0', 10));
};

test.each([
  ['standard', [20, 20]],
  ['left-pane', [20, 10]],
  ['right-pane', [10, 20]],
  ['none', [0, 0]],
  ['something else', [0, 0]],
])('the sides of variant %s', (variant, sides) => expect(padding(variant)).toEqual(sides));

test('the token says how many items there are; what is no item is not drawn', () => {
  const { container } = render(
    <Section token="2-item-even-flat" header={<p>Header</p>}>
      stray text
      {null}
      <Slot testID="first" style={{ flex: 3 }} />
      <Slot />
    </Section>,
  );
  expect(container.textContent).toBe('Header');
  const first = screen.getByTestId('first');
  expect(getComputedStyle(first.parentElement as HTMLElement).flexDirection).toBe('row');
  expect(getComputedStyle(first).flexGrow).toBe('1');
});

test('a wrong number of items is an error', () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const draw = () =>
    render(
      <Section>
        <Slot />
        <Slot />
      </Section>,
    );
  expect(draw).toThrow('Token items and rendered items must be the same');
  log.mockRestore();
});
