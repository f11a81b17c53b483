import { Dimensions, type ViewStyle } from 'react-native';
import type { Drawn } from './drawn-faults';
import { findLayoutFaults, loadLayoutEngine } from './layout-faults';

const text = (words: string): Drawn => ({ type: 'Text', props: {}, children: [words] });
const view = (style: ViewStyle, ...children: Drawn[]): Drawn => ({ type: 'View', props: { style }, children });
const button = { type: 'View', props: { style: { width: 90 }, onClick() {} }, children: [text('Book')] };

const line: ViewStyle = { flexDirection: 'row', flexWrap: 'wrap' };
const half: ViewStyle = { flexGrow: 1, flexShrink: 1, minWidth: '47%' };
const whole: ViewStyle = { width: '100%', flexDirection: 'row', justifyContent: 'center' };
const badge = view({ width: 270 });

/** Browsers draw all but the last as they are meant. */
test.each<[faults: string[], drawn: Drawn]>([
  [[], view(line, view(half, text('Clear')), view(half, text('Done')))],
  [
    ['A phone puts below each other what has room side by side: "ClearDone"'],
    view(line, view(half, view(whole, text('Clear'))), view(half, view(whole, text('Done')))),
  ],
  [
    ['A phone breaks the words of "Philadelphia"'],
    view(line, view({ flexGrow: 1, flexShrink: 1, flexBasis: 96 }, text('Philadelphia')), badge),
  ],
  [['On a small phone, "Book" reaches beyond the screen'], view({ flexDirection: 'row' }, badge, button)],
])('finds %j', async (faults, drawn) => {
  await loadLayoutEngine();
  const window = { width: 320, height: 568, scale: 2, fontScale: 1 };
  Dimensions.set({ window, screen: window });
  expect(findLayoutFaults(drawn)).toEqual(faults);
});
