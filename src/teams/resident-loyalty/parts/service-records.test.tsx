import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { presentedToasts } from '@kit/toasts/presenter';
import * as picker from '@platform/file-picker';
import type { PickResult } from '@platform/file-picker/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { StackActions } from '@react-navigation/native';
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { type ComponentType, useState } from 'react';
import AwayNoticeScreen from '../features/away-notices/AwayNoticeScreen';
import DocumentCenterScreen from '../features/documents/DocumentCenterScreen';
import GuestRegistrationScreen from '../features/guests/GuestRegistrationScreen';
import { CreateRequestForm, EMPTY_FORM } from '../features/maintenance/CreateRequestForm';
import MaintenanceRequestScreen from '../features/maintenance/MaintenanceRequestScreen';
import MoveInChecklistScreen from '../features/move-in-checklist/MoveInChecklistScreen';
import MyPackagesScreen from '../features/packages/MyPackagesScreen';
import { ServicePage } from './service-page';
import { showAtHome } from './test-support';
import { forgetCreated } from './use-service-submission';

const DAYS = { startDate: '2027-01-01', endDate: '2027-01-03' };
const ACCESS = { accessStartDate: '2027-01-01', accessEndDate: '2027-01-03' };

test.each<[string, ComponentType, good: object, bad: object | null]>([
  ['away-notices', AwayNoticeScreen, { id: '1', body: 'Good one', ...DAYS }, { id: '2', body: 'Undated' }],
  ['guests', GuestRegistrationScreen, { id: '1', guestName: 'Good one', ...ACCESS }, { id: '2' }],
  ['packages', MyPackagesScreen, { id: '1', sender: { name: 'Good one' }, createTime: '2027-01-01' }, null],
  ['documents', DocumentCenterScreen, { id: '1', name: 'Good one' }, null],
])('one unreadable record leaves the other %s on the page', async (list, Page, good, bad) => {
  showAtHome(<Page />, { answers: { [`/property/alder/resident/ada/${list}`]: [bad, good] } });
  expect(await screen.findByText('Good one')).toBeTruthy();
  expect(screen.queryByText('Undated')).toBeNull();
});

test('a resident service that asks for a home shows that the one just chosen there is loading', async () => {
  let home: Promise<object> = Promise.resolve({});
  const store = createAppStore({ fetcher: { get: () => home }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Screen: <ServicePage>Guests</ServicePage> });
  await screen.findByText('Choose your home first');
  home = Promise.resolve({ data: { uuid: 'unit', inNetwork: true, propertyUuid: 'alder' } });
  act(() => void store.dispatch(getCurrentUnitAndDetails()));
  expect(screen.queryByText('Choose your home first')).toBeNull();
  await screen.findByText('Guests');
});

const Checklist = () => <MoveInChecklistScreen route={{} as never} />;

test.each<[string, ComponentType, opener: string | RegExp, field: string]>([
  ['An away notice', AwayNoticeScreen, 'Create away notice', 'Message (optional)'],
  ['A guest', GuestRegistrationScreen, 'Register a guest', 'Guest name'],
  ['A maintenance request', MaintenanceRequestScreen, 'Report a problem', 'What’s wrong?'],
  ['A move-in form', Checklist, /^Add renters insurance/, 'Insurance company'],
])('%s is still there after the resident has closed its sheet and left the page', async (_, Page, opener, label) => {
  const components = [{ id: 'insurer', type: 'TEXT', label: 'Insurance company', required: true }];
  const task = { id: 'insurance', type: 'form', title: 'Add renters insurance', required: true };
  const answers = {
    '/property/alder/resident/ada/away-notices': [],
    '/property/alder/resident/ada/guests': [],
    '/leases/lease/checklist': { items: [{ ...task, formJson: { sections: [{ components }] } }] },
  };
  showAtHome(<Page />, { answers });
  const open = async () => fireEvent.click(await screen.findByRole('button', { name: opener }));
  await open();
  fireEvent.change(await screen.findByLabelText(label), { target: { value: 'Grandma and her cat' } });
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByLabelText(label)).toBeNull());
  await act(async () => navigationRef.dispatch(StackActions.replace('Screen')));
  await open();
  expect((await screen.findByLabelText<HTMLInputElement>(label)).value).toBe('Grandma and her cat');
});

test.each([
  ['2087', 'Cancel authorization', 'The front desk will no longer let Omar in.'],
  ['2020', 'Remove guest', 'The front desk no longer lets Omar in.'],
])('a guest who was let in until %s can be taken off the list: “%s”', async (year, label, text) => {
  const guest = { id: '1', guestName: 'Omar', accessStartDate: `${year}-01-01`, accessEndDate: `${year}-01-03` };
  showAtHome(<GuestRegistrationScreen />, { answers: { '/property/alder/resident/ada/guests': [guest] } });
  fireEvent.click(await screen.findByRole('button', { name: /^Omar/ }));
  fireEvent.click(await screen.findByRole('button', { name: label }));
  expect(await screen.findByText(text)).toBeTruthy();
});

describe('a document that is no PDF', () => {
  const url = 'https://files.zelk.test/pool-hours.png';
  const picture = new Uint8Array([0x89, 0x50, 0x4e, 0x47]).buffer;
  const answers = {
    '/property/alder/resident/ada/documents': [{ id: 'pool', name: 'Pool hours' }],
    '/property-documents/pool/download-url': { url },
  };
  beforeEach(() => {
    global.fetch = jest.fn(async () => ({ ok: true, arrayBuffer: async () => picture })) as never;
  });

  test('opens outside the app', async () => {
    const open = jest.spyOn(window, 'open').mockReturnValue({} as Window);
    showAtHome(<DocumentCenterScreen />, { answers });
    fireEvent.click(await screen.findByRole('button', { name: /^Pool hours/ }));
    await waitFor(() => expect(open).toHaveBeenCalledWith(url, '_blank', undefined));
  });

  test('isn’t missing without a word when the browser blocks it', async () => {
    jest.spyOn(window, 'open').mockReturnValue(null);
    showAtHome(<DocumentCenterScreen />, { answers });
    fireEvent.click(await screen.findByRole('button', { name: 'Download Pool hours' }));
    await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain('Unable to download document'));
  });

  test('is downloaded once, however often the member presses meanwhile', async () => {
    const open = jest.spyOn(window, 'open').mockReturnValue({} as Window);
    open.mockClear();
    showAtHome(<DocumentCenterScreen />, { answers });
    const button = await screen.findByRole('button', { name: 'Download Pool hours' });
    fireEvent.click(button);
    fireEvent.click(button);
    await waitFor(() => expect(open).toHaveBeenCalled());
    await act(async () => {});
    expect(open).toHaveBeenCalledTimes(1);
  });
});

test('a long message doesn’t fill the list of away notices', async () => {
  const body = 'Please keep an eye on the plants. '.repeat(20).trim();
  showAtHome(<AwayNoticeScreen />, {
    answers: { '/property/alder/resident/ada/away-notices': [{ id: '1', body, ...DAYS }] },
  });
  expect(getComputedStyle(await screen.findByText(body)).webkitLineClamp).toBe('2');
});

test('the calendar for a guest’s last day opens in the month of their first', async () => {
  showAtHome(<GuestRegistrationScreen />, { answers: { '/property/alder/resident/ada/guests': [] } });
  fireEvent.click(await screen.findByRole('button', { name: 'Register a guest' }));
  fireEvent.click(await screen.findByRole('button', { name: /^First day/ }));
  const next = screen.getByRole('button', { name: 'Next month' });
  fireEvent.click(next);
  fireEvent.click(next);
  const month = screen.getByText(/^[A-Z][a-z]+ 20\d\d$/).textContent ?? '';
  fireEvent.click(screen.getByRole('button', { name: new RegExp(`${month.replace(' ', ' 5, ')}$`) }));
  fireEvent.click(screen.getByRole('button', { name: /^Last day/ }));
  expect(screen.getByText(month)).toBeTruthy();
});

/** With the codes by which the property's own system knows it. */
const HOME_ON_FILE = { name: '4B', unitExternalId: '4B', residentCode: 'r1', tenantCode: 't1', propertyId: 7 };

function RequestForm({ onCreated }: { onCreated: () => void }) {
  const [form, setForm] = useState(EMPTY_FORM);
  return <CreateRequestForm form={form} onChangeForm={setForm} onClose={() => {}} onCreated={onCreated} />;
}

test.each([
  ['is created once', false],
  ['that was removed since is created again', true],
])('a record whose first response was lost %s', async (_, isRemoved) => {
  zelkStorage.clearAll();
  const post = jest.fn().mockResolvedValue({ data: {} });
  post.mockRejectedValueOnce({ isAxiosError: true, code: 'ERR_NETWORK' });
  const onCreated = jest.fn();
  showAtHome(<RequestForm onCreated={onCreated} />, { home: HOME_ON_FILE, post });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  const send = async () => fireEvent.click(await screen.findByRole('button', { name: 'Send request' }));
  await send();
  await waitFor(() => expect(post).toHaveBeenCalledTimes(1));
  await screen.findByRole('button', { name: 'Send request' });
  if (isRemoved) act(() => forgetCreated('Maintenance request', 'ada'));
  await send();
  await waitFor(() => expect(onCreated).toHaveBeenCalledTimes(1));
  const [first, second] = post.mock.calls.map(([{ extraHeaders }]) => extraHeaders['Idempotency-Key']);
  expect(second === first).toBe(!isRemoved);
});

test('a resident who opens the form again after a lost response isn’t asked whether to report another problem', async () => {
  zelkStorage.clearAll();
  const post = jest.fn().mockRejectedValue({ isAxiosError: true, code: 'ERR_NETWORK' });
  async function report(problem: string) {
    showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, post });
    fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: problem } });
    fireEvent.click(screen.getByText('Other'));
    fireEvent.click(await screen.findByRole('button', { name: 'Send request' }));
  }
  await report('The sink leaks');
  await waitFor(() => expect(post).toHaveBeenCalledTimes(1));
  await screen.findByRole('button', { name: 'Send request' });
  cleanup();
  await report('The door squeaks');
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
});

test('whoever can’t report a problem because their home isn’t known to the property reads so before they type', () => {
  showAtHome(<RequestForm onCreated={() => {}} />, { home: { ...HOME_ON_FILE, tenantCode: undefined } });
  expect(screen.getByText(/^Your property can’t get requests from here yet/)).toBeTruthy();
});

test('a request that the property refuses says why', async () => {
  const alert = jest.spyOn(window, 'alert').mockImplementation();
  const message = 'Call the office about leaks, so that someone comes at once.';
  const refusal = { code: 'EMERGENCY', message, humanReadableMessage: true };
  const post = () => Promise.reject({ isAxiosError: true, response: { status: 422, data: { error: refusal } } });
  showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, post });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  fireEvent.click(await screen.findByRole('button', { name: 'Send request' }));
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining(message)));
});

test('a request isn’t sent once the resident has switched homes on another device, and they read why', async () => {
  subscribeToPrompts(() => {});
  const post = jest.fn();
  const answers = { '/resident/unit': { uuid: 'other', inNetwork: true, propertyUuid: 'birch' } };
  showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, answers, post });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  fireEvent.click(await screen.findByRole('button', { name: 'Send request' }));
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringContaining('another home') }));
  expect(post).not.toHaveBeenCalled();
});

test('a resident who left while their request was sent is told that it was', async () => {
  let answer = (_: object) => {};
  const post = () =>
    new Promise((resolve) => {
      answer = resolve;
    });
  showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, post });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  await act(async () => fireEvent.click(await screen.findByRole('button', { name: 'Send request' })));
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  await act(async () => answer({ data: {} }));
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain('Maintenance request sent'));
});

test('a request waits for its photos, which a phone takes a moment to hand over', async () => {
  let handOver = (_: PickResult) => {};
  const picked = new Promise<PickResult>((resolve) => {
    handOver = resolve;
  });
  jest.spyOn(picker, 'pickPhotos').mockReturnValue(picked);
  const post = jest.fn().mockResolvedValue({ data: {} });
  showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, post });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));
  await press('Add photos');
  await press('Send request');
  expect(post).not.toHaveBeenCalled();
  await act(async () => handOver({ status: 'cancelled' }));
  await press('Send request');
  await waitFor(() => expect(post).toHaveBeenCalled());
});

test('a move-in form waits for the files that are still being added to it', async () => {
  let handOver = (_: PickResult) => {};
  const picked = new Promise<PickResult>((resolve) => {
    handOver = resolve;
  });
  jest.spyOn(picker, 'pickPhotos').mockReturnValue(picked);
  const put = jest.fn().mockResolvedValue({ data: {} });
  const formJson = { sections: [{ components: [{ id: 'pet', type: 'FILE', label: 'A photo of your pet' }] }] };
  const answers = { '/leases/lease/checklist': { items: [{ id: 'pets', type: 'form', title: 'Pets', formJson }] } };
  showAtHome(<Checklist />, { answers, put });
  const press = async (name: string | RegExp) => {
    const button = await screen.findByRole('button', { name });
    await act(async () => fireEvent.click(button));
  };
  await press(/^Pets/);
  await press('Add photo');
  await press('Submit');
  expect(put).not.toHaveBeenCalled();
  await act(async () => handOver({ status: 'cancelled' }));
  await press('Submit');
  expect(put).toHaveBeenCalled();
});

test('a resident who left while photos were sent is told which didn’t arrive', async () => {
  const photo = { uri: 'blob:sink', name: 'sink.jpg', type: 'image/jpeg', size: 3 };
  jest.spyOn(picker, 'pickPhotos').mockResolvedValue({ status: 'picked', files: [photo], rejected: [] });
  let refuse = (_: object) => {};
  const upload = new Promise((_, reject) => {
    refuse = reject;
  });
  const sink = { serviceRequestId: '1', briefDescription: 'The sink leaks', createdAt: '2027-01-01' };
  const post = async ({ url }: FetcherRequest) => (url.endsWith('/attachments') ? upload : { data: sink });
  showAtHome(<RequestForm onCreated={() => {}} />, { home: HOME_ON_FILE, post, put: async () => ({ data: {} }) });
  fireEvent.change(screen.getByLabelText('What’s wrong?'), { target: { value: 'The sink leaks' } });
  fireEvent.click(screen.getByText('Other'));
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Add photos' })));
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send request' })));
  await act(async () => navigationRef.dispatch(StackActions.push('Screen')));
  refuse({ isAxiosError: true, response: { status: 403 } });
  await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain('1 photo couldn’t be uploaded.'));
});

test('a service opens for the home that was chosen on another device, also while the app was away', async () => {
  const homeAt = (propertyUuid: string) => ({ uuid: propertyUuid, inNetwork: true, propertyUuid, residentUuid: 'ada' });
  const sink = { serviceRequestId: '1', briefDescription: 'The sink leaks', createdAt: '2027-01-01' };
  const answers: Record<string, unknown> = {
    '/property/cedar/service-requests': { serviceRequests: [sink] },
    '/property/birch/service-requests': { serviceRequests: [] },
    '/resident/unit': homeAt('cedar'),
  };
  showAtHome(<MaintenanceRequestScreen />, { home: { inNetwork: false }, answers });
  await screen.findByText('The sink leaks');
  answers['/resident/unit'] = homeAt('birch');
  await leaveAndReturn();
  expect(await screen.findByText('No requests made yet.')).toBeTruthy();
});

test('a package that arrived while the app was away is on the page that was left open', async () => {
  const packages = [{ id: '1', sender: { name: 'Fern & Field' }, createTime: '2027-01-01' }];
  const home = { uuid: 'unit', inNetwork: true, propertyUuid: 'alder', residentUuid: 'ada' };
  const answers = { '/property/alder/resident/ada/packages': packages, '/resident/unit': home };
  followDeviceSignals(showAtHome(<MyPackagesScreen />, { answers }));
  await screen.findByText('Fern & Field');
  packages.push({ id: '2', sender: { name: 'Paper Lantern Books' }, createTime: '2027-01-02' });
  await leaveAndReturn();
  expect(await screen.findByText('Paper Lantern Books')).toBeTruthy();
});

test('a link to a service of another home leads to the switch of homes', async () => {
  const answers = { '/front-end/unit-switcher': { units: [{ uuid: 'alder', inNetworkUnit: true }] } };
  showAtHome(<MyPackagesScreen />, { home: { inNetwork: false }, answers });
  expect(await screen.findByText('Not available at this home')).toBeTruthy();
  expect(await screen.findByRole('button', { name: 'Switch homes' })).toBeTruthy();
});

test('a resident whom the property doesn’t know yet isn’t told to try again', async () => {
  showAtHome(<MyPackagesScreen />, { home: { residentUuid: undefined } });
  expect(await screen.findByText('Your property doesn’t have you on file yet')).toBeTruthy();
});
