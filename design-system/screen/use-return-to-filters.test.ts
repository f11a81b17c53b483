import { renderHook } from '@testing-library/react';
import { useReturnToFilters } from './use-return-to-filters';

test.each([
  ['far below the filters', 30, [[{ index: 2, animated: false }]]],
  ['at the filters', 3, []],
])('another filter that is chosen %s', (_, index, scrolls) => {
  const scrollToIndex = jest.fn();
  const list = { current: { scrollToIndex } };
  const { result, rerender } = renderHook(({ filter }) => useReturnToFilters(list, filter, 3), {
    initialProps: { filter: 'any' },
  });
  result.current({ viewableItems: [{ index }] });
  rerender({ filter: 'outdoors' });
  expect(scrollToIndex.mock.calls).toEqual(scrolls);
});
