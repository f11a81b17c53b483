import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { EmptyState } from './empty-states';

test('a screen reader says what an empty list means, not the token of its icon', () => {
  render(
    <ThemeProvider>
      <EmptyState icon="bookmark-regular" heading="Posts you save will show up here." />
    </ThemeProvider>,
  );
  screen.getByText('Posts you save will show up here.');
  expect(screen.queryByRole('img')).toBeNull();
});
