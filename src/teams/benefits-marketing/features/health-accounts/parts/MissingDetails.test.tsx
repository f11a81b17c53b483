import { renderScreen } from '@app/navigation/test-support';
import { getUserSuccess, getZelkUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, screen } from '@testing-library/react';
import { MissingDetails } from './MissingDetails';

function show(fields: string[]) {
  const store = createAppStore({ fetcher: { get: async () => ({ data: [] }) } } as unknown as ThunkExtra);
  const claims = { email: 'former@zelk.test', primaryPhone: '+12125550100' };
  store.dispatch(setAuthTokens({ idToken: `e30.${btoa(JSON.stringify(claims))}.`, accessToken: 'a' }));
  const profile = { email: 'ada@zelk.test', phoneNumber: '+12125550199' };
  store.dispatch(getUserSuccess({ response: { profile } }));
  store.dispatch(getZelkUser({ dateOfBirth: '1991-04-17' }));
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ zip: '11201-4410', state: 'New York' } as ResidentUnit, ''));
  renderScreen(store, { MissingDetails: <MissingDetails fields={fields} /> });
}

test.each([
  ['relationship', 'Your relationship to the primary holder'],
  ['memberId', 'Member ID'],
])('a missing %s is asked for at once', async (field, label) => {
  show([field]);
  expect(await screen.findAllByLabelText(new RegExp(label))).not.toHaveLength(0);
});

test('a detail that isn’t checked where it is typed is called missing until it is there', async () => {
  show(['memberId', 'employerOrCompanyName']);
  fireEvent.click(await screen.findByRole('button', { name: 'Continue' }));
  const missing = await screen.findByText('Member ID is still missing.');
  const type = (label: RegExp, value: string) =>
    act(async () => fireEvent.change(screen.getByLabelText(label), { target: { value } }));
  await type(/Employer/, 'Maple');
  expect(missing.isConnected).toBe(true);
  await type(/Member ID/, '12');
  expect(missing.isConnected).toBe(false);
});

test('what the app knows is filled in, an email address and a phone number that were just changed as they are now', async () => {
  show(['email', 'phoneNumber', 'dateOfBirth', 'zipCode', 'state']);
  await screen.findByDisplayValue('ada@zelk.test');
  for (const value of [/555.0199/, '04/17/1991', '11201']) screen.getByDisplayValue(value);
  screen.getByText('New York');
});
