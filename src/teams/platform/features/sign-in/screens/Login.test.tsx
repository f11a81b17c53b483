import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import Login from './Login';

test('a password manager knows both fields of a saved login', () => {
  renderScreen(createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra), { Login });
  const fields = ['Email', 'Password'].map((label) => screen.getByLabelText<HTMLInputElement>(label));
  expect(fields.map(({ autocomplete }) => autocomplete)).toEqual(['username', 'current-password']);
});
