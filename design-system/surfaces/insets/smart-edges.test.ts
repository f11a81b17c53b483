import { smartEdges } from './smart-edges';

test.each([
  ['a stack screen', undefined, false, ['top', 'bottom']],
  ['a modal screen', undefined, true, ['bottom']],
  ['a map of edges', { top: true, bottom: false }, false, ['top']],
  ['a list without the top on a modal screen', ['bottom', 'left'] as const, true, ['bottom', 'left']],
])('%s', (_, edges, isModal, expected) => {
  expect(smartEdges(edges, isModal)).toEqual(expected);
});
