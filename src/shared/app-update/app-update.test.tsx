import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { goToAppStore } from '@core/services/links/app-store';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import { BrandUpdateContainer } from './BrandUpdateContainer';

jest.mock('@core/features/flags/use-feature-flags');
jest.mock('@core/services/links/app-store');

const MESSAGE = 'Update Zelk to play.';
const entry = (minAppVersion: unknown, updateMessage = MESSAGE) => ({ minAppVersion, updateMessage });

function gameWithFlag(value: unknown, enabled = true) {
  jest.mocked(useFeatureVariant).mockReturnValue({ enabled, payload: { type: 'json', value } });
  return (
    <ThemeProvider>
      <BrandUpdateContainer screenName="Sundrel">
        <p>The game</p>
      </BrandUpdateContainer>
    </ThemeProvider>
  );
}

test.each([
  ['a disabled flag', { Sundrel: entry('999.0') }, false],
  ['no payload', undefined, true],
  ['another screen', { ExperienceDetail: entry('999.0') }, true],
  ['an empty message', { Sundrel: entry('999.0', '') }, true],
  ['a version that is not a text', { Sundrel: entry(999) }, true],
  ['an app that is new enough', { Sundrel: entry('0.0.1') }, true],
])('%s shows the screen alone', (_, value, enabled) => {
  const { container } = render(gameWithFlag(value, enabled));
  expect(container.textContent).toBe('The game');
});

test('a flag refresh adds the notice without restarting the screen; it leads to the store and can be closed', () => {
  const { rerender } = render(gameWithFlag({}));
  const game = screen.getByText('The game');
  rerender(gameWithFlag({ Sundrel: entry('999.0') }));
  expect(screen.getByText('The game')).toBe(game);

  fireEvent.click(screen.getByText(MESSAGE));
  expect(goToAppStore).toHaveBeenCalledTimes(1);
  fireEvent.click(screen.getByLabelText('Close'));
  rerender(gameWithFlag({ Sundrel: entry('999.0') }));
  expect(screen.queryByText(MESSAGE)).toBeNull();
});
