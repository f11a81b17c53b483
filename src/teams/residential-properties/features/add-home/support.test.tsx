import { renderScreen } from '@app/navigation/test-support';
import { setPropertyInfo } from '@core/features/residence/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { openSystemLink } from '@platform/links';
import { act, fireEvent, screen } from '@testing-library/react';
import AddUnitScreen from './screens/AddUnit';
import UnitOtpContactsScreen from './screens/UnitOtpContacts';
import VacantUnitScreen from './screens/VacantUnit';

jest.mock('@platform/links', () => ({ ...jest.requireActual('@platform/links'), openSystemLink: jest.fn() }));

test.each([
  ['is vacant', { isVacant: true }, [], 'Contact support'],
  ['no code can be sent to', {}, [], 'Request phone number change'],
  ['has other people’s contacts', {}, [{ type: 'PHONE', value: '•••42' }], 'I don’t recognize this'],
])('a letter to support about a unit that %s names the home', async (_, fields, contacts, button) => {
  const open = jest.mocked(openSystemLink).mockResolvedValue();
  const post = async () => ({ data: { maskedUnitContactData: contacts } });
  const store = createAppStore({ fetcher: { post, get: post }, handleError() {} } as unknown as ThunkExtra);
  const units = [{ uuid: 'u', unitName: '2C', ...fields }];
  store.dispatch(setPropertyInfo({ response: { inNetwork: true, address: { formatted_address: '9 Ash' }, units } }));
  renderScreen(
    store,
    { AddUnit: AddUnitScreen, VacantUnit: VacantUnitScreen, UnitOtpContacts: UnitOtpContactsScreen },
    { routes: [{ name: 'AddUnit' }] },
  );
  fireEvent.change(screen.getByLabelText('Unit number'), { target: { value: '2c' } });
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await act(async () => fireEvent.click(await screen.findByText(button)));
  expect(decodeURIComponent(open.mock.lastCall?.[0] ?? '')).toMatch(/&body=My home: 9 Ash, 2C$/);
});
