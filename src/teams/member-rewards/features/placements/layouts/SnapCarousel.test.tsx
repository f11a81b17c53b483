import { act, fireEvent, render } from '@testing-library/react';
import { View } from 'react-native';
import { SnapCarousel } from './SnapCarousel';

const PAGE = 300;
const carousel = (keys: string[], pageWidth = PAGE) => (
  <SnapCarousel pageWidth={pageWidth} renderHeader={(arrows) => arrows} onPageChange={() => {}}>
    {keys.map((key) => (
      <View key={key} testID={key} />
    ))}
  </SnapCarousel>
);

function scrollerIn(container: HTMLElement, sizes: { scrollWidth: number; offsetWidth?: number }) {
  const scroller = [...container.querySelectorAll<HTMLElement>('*')].find(
    (element) => element.querySelector(':scope > * > [data-testid="a"]') !== null,
  );
  if (!scroller) throw new Error('No scroller');
  const scrollTo = jest.fn();
  Object.assign(scroller, { scrollTo, scroll: scrollTo });
  for (const [name, value] of Object.entries(sizes)) Object.defineProperty(scroller, name, { value });
  const scroll = (left: number) => {
    scroller.scrollLeft = left;
    fireEvent.scroll(scroller);
    act(() => jest.advanceTimersByTime(1000));
  };
  return { scrollTo, scroll };
}

test('other offers begin at the start, and the one in front stays in front when an earlier one ends', () => {
  jest.useFakeTimers();
  const { container, rerender } = render(carousel(['a', 'b', 'c', 'd', 'e']));
  const { scrollTo, scroll } = scrollerIn(container, { scrollWidth: 5000 });
  scroll(2 * PAGE + 24);

  rerender(carousel(['a', 'b', 'c', 'd', 'e', 'f']));
  expect(scrollTo).not.toHaveBeenCalled();
  rerender(carousel(['b', 'c', 'd', 'e', 'f']));
  expect(scrollTo.mock.lastCall[0].x).toBeGreaterThan(0);
  rerender(carousel(['x', 'y', 'z']));
  expect(scrollTo.mock.lastCall[0].x).toBe(0);
});

test.each([
  ['stays where it is, with the next offer in front', 2, ['a', 'b', 'd', 'e'], undefined],
  ['turns to the offer before the last one', 4, ['a', 'b', 'c', 'd'], 3 * (PAGE + 12)],
])('the row %s when the one in front ends', (_, page, rest, target) => {
  jest.useFakeTimers();
  const { container, rerender } = render(carousel(['a', 'b', 'c', 'd', 'e']));
  const { scrollTo, scroll } = scrollerIn(container, { scrollWidth: 5000 });
  scroll(page * (PAGE + 12));
  rerender(carousel(rest));
  expect(scrollTo.mock.lastCall?.[0].x).toBe(target);
});

test('“Previous” leaves the end of a row whose last pages are in front together', () => {
  jest.useFakeTimers();
  const { container, getByRole } = render(carousel(['a', 'b', 'c', 'd'], 160));
  const { scrollTo, scroll } = scrollerIn(container, { scrollWidth: 716, offsetWidth: 390 });
  scroll(716 - 390);
  fireEvent.click(getByRole('button', { name: 'Previous' }));
  expect(scrollTo.mock.lastCall[0].x).toBe(172);
});
