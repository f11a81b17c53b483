import { connectionInfoReceived } from '@core/features/pay-rent/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { portalApi } from './requests';
import {
  buildConnectionRequest,
  checkUrl,
  getConnectionPhase,
  getPaymentToastTitle,
  isEligibleForPortal,
} from './rules';
import { useBillPayMutateConnection, useDeleteConnectionOnlyWhenVAccountVerified } from './use-connection';
import { useValidateSource } from './use-validate-source';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ loading: false }) }));

function render<Result>(hook: () => Result, fetcher: object) {
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { store, ...renderHook(hook, { wrapper }) };
}

test.each([
  ['accepted', async () => ({ data: { jobId: 'job' } }), 'job'],
  ['refused', () => Promise.reject(new Error('refused')), undefined],
])('the store never holds the password of a login that is %s', async (_, answer, jobId) => {
  const post = jest.fn(answer);
  const { store, result } = render(useBillPayMutateConnection, { post });
  const states: string[] = [];
  store.subscribe(() => states.push(JSON.stringify(store.getState())));
  await act(async () => {
    result.current.updatePortalURL({ portalUrl: 'portal.test', sourceGuid: '' });
    expect(await result.current.handleCreateConnection({ portalUsername: 'dev', portalCred: 'hunter-22' })).toBe(jobId);
  });
  expect(JSON.stringify(post.mock.calls)).toContain('hunter-22');
  expect([...states, JSON.stringify(store.getState())].join()).not.toContain('hunter-22');
});

test.each([
  ['reaches the chosen portal, although a poll finds no connection', true, 1],
  ['isn’t sent, if the answer fails to come', false, 0],
])('while the home is checked, a login %s', async (_, isAnswered, requests) => {
  const home = {
    uuid: 'home',
    inNetwork: false,
    lineOne: '163 Mill Street',
    city: 'Brooklyn',
    state: 'NY',
    zip: '11201',
  };
  const post = jest.fn(async () => ({ data: { jobId: 'job' } }));
  const get = async () => {
    store.dispatch(connectionInfoReceived({}));
    return isAnswered ? { data: home } : Promise.reject(new Error('offline'));
  };
  const { store, result } = render(useBillPayMutateConnection, { get, post });
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  await act(async () => {
    result.current.updatePortalURL({ portalUrl: 'portal.test', sourceGuid: '' });
    await result.current.handleCreateConnection({ portalUsername: 'dev', portalCred: 'hunter-22' });
  });
  const toPortal = expect.objectContaining({ body: expect.objectContaining({ url: 'portal.test' }) });
  expect(post.mock.calls).toEqual(Array(requests).fill([toPortal]));
});

test.each([
  [{ jobId: 'job' }, 'syncing'],
  [{ jobId: 'job', success: true }, 'ready'],
  [{ jobId: 'job', currentJob: 'EnsureConnection' }, 'connecting'],
  [{ jobId: 'job', currentJob: 'EnsureConnection', success: true }, 'ready'],
  [undefined, 'ready'],
])('a connection with the job %j is %s', async (jobInfo, phase) => {
  const { store } = render(() => null, { get: async () => ({ data: { portalUrl: 'portal.test', jobInfo } }) });
  const { data } = await store.dispatch(portalApi.endpoints.getUserConnectionInfo.initiate());
  expect(getConnectionPhase(data)).toBe(phase);
});

test.each([
  [true, 1],
  [false, 0],
  [undefined, 0],
])('with a virtual account verified: %s, skipping deletes %i connections', async (isVaccountVerified, deletions) => {
  const remove = jest.fn(async () => ({ data: {} }));
  const get = async () => ({ data: { portalUrl: 'portal.test', isVaccountVerified } });
  const { result } = render(useDeleteConnectionOnlyWhenVAccountVerified, { get, delete: remove });
  await act(() => result.current());
  expect(remove).toHaveBeenCalledTimes(deletions);
});

test('skipping leaves the portal of another home alone, to which the member has switched elsewhere', async () => {
  const remove = jest.fn(async () => ({ data: {} }));
  const get = async () => ({ data: { uuid: 'other', portalUrl: 'portal.test', isVaccountVerified: true } });
  const { store, result } = render(useDeleteConnectionOnlyWhenVAccountVerified, { get, delete: remove });
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: false }, 'home', undefined));
  await act(() => result.current());
  expect(remove).not.toHaveBeenCalled();
});

test.each([
  ['https://PayPal.me/rosa', true, { type: 'unsupported', category: 'VenmoOrPaypal' }],
  ['my.ZELK.test', true, { type: 'unsupported', category: 'Zelk' }],
  ['old.portal.test', true, { type: 'unsupported' }],
  ['portal.test', false, { type: 'unsupported' }],
  ['portal.test', true, { type: 'supported' }],
])('%s, accepted by the service: %s', (url, isAccepted, check) => {
  expect(checkUrl(url, isAccepted, ['OLD.portal'])).toEqual(check);
});

test.each([
  ['portal.test', { status: 422, code: 'INVALID_URL' }, 1],
  ['portal.test', { status: 503, code: 'DOWN' }, 0],
  ['portal.test', { status: 429, code: 'TOO_MANY_REQUESTS' }, 0],
  ['paypal.test', { status: 503, code: 'DOWN' }, 1],
])('%s, whose check failed with %j, is called unsupported %i times', async (url, failure, times) => {
  const onUnsupported = jest.fn();
  const post = () => Promise.reject(failure);
  const { result } = render(() => useValidateSource({ onSupported() {}, onUnsupported }), { post });
  await act(() => result.current.validateSource(url));
  expect(onUnsupported).toHaveBeenCalledTimes(times);
});

test.each([
  ['manual', { isUserWhitelisted: true }, false],
  ['billpay', { isUserBlocked: true }, true],
  ['other', { isUserWhitelisted: true }, true],
  [undefined, { isUserWhitelisted: true, isUserBlocked: true }, false],
  [undefined, undefined, false],
])('the variant %s with %j', (variant, info, isEligible) => {
  expect(isEligibleForPortal(variant, info)).toBe(isEligible);
});

test('a request leaves out empty parts of the address and an empty source', () => {
  const unit = { lineOne: '163 Mill Street ', name: '', city: 'Brooklyn', state: 'NY', zip: '11201' };
  expect(buildConnectionRequest({ portalUrl: ' portal.test ', sourceGuid: '' }, 'dev', unit)).toStrictEqual({
    url: 'portal.test',
    username: 'dev',
    address: '163 Mill Street, Brooklyn, NY, 11201',
  });
});

test.each([
  [
    { error: { code: 'INVALID_BANK_ACCOUNT', message: 'Closed account' }, customErrorMessage: 'Mine' },
    'Closed account',
  ],
  [{ error: { code: 'DB_DOWN', message: 'Stack trace' } }, 'Something went wrong. Please try again.'],
  [{ error: { code: 'OTHER_HOME', message: 'You moved', humanReadableMessage: true } }, 'You moved'],
  [{ error: { code: 'UNSUPPORTED_OPERATION', message: 'Update' } }, undefined],
  [{ customErrorMessage: 'Mine' }, 'Mine'],
])('the checkout’s toast for %j', (failure, title) => {
  expect(getPaymentToastTitle(failure)).toBe(title);
});

test.each([
  ['a portal that is gone already', {}, true],
  ['a portal that is still there', { portalUrl: 'portal.test' }, false],
])('a refused disconnect of %s', async (_, info, isGone) => {
  const refuse = () => Promise.reject({ status: 404, code: 'NO_PORTAL_CONNECTION' });
  const { result } = render(useBillPayMutateConnection, { get: async () => ({ data: info }), delete: refuse });
  expect(await act(() => result.current.handleDeleteConnection())).toBe(isGone);
});

test('a portal that can’t be disconnected for a reason that members may read', async () => {
  const refusal = { status: 409, code: 'BUSY', message: 'A payment is on its way.', humanReadableMessage: true };
  const fetcher = { get: async () => ({ data: { portalUrl: 'portal.test' } }), delete: () => Promise.reject(refusal) };
  const { result } = render(useBillPayMutateConnection, fetcher);
  await act(() => expect(result.current.handleDeleteConnection()).rejects.toMatchObject(refusal));
});
