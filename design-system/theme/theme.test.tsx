import { APP_THEME } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, render } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import { resolveThemeMode } from './options';
import { createRootTheme } from './root-theme';
import { ThemeProvider, useGetTheme, useZelkTheme } from './ThemeProvider';
import type { ZelkTheme } from './theme-object';

const seen: ZelkTheme[] = [];
const See = () => {
  seen.push(useZelkTheme());
  return null;
};
const themeIn = (wrap: (see: ReactNode) => ReactElement) => {
  seen.length = 0;
  render(wrap(<See />));
  return seen.at(-1) as ZelkTheme;
};

beforeEach(() => zelkStorage.clearAll());

test('one object serves one choice of mode, status and context', () => {
  const first = themeIn((see) => <ThemeProvider colorOptions={{ context: 'home' }}>{see}</ThemeProvider>);
  const second = themeIn((see) => <ThemeProvider colorOptions={{ context: 'home' }}>{see}</ThemeProvider>);
  expect(second).toBe(first);
  expect(useGetTheme('light', { context: 'home' })).toBe(first);
  expect(createRootTheme()).toBe(
    createRootTheme({ colorOptions: { mode: 'light', status: 'blue', context: 'neutral' } }),
  );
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
  expect(dark.type).toBe('dark');
  expect(dark.newThemeLight.color['action/background/context']).toBe('#346da0');
  expect(dark.newThemeDark.color['action/background/context']).toBe('#a6d3ff');
  expect(themeIn((see) => <ThemeProvider>{see}</ThemeProvider>).type).toBe('light');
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

const sheet = createThemedStyleSheet({ page: { color: 'theme:element/foreground/content/on-surface' } });

function Page() {
  const { newTheme } = useZelkTheme();
  const styles = useThemedStyles(sheet);
  return <p>{[String(styles.page.color), newTheme.color['element/foreground/content/on-surface']].join()}</p>;
}

test('the stored setting redraws sheets and theme; nothing stored is light', () => {
  const { container } = render(
    <ThemeProvider>
      <Page />
    </ThemeProvider>,
  );
  expect(container.textContent).toBe('#15181F,#15181F');
  act(() => zelkStorage.setString(APP_THEME, 'dark'));
  expect(container.textContent).toBe('#F3F1EC,#F3F1EC');
});
