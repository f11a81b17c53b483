/*
 * Renders the icons into a DOM and checks their paths, colors and sizes. The sheets are mocked to
 * load asynchronously, and a shared switch makes that loading fail. The drawing caches live at
 * module level and outlast a single test, so what one test has loaded or reported is still known
 * to the next.
 */
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { PixelRatio } from 'react-native';
import { ThemeProvider } from '../theme/ThemeProvider';
import { BrickLoading } from './BrickLoading';
import { NEUTRAL_MARK } from './drawings';
import { Icon } from './Icon';
import { LogoLockup } from './LogoLockup';
import ZelkIcon from './ZelkIcon';

const path = (id: string) => screen.getByTestId(id).querySelector('path');
const size = (id: string) => {
  const { width, height } = getComputedStyle(screen.getByTestId(id));
  return [Number.parseFloat(width), Number.parseFloat(height)];
};

/**
 * Jest lifts `jest.mock` calls above the imports and lets their factories use a variable of the
 * file only when its name starts with `mock`.
 */
const mockLine = { isDown: false };

/** The sheets come later, as they do in a browser. */
jest.mock('./sheets', () => {
  const { readSheet } = jest.requireActual('./sheets.ts');
  const loaded: Record<string, unknown> = {};
  return {
    // Undefined until `loadSheet` has run for that name, which is what makes an icon late.
    readSheet: (name: string) => loaded[name],
    loadSheet: async (name: string) => {
      // In an async function this becomes a rejected promise, which `askFor` answers by waiting
      // for a retry.
      if (mockLine.isDown) throw new Error('Offline');
      loaded[name] = readSheet(name);
    },
  };
});
jest.mock('./drawings/sheets', () => jest.requireActual('./drawings/sheets.ts'));

test('an icon comes by its token, at once or when its sheet has loaded', async () => {
  render(
    <ThemeProvider colorOptions={{ context: 'dining' }}>
      <Icon testID="near" token="caret-right-bold" size="content-xs" color="action/foreground/content/context" />
      <Icon testID="late" token="fork-knife-vertical-fill" />
      <Icon testID="highlighted" token="money-highlight" />
    </ThemeProvider>,
  );
  // Checked without waiting: this icon has to be there on the first render.
  expect(path('near')?.getAttribute('fill')).toBe('#a54622');
  expect(size('near')).toEqual([16, 16]);
  await waitFor(() => expect(path('late')?.getAttribute('d')).toMatch(/^M/));
  await waitFor(() => expect(path('highlighted')?.getAttribute('d')).toMatch(/^M/));
  // The neutral mark starts with M as well, so the match above could not tell it from a real
  // drawing.
  expect(path('highlighted')?.getAttribute('d')).not.toBe(NEUTRAL_MARK);
});

test('an icon that the connection was too bad for comes once that is back', async () => {
  mockLine.isDown = true;
  render(<Icon testID="star" token="star-regular" />);
  // Lets the failed load settle, so that its retry is registered before `retryFailed` runs.
  await act(async () => {});
  mockLine.isDown = false;
  expect(path('star')).toBeNull();
  retryFailed();
  await waitFor(() => expect(path('star')?.getAttribute('d')).toMatch(/^M/));
});

test('the card of a network keeps its own colors', async () => {
  render(<Icon testID="card" token="visa-card-branded" color="validation/foreground/content/error" />);
  await waitFor(() => expect(screen.getByTestId('card').querySelectorAll('path')).toHaveLength(3));
  const colors = [...screen.getByTestId('card').querySelectorAll('path')].map((shape) => shape.getAttribute('fill'));
  expect(colors).toEqual(['#9FA1A2', '#22338F', '#FFFFFF']);
});

test('an unknown token draws the neutral mark and is reported once', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  // Reported tokens are remembered between tests, so an earlier use of this one would swallow the
  // expected warning.
  const icon = <Icon testID="unknown" token="unheard-of-fill" />;
  render(icon).rerender(icon);
  await waitFor(() => expect(path('unknown')?.getAttribute('d')).toBe(NEUTRAL_MARK));
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
});

test('a named icon takes its size from the text scale and its box from the caller', () => {
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1.3);
  render(
    <>
      <ZelkIcon testID="plain" name="close-x" />
      <ZelkIcon testID="scaled" name="close-x" size={16} scaleWithFont />
      <ZelkIcon testID="boxed" name="close-x" viewBox="0 0 12 24" width={20} height={40} />
    </>,
  );
  expect([size('plain'), size('scaled'), size('boxed')]).toEqual([
    [24, 24],
    [20.8, 20.8],
    [20, 40],
  ]);
  // The caller's 12 of 24 units become 128 of 256.
  expect(screen.getByTestId('boxed').querySelector('svg')?.getAttribute('viewBox')).toBe('0 0 128 256');
});

test('a lockup without a subtitle shows the title alone', () => {
  const { container } = render(<LogoLockup variant="text" title="Corvanta" />);
  // The leading `zelk` is the logo's own text.
  expect(container.textContent).toBe('zelkCorvanta');
});

test('the loader never grows past the window', () => {
  // Set before the resize event, so that the new width is there when the window is measured again.
  jest.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(390);
  fireEvent(window, new Event('resize'));
  render(<BrickLoading width={500} height={36} />);
  expect(getComputedStyle(screen.getByRole('progressbar')).width).toBe('390px');
});
