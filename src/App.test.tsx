import { render, screen } from '@testing-library/react';
import { App } from './App';

test('draws', async () => {
  render(<App />);
  expect(await screen.findByText('hello')).toBeTruthy();
});
