/*
 * Checks themes through real providers and storage: object identity, forced and inherited modes,
 * context colors, and redrawing after a change. Only the device's appearance is replaced, by a
 * mock whose change and announcement are separate steps. The helper component See records the
 * theme of each of its draws in a shared list, which themeIn empties before it renders.
 */
import { APP_THEME } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, render } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import { resolveThemeMode, themeTypes } from './options';
import { createRootTheme } from './root-theme';
import { ThemeProvider, useGetTheme, useZelkTheme } from './ThemeProvider';
import type { ZelkTheme } from './theme-object';

type Listener = (change: { colorScheme: string }) => void;

/** Like a browser's media query, this doesn't announce a change that a script has already read. */
jest.mock('react-native-web/dist/exports/Appearance', () => {
  let mode = 'light';
  // The mode that a script has last read. It is compared with the real one to decide whether there
  // is anything to announce.
  let known = mode;
  const listeners = new Set<Listener>();
  return {
    // Reading has a side effect here: it marks the present mode as known, so a later announce
    // stays silent.
    getColorScheme() {
      known = mode;
      return mode;
    },
    addChangeListener(listener: Listener) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
    // Changes the mode without telling the listeners, which leaves a gap in which a test can draw
    // another screen.
    change: (next: string) => {
      mode = next;
    },
    announce() {
      if (known !== mode) for (const listener of listeners) listener({ colorScheme: mode });
    },
  };
});
const device = jest.requireMock('react-native-web/dist/exports/Appearance');

const seen: ZelkTheme[] = [];
const See = () => {
  seen.push(useZelkTheme());
  return null;
};
const themeIn = (wrap: (see: ReactNode) => ReactElement) => {
  // Emptied in place, because See pushes into this same array.
  seen.length = 0;
  render(wrap(<See />));
  return seen.at(-1) as ZelkTheme;
};

// The storage outlives a single test, so a setting left by one would decide the mode of the next.
beforeEach(() => zelkStorage.clearAll());

test('one object serves one choice of mode, status and context', () => {
  const first = themeIn((see) => <ThemeProvider colorOptions={{ context: 'home' }}>{see}</ThemeProvider>);
  const second = themeIn((see) => <ThemeProvider colorOptions={{ context: 'home' }}>{see}</ThemeProvider>);
  expect(second).toBe(first);
  // useGetTheme calls no React hook inside, so it can run outside a component. Nothing is stored,
  // so the providers above resolved to light, the mode asked for here.
  expect(useGetTheme('light', { context: 'home' })).toBe(first);
  expect(createRootTheme()).toBe(
    createRootTheme({ colorOptions: { mode: 'light', status: 'blue', context: 'neutral' } }),
  );
  // Sizes are shared by all themes, even across modes.
  expect(first.newTheme.space).toBe(createRootTheme({ colorOptions: { mode: 'dark' } }).space);
});

test('a forced mode holds for its part of the screen only, also for the providers inside', () => {
  const dark = themeIn((see) => (
    <ThemeProvider>
      <ThemeProvider colorOptions={{ mode: 'dark', context: 'vellora' }}>
        <ThemeProvider colorOptions={{ context: 'travel' }}>{see}</ThemeProvider>
      </ThemeProvider>
    </ThemeProvider>
  ));
  // The innermost provider names only a context, so its mode comes from the dark provider around
  // it and not from the app's setting.
  expect(dark.type).toBe('dark');
  // Both fixed-mode themes follow the context of the nearest provider, here travel, whatever the
  // mode in force.
  expect(dark.newThemeLight.color['action/background/context']).toBe('#346da0');
  expect(dark.newThemeDark.color['action/background/context']).toBe('#a6d3ff');
  expect(themeIn((see) => <ThemeProvider>{see}</ThemeProvider>).type).toBe('light');
});

test('a change of the device reaches every screen, also when another one draws before it is announced', () => {
  zelkStorage.setString(APP_THEME, themeTypes.System);
  const themed = (see: ReactNode) => <ThemeProvider>{see}</ThemeProvider>;
  expect(themeIn(themed).type).toBe('light');
  device.change('dark');
  // The draw between change and announcement is the point of the test. If it read the device's
  // mode, the mock would count dark as known, announce nothing, and the first screen would stay
  // light.
  render(themed(null));
  act(() => device.announce());
  expect(seen.at(-1)?.type).toBe('dark');
});

test('the context palette fills its tokens by mode, and the fixed ones alike', () => {
  const light = createRootTheme({ colorOptions: { context: 'neighborhood' } }).color;
  const dark = createRootTheme({ colorOptions: { context: 'neighborhood', mode: 'dark' } }).color;
  expect([light['action/background/context'], light['action/background/context-container']]).toEqual([
    '#4b716f',
    '#defffc',
  ]);
  expect([dark['action/background/context'], dark['action/background/context-container']]).toEqual([
    '#aed7d4',
    '#002524',
  ]);
  const fixed = Object.keys(light).filter((token) => token.includes('visual/fixed/context/'));
  // The count guards the loop below, which would pass without checking anything if no token
  // matched.
  expect(fixed).toHaveLength(6);
  for (const token of fixed) expect(dark[token as keyof typeof dark]).toBe(light[token as keyof typeof light]);
});

test.each([
  ['system', 'dark', 'dark'],
  [undefined, 'light', 'light'],
  ['light', 'dark', 'light'],
])('a request for %s over %s is %s', (requested, current, mode) => {
  expect(resolveThemeMode(requested, current)).toBe(mode);
});

/**
 * The color is a reference by token name, which useThemedStyles has to resolve for the current
 * theme.
 */
const sheet = createThemedStyleSheet({ page: { color: 'theme:element/foreground/content/on-surface' } });

function Page() {
  const { newTheme } = useZelkTheme();
  const styles = useThemedStyles(sheet);
  // Shows the sheet's color beside the theme's own, so a sheet that lagged behind a redraw would
  // show as two different values.
  return <p>{[String(styles.page.color), newTheme.color['element/foreground/content/on-surface']].join()}</p>;
}

test('the stored setting redraws sheets and theme; nothing stored is light', () => {
  const { container } = render(
    <ThemeProvider>
      <Page />
    </ThemeProvider>,
  );
  expect(container.textContent).toBe('#15181F,#15181F');
  // Only the storage is written and nothing is rendered again by hand, so the new text proves that
  // both the sheet and the theme listen to the setting.
  act(() => zelkStorage.setString(APP_THEME, 'dark'));
  expect(container.textContent).toBe('#F3F1EC,#F3F1EC');
});
