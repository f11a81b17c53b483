import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import RewardTabCarousel from './RewardTabCarousel';

const stackOf = (names: string) => (
  <ThemeProvider>
    <RewardTabCarousel
      items={[...names]}
      keyExtractor={(name) => name}
      renderItem={({ item, isFront }) => isFront && <Text testID="front">{item}</Text>}
    />
  </ThemeProvider>
);

test.each([
  ['stays in front when an earlier one ends', 'bcd', 'b'],
  ['stays in front when the others change places', 'dcba', 'b'],
  ['gives way to the next one when it ends', 'acd', 'c'],
  ['gives way to the first of other cards', 'xyz', 'x'],
])('the card in front %s', (_, names, front) => {
  const { rerender } = render(stackOf('abcd'));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(screen.getByTestId('front').textContent).toBe('b');
  rerender(stackOf(names));
  expect(screen.getByTestId('front').textContent).toBe(front);
});
