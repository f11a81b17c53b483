import type { PaginatedCarouselProps } from '@kit/layout/PaginatedCarousel';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { ImageCarouselBase, type ImageCarouselBaseProps } from './ImageCarouselBase';

let mockTurnTo: PaginatedCarouselProps<unknown>['onPageChange'];
// There is no layout to scroll in, so the test turns the pages itself.
jest.mock('@kit/layout/PaginatedCarousel', () => {
  const { PaginatedCarousel } = jest.requireActual('@kit/layout/PaginatedCarousel');
  return {
    PaginatedCarousel: (props: PaginatedCarouselProps<unknown>) => {
      mockTurnTo = props.onPageChange;
      return <PaginatedCarousel {...props} />;
    },
  };
});
jest.mock('@kit/images/ImageViewer', () => ({ ImageViewer: () => null }));
jest.mock('@platform/video', () => ({
  Video: ({ isPaused }: { isPaused: boolean }) => (isPaused ? 'paused' : 'playing'),
}));

const photos = (count: number) => Array.from({ length: count }, (_, index) => ({ url: `http://i.test/${index}.png` }));
const show = (props: Partial<ImageCarouselBaseProps>) =>
  render(<ImageCarouselBase id="g" images={photos(2)} height={200} fixedWidth={300} {...props} />);

test('a video leads, plays only while in view, and is not counted among the images', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockImplementation();
  const onPress = jest.fn();
  show({ heroVideo: { url: 'v.mp4' }, onPress, lazy: false });
  await screen.findByText('playing');
  fireEvent.click(screen.getByLabelText('Hero video'));
  act(() => mockTurnTo?.(2));
  screen.getByText('paused');
  fireEvent.click(screen.getByLabelText('Image 2 of 2'));
  act(() => mockTurnTo?.(0));
  expect(onPress.mock.calls).toEqual([[{ image: { url: '' } }], [{ image: photos(2)[1] }]]);
  expect(announce.mock.calls).toEqual([['Image 2 of 2'], ['Video, page 1 of 3']]);
});

test.each([
  [1, undefined, 0],
  [6, undefined, 5],
  [6, false, 6],
])('%i images with limitShownPages %s have %i dots', (count, limitShownPages, dots) => {
  show({ images: photos(count), pageControlProps: { limitShownPages }, counter: 'opaque' });
  expect(screen.queryAllByTestId('page-dot')).toHaveLength(dots);
  screen.getByLabelText(`${count} images available`);
});

test('an image without an address is left out of the gallery', () => {
  show({ images: [{} as never, ...photos(2)] });
  screen.getByLabelText('Image 1 of 2');
});

test('an image loads over https, and a broken one costs only its own page, until the connection is back', () => {
  show({});
  const [first] = document.querySelectorAll('img[src^="https://i.test/0.png"]');
  fireEvent.error(first as Element);
  expect(screen.getAllByLabelText('No image available')).toHaveLength(1);
  expect(document.querySelector('img[src^="https://i.test/1.png"]')).not.toBeNull();

  act(() => retryFailed());
  expect(document.querySelector('img[src^="https://i.test/0.png"]')).not.toBeNull();
});
