import { render, screen } from '@testing-library/react';
import { FreeBikesProgressBar } from './FreeBikesProgressBar';

test.each([
  [3, 10, '30%'],
  [0, 10, '0%'],
  [10, 10, '100%'],
  [0, 0, '0%'],
])('%i of %i free spots fill %s of the bar', (remaining, available, width) => {
  render(<FreeBikesProgressBar remaining={remaining} available={available} />);
  expect(screen.getByTestId('free-spots').style.width).toBe(width);
});
