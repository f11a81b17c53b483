import { render, screen } from '@testing-library/react';
import { App } from './App';

test('invites a stranger to sign in', async () => {
  render(<App />);
  expect(await screen.findByRole('button', { name: 'Sign in' })).toBeTruthy();
});
