import { scrollShrinkIntent } from './scroll-shrink';

/** Scrolls through the offsets and tells what the bar was asked to do at each. */
function scroll(offsets: number[], largest = 1000) {
  let state = { lastY: 0, acc: 0 };
  return offsets.map((offset) => {
    const next = scrollShrinkIntent(state, offset, largest);
    state = next.state;
    return next.intent;
  });
}

test.each<[string, number[], (string | undefined)[]]>([
  ['twelve points down are not enough, the next step is', [6, 12, 13], [undefined, undefined, 'shrink']],
  ['a turn starts the count anew', [10, 5, 20], [undefined, undefined, 'shrink']],
  ['back up grows it', [100, 95, 80], ['shrink', undefined, 'grow']],
  ['the top always grows it', [100, 0, -20], ['shrink', 'grow', 'grow']],
  ['a bounce past the end changes nothing', [100, 1040, 1000, 995], ['shrink', undefined, undefined, undefined]],
])('%s', (_, offsets, intents) => expect(scroll(offsets)).toEqual(intents));

test('a list that is shorter than the screen never shrinks the bar', () => {
  expect(scroll([20, 40], -50)).toEqual([undefined, undefined]);
});
