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
  ['stays in front when an earlier one ends', true, 'bcd', 'b'],
  ['stays in front when the others change places', true, 'dcba', 'b'],
  ['gives way to the next one when it ends', true, 'acd', 'c'],
  ['gives way to the first of other cards', true, 'xyz', 'x'],
  ['gives way to the new first one if the member hasn’t turned to it', false, 'xabcd', 'x'],
])('the card in front %s', (_, hasTurned, names, front) => {
  const { rerender } = render(stackOf('abcd'));
  if (hasTurned) fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  rerender(stackOf(names));
  expect(screen.getByTestId('front').textContent).toBe(front);
});
