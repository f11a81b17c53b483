import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { PixelRatio } from 'react-native';
import { CoreImage } from './CoreImage';
import { CoreImageSvg } from './CoreImageSvg';
import { CoreSvg } from './CoreSvg';
import { ImageWithFallback } from './ImageWithFallback';
import { createImageSourceFromDimensions, generateImgixUrl } from './image-service';
import { RadialGradient } from './RadialGradient';

const drawing = (name: string) => `<svg xmlns="http://www.w3.org/2000/svg"><title>${name}</title></svg>`;
const shown = () => decodeURIComponent(document.querySelector('img')?.src ?? '');

/** Answers that wait until the test lets them go. */
function slowAnswers() {
  const waiting = new Map<string, (answer: Partial<Response>) => void>();
  global.fetch = jest.fn((uri) => new Promise((resolve) => waiting.set(String(uri), resolve as never))) as never;
  return (uri: string, text: string, status = 200) =>
    act(async () =>
      waiting.get(uri)?.({ ok: status >= 200 && status < 300, status, text: async () => text } as Response),
    );
}

describe('the address of a picture', () => {
  beforeEach(() => jest.spyOn(PixelRatio, 'get').mockReturnValue(3));
  afterEach(() => jest.restoreAllMocks());

  test.each([
    ['https://i.test/a.png', 100, 50, { fm: 'webp', w: '300', h: '150' }],
    ['https://i.test/a.png?fm=jpg&w=80', 100, 50, { fm: 'jpg', w: '80', h: '150' }],
    ['https://i.test/a.png', '100%', 0, { fm: 'webp' }],
  ])('%s at %s by %s', (uri, width, height, parameters) => {
    const source = createImageSourceFromDimensions({ uri, cacheKey: 'a' }, width, height);
    expect(Object.fromEntries(new URL(source.uri).searchParams)).toEqual(parameters);
    expect(source.cacheKey).toBe('a');
  });

  test('that does not parse stays as it is', () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    const source = { uri: 'not an address' };
    expect(createImageSourceFromDimensions(source, 1, 1)).toBe(source);
    expect(warn).toHaveBeenCalledWith('Error parsing image URI:', expect.anything());
  });

  test.each(['data:image/png;base64,iVBORw0KGgo=', 'blob:https://app.test/1f2e', 'file:///photos/1.jpg'])(
    'that no service answers stays as it is: %s',
    (uri) => {
      expect(createImageSourceFromDimensions({ uri }, 100, 50)).toEqual({ uri });
      expect(generateImgixUrl(uri, { width: 600 })).toEqual({ url: uri });
    },
  );

  test('can be asked for in a ratio', () => {
    const { url } = generateImgixUrl('https://i.test/a.png', { width: 600, aspectRatio: 1.2, dpr: 1 });
    expect(Object.fromEntries(new URL(url).searchParams)).toEqual({
      fm: 'webp',
      w: '600',
      dpr: '1',
      ar: '1.2:1',
      fit: 'crop',
    });
  });
});

test.each(['https://i.test', '/-/pictures'])(
  'a row that now stands for another place no longer shows the picture of the first, from %s',
  (host) => {
    const { rerender } = render(<CoreImage source={{ uri: `${host}/lina.png` }} />);
    // The browser shows an element's former picture until its next one has loaded.
    const former = document.querySelector('img');
    rerender(<CoreImage source={{ uri: `${host}/sora.png` }} />);
    expect(document.querySelector('img')?.src).toContain('/sora.png');
    expect(former?.isConnected).toBe(false);
  },
);

test('what was lost with the connection comes with it: pictures and drawings', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const answer = slowAnswers();
  render(
    <>
      <CoreImage source={{ uri: 'https://i.test/lina.png' }} alt="Lina" />
      <ImageWithFallback source={{ uri: 'https://i.test/noor.png' }} alt="Noor" renderError={() => 'No photo'} />
      <CoreSvg uri="https://i.test/logo.svg" width={20} height={20} testID="logo" />
    </>,
  );
  for (const name of ['Lina', 'Noor']) fireEvent.error(screen.getByAltText(name));
  await answer('https://i.test/logo.svg', '', 503);
  expect([screen.queryByAltText('Lina'), screen.queryByAltText('Noor')]).toEqual([null, null]);

  act(() => retryFailed());
  for (const name of ['Lina', 'Noor']) screen.getByAltText(name);
  await answer('https://i.test/logo.svg', drawing('logo'));
  expect(decodeURIComponent(screen.getByTestId('logo').innerHTML)).toContain('<title>logo</title>');
  log.mockRestore();
});

test('a picture that fails leaves its place empty and reports it, and the next one is tried', () => {
  const onError = jest.fn();
  const draw = (uri: string) => <CoreImage source={{ uri }} alt="Lina" transition={200} onError={onError} />;
  const { rerender } = render(draw('/a.png'));
  fireEvent.error(screen.getByAltText('Lina'));
  expect(screen.queryByAltText('Lina')).toBeNull();
  expect(onError).toHaveBeenCalledTimes(1);

  rerender(draw('/b.png'));
  const next = screen.getByAltText('Lina');
  expect(next.style.opacity).toBe('0');
  fireEvent.load(next);
  expect(next.style.opacity).toBe('1');
});

describe('a drawing by address', () => {
  test('shows nothing until it has come, and never the answer to an earlier address', async () => {
    const answer = slowAnswers();
    const { rerender } = render(<CoreSvg uri="https://i.test/old.svg" width={20} height={20} />);
    expect(document.querySelector('img')).toBeNull();
    rerender(<CoreSvg uri="https://i.test/new.svg" width={20} height={20} />);
    await answer('https://i.test/new.svg', drawing('new'));
    await answer('https://i.test/old.svg', drawing('old'));
    expect(shown()).toContain('<title>new</title>');
    rerender(<CoreSvg uri="https://i.test/next.svg" width={20} height={20} />);
    expect(document.querySelector('img')).toBeNull();
  });

  test('an error page is no drawing: the address itself is drawn', async () => {
    const log = jest.spyOn(console, 'error').mockImplementation();
    const answer = slowAnswers();
    render(<CoreSvg uri="https://i.test/gone.svg" width={20} height={20} />);
    await answer('https://i.test/gone.svg', '<html>404</html>', 404);
    expect(shown()).toBe('https://i.test/gone.svg');
    expect(log).toHaveBeenCalledWith('Error fetching SVG:', expect.any(Error));
    log.mockRestore();
  });
});

test.each([
  ['https://i.test/a.svg?v=2', '24', 24, 'svg'],
  ['https://i.test/a.SVG', 48, 48, 'raster'],
  ['https://i.test/a.png', '50%', 48, 'raster'],
  ['https://i.test/a.png', '120', 48, 'nothing'],
  ['https://i.test/a.svg', undefined, 24, 'nothing'],
])('%s of %s by %s is drawn as %s', async (uri, width, height, kind) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const answer = slowAnswers();
  render(<CoreImageSvg uri={uri} width={width} height={height} testID="picture" />);
  await answer(uri, drawing('a'));
  expect(jest.mocked(fetch).mock.calls.length).toBe(kind === 'svg' ? 1 : 0);
  expect(screen.queryByTestId('picture') !== null).toBe(kind !== 'nothing');
  expect(warn.mock.calls.length).toBe(kind === 'nothing' ? 1 : 0);
  warn.mockRestore();
});

test('two gradients of one name stay apart; one radius alone makes no ellipse', () => {
  const stops = [{ offset: 0, color: 'visual/accent/accent-context' as const }];
  render(
    <>
      <RadialGradient colorStops={stops} radiusX="20%" />
      <RadialGradient colorStops={stops} radiusX="20%" radiusY="40%" />
    </>,
  );
  const [circle, ellipse] = document.querySelectorAll('radialGradient');
  expect(circle?.id).not.toBe(ellipse?.id);
  expect(circle?.getAttribute('r')).toBe('100%');
  expect(ellipse?.getAttribute('gradientTransform')).toContain('scale(1 2)');
});
