import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import UnitOtpConfirmScreen from './screens/UnitOtpConfirm';
import UnitOtpContactsScreen from './screens/UnitOtpContacts';

const refused = { status: 422, code: 'EXPIRED' };

function open(component: ComponentType<never>, params: object, fetcher: object) {
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(
    store,
    { Unit: component, HomeTabs: null, AddressAdded: null, UnitOtpConfirm: null, Other: null },
    { params },
  );
}

test('after a refused connection, the code of the next message is checked', async () => {
  const put = jest.fn(async (_: { body: { code: string } }) => ({ data: { hash: 'proof' } }));
  const post = async ({ url }: { url: string }) =>
    url.endsWith('/connect') ? Promise.reject(refused) : { data: { units: [] } };
  open(UnitOtpConfirmScreen, { unitUuid: 'unit', contact: { type: 'PHONE', value: '•••42', index: 0 } }, { post, put });
  const enter = async (code: string) => {
    await act(async () => fireEvent.change(screen.getByLabelText('Code'), { target: { value: code } }));
    await waitFor(() => expect(screen.getByLabelText('Code').getAttribute('aria-invalid')).toBe('true'));
  };
  await enter('111111');
  await act(async () => fireEvent.click(screen.getByText('Send a new code')));
  await enter('222222');
  expect(put.mock.calls.map(([{ body }]) => body.code)).toEqual(['111111', '222222']);
});

test('a used code connects the home although its record can’t be read, and a member who has left hears of a failure', async () => {
  const connect = jest.fn(() => Promise.reject(refused));
  const post = async ({ url }: { url: string }) => (url === '/unit/unit/connect' ? connect() : Promise.reject(refused));
  const put = async () => ({ data: { hash: 'proof' } });
  open(UnitOtpConfirmScreen, { unitUuid: 'unit', contact: { type: 'PHONE', value: '•••42', index: 0 } }, { post, put });
  const code = screen.getByLabelText('Code');
  await act(async () => {
    fireEvent.change(code, { target: { value: '111111' } });
    navigationRef.dispatch(StackActions.push('Other'));
  });
  await waitFor(() => expect(presentedToasts()).toHaveLength(1));
  expect(connect).toHaveBeenCalledTimes(1);
});

test('a member who left while their home was connected doesn’t come back to its code', async () => {
  let connected = () => {};
  const post = ({ url }: { url: string }) =>
    url.endsWith('/connect')
      ? new Promise((resolve) => {
          connected = () => resolve({ data: {} });
        })
      : Promise.resolve({ data: { units: [] } });
  const get = async () => ({ data: { uuid: 'unit', units: [], maskedUnits: [] } });
  const put = async () => ({ data: { hash: 'proof' } });
  const contact = { type: 'PHONE', value: '•••42', index: 0 };
  open(UnitOtpConfirmScreen, { unitUuid: 'unit', contact }, { get, post, put });
  await act(async () => fireEvent.change(screen.getByLabelText('Code'), { target: { value: '111111' } }));
  act(() => navigationRef.dispatch(StackActions.push('Other')));
  await act(async () => connected());
  await waitFor(() => expect(presentedToasts()).toHaveLength(1));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('AddressAdded'));
});

test('a code that couldn’t be sent isn’t held against the next try', async () => {
  const contacts = [{ type: 'PHONE', value: '•••42' }];
  const post = () => Promise.reject(refused);
  open(UnitOtpContactsScreen, { unitUuid: 'unit', maskedUnitContactData: contacts }, { post });
  const ask = () => act(async () => fireEvent.click(screen.getByText('•••42')));
  await ask();
  await act(async () => fireEvent.click(screen.getByText('Send code')));
  expect(await screen.findByRole('alert')).toBeTruthy();
  await act(async () => fireEvent.click(screen.getByText('Not now')));
  await ask();
  expect(screen.getByText('Send code')).toBeTruthy();
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a member who looked elsewhere while their code was sent comes back to where it is entered', async () => {
  let sent = () => {};
  const post = () =>
    new Promise((resolve) => {
      sent = () => resolve({ data: {} });
    });
  const contacts = [{ type: 'PHONE', value: '•••42' }];
  open(UnitOtpContactsScreen, { unitUuid: 'unit', maskedUnitContactData: contacts }, { post });
  await act(async () => fireEvent.click(screen.getByText('•••42')));
  await act(async () => fireEvent.click(screen.getByText('Send code')));
  act(() => navigationRef.dispatch(StackActions.push('Other')));
  await act(async () => sent());
  expect(navigationRef.getCurrentRoute()?.name).toBe('Other');
  act(() => navigationRef.goBack());
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('UnitOtpConfirm'));
});
