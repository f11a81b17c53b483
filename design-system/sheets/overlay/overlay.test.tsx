import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { type SheetOverlay, SheetOverlayHost, useSheetOverlay } from './SheetOverlayHost';

let overlay: SheetOverlay | undefined;
function Content() {
  overlay = useSheetOverlay();
  return null;
}
const host = (presented: boolean) => (
  <SheetOverlayHost presented={presented}>
    <Content />
  </SheetOverlayHost>
);
const draw = (key: string, text?: string) => act(() => overlay?.setOverlay(key, text && <Text>{text}</Text>));
const texts = () => screen.queryAllByText(/./).map((element) => element.textContent);

test('overlays keep their place, are replaced and go', () => {
  render(host(true));
  draw('a', 'first');
  draw('b', 'second');
  draw('a', 'new first');
  expect(texts()).toEqual(['new first', 'second']);
  draw('missing');
  draw('a');
  expect(texts()).toEqual(['second']);
});

test('each dismissal of the sheet is told once', () => {
  const { rerender } = render(host(false));
  const signals = [true, false, true, false].map((presented) => {
    rerender(host(presented));
    return overlay?.closeSignal;
  });
  expect(signals).toEqual([0, 1, 1, 2]);
});

test('outside a sheet there is no overlay', () => {
  render(<Content />);
  expect(overlay).toBeUndefined();
});
