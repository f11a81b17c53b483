import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, renderHook } from '@testing-library/react';
import { useZelkSheetControl, useZelkSheetScrimColor } from './use-zelk-sheet-control';

jest.mock('@core/features/flags/use-feature-flags');

test('the controller follows the flag', () => {
  const sheet = { present: jest.fn(), expand: jest.fn() };
  const { result, rerender } = renderHook(useZelkSheetControl);
  const open = () => {
    Object.assign(result.current.ref, { current: sheet });
    act(() => result.current.open());
    return [sheet.expand.mock.calls.length, sheet.present.mock.calls.length, result.current.isOpen];
  };
  expect(open()).toEqual([1, 0, true]);

  jest.mocked(useFeatureFlag).mockImplementation((name) => name === 'appEnableZelkSheet');
  rerender();
  expect(open()).toEqual([1, 1, undefined]);
});

test('only the dark theme has a scrim color', () => {
  const colors = (['light', 'dark'] as const).map(
    (mode) =>
      renderHook(useZelkSheetScrimColor, {
        wrapper: ({ children }) => <ThemeProvider colorOptions={{ mode }}>{children}</ThemeProvider>,
      }).result.current,
  );
  expect(colors).toEqual([undefined, expect.any(String)]);
});
