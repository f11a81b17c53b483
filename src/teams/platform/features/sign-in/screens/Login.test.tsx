import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, screen } from '@testing-library/react';
import Login from './Login';

test('a password manager knows both fields of a saved login', () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Login });
  const fields = ['Email', 'Password'].map((label) => screen.getByLabelText<HTMLInputElement>(label));
  expect(fields.map(({ autocomplete }) => autocomplete)).toEqual(['username', 'current-password']);
});

test('an address that was refused isn’t marked as wrong any more once it is changed', async () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Login });
  const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
  type('Email', 'eli@');
  type('Password', 'secret');
  await act(async () => fireEvent.click(screen.getByText('Sign in')));
  expect(screen.getByText(/valid email/i)).toBeTruthy();
  type('Email', 'eli@example.com');
  expect(screen.queryByText(/valid email/i)).toBeNull();
});
