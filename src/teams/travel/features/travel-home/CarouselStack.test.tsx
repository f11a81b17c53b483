import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { CarouselStack } from './CarouselStack';

const stackOf = (names: string) => (
  <ThemeProvider>
    <CarouselStack
      items={[...names]}
      keyExtractor={(name) => name}
      renderItem={({ item, isFront }) => isFront && <Text testID="front">{item}</Text>}
      height={100}
      nextLabel="next trip"
      getName={(name) => name}
      emptyState={null}
    />
  </ThemeProvider>
);

test.each([
  ['stays in front when an earlier one ends', 'bc', 'b'],
  ['gives way to the next one when it ends', 'ac', 'c'],
])('the trip that the member has turned to %s', (_, names, front) => {
  const { rerender } = render(stackOf('abc'));
  fireEvent.click(screen.getByRole('button', { name: '1 / 3, next trip' }));
  rerender(stackOf(names));
  expect(screen.getByTestId('front').textContent).toBe(front);
});
