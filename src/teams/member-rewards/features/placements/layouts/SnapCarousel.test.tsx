import { act, fireEvent, render } from '@testing-library/react';
import { View } from 'react-native';
import { SnapCarousel } from './SnapCarousel';

const PAGE = 300;
const carousel = (keys: string[]) => (
  <SnapCarousel pageWidth={PAGE} renderHeader={() => null} onPageChange={() => {}}>
    {keys.map((key) => (
      <View key={key} testID={key} />
    ))}
  </SnapCarousel>
);

test('other offers begin at the start, and the one in front stays in front when an earlier one ends', () => {
  jest.useFakeTimers();
  const { container, rerender } = render(carousel(['a', 'b', 'c', 'd', 'e']));
  const scroller = [...container.querySelectorAll<HTMLElement>('*')].find(
    (element) => element.querySelector(':scope > * > [data-testid="a"]') !== null,
  );
  if (!scroller) throw new Error('No scroller');
  const scrollTo = jest.fn();
  Object.assign(scroller, { scrollTo, scroll: scrollTo });
  Object.defineProperty(scroller, 'scrollWidth', { value: 5000 });
  scroller.scrollLeft = 2 * PAGE + 24;
  fireEvent.scroll(scroller);
  act(() => jest.advanceTimersByTime(1000));

  rerender(carousel(['a', 'b', 'c', 'd', 'e', 'f']));
  expect(scrollTo).not.toHaveBeenCalled();
  rerender(carousel(['b', 'c', 'd', 'e', 'f']));
  expect(scrollTo.mock.lastCall[0].x).toBeGreaterThan(0);
  rerender(carousel(['x', 'y', 'z']));
  expect(scrollTo.mock.lastCall[0].x).toBe(0);
});
