import { logoutUser } from '@core/features/auth/actions';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { connectOONUnit, connectToUnitV2, getAllUnits } from './actions';
import { connectUnitToUser } from './locked-actions';
import { findCurrentUnit, hasDuplicateDefaultUnits, inPathParam, modifyUnitsResponse } from './rules';
import { selectUnitConnection } from './state';

function setUp(answer: (url: string) => unknown) {
  const send = jest.fn(async ({ url }: FetcherRequest) => ({ data: await answer(url) }));
  const extra = { fetcher: { get: send, post: send }, handleError: () => {} } as unknown as ThunkExtra;
  return { send, store: createAppStore(extra) };
}

test('no value can turn a path into another one', async () => {
  expect(inPathParam('/unit/{id}/connect', { id: '../user?x=$&' })).toBe('/unit/..%2Fuser%3Fx%3D%24%26/connect');
  const { send, store } = setUp(() => ({}));
  for (const residentId of ['.', '..', undefined]) {
    expect((await store.dispatch(connectUnitToUser({ residentId }))).meta.requestStatus).toBe('rejected');
  }
  expect(send).not.toHaveBeenCalled();
  expect(store.getState().residence.isCurrentlyConnectingToNewUnit).toBe(false);
});

test('the list survives a failed masked look-up and keeps its identity when nothing changed', async () => {
  const { store } = setUp((url) => {
    if (url === '/units/masked') throw new Error('down');
    return {
      units: [
        { uuid: 'rental', residentId: 'resident' },
        { uuid: 'loan', inNetworkUnit: true, isMortgage: true },
      ],
    };
  });
  await store.dispatch(getAllUnits());
  const first = selectUnitConnection(store.getState());
  expect([first.units.length, first.inNetworkUnits.length, first.outOfNetworkUnits.length]).toEqual([2, 1, 0]);
  await store.dispatch(getAllUnits());
  expect(selectUnitConnection(store.getState()).units).toBe(first.units);
});

test.each([
  ['written as null is empty', null, false],
  ['without a readable home has failed, for the member isn’t without one', [{ address: '48 Alder Court' }], true],
])('a list of homes %s', async (_, units, hasFailed) => {
  const { store } = setUp(() => ({ units, maskedUnits: null, shouldPresentSwitcherToUser: false }));
  await store.dispatch(getAllUnits());
  const { unitsFetchFailed, hasLoadedUnits } = selectUnitConnection(store.getState());
  expect([unitsFetchFailed, hasLoadedUnits]).toEqual([hasFailed, !hasFailed]);
});

test('a slow load of the former home cannot overwrite the new one', async () => {
  let release = () => {};
  const slow = new Promise((resolve) => {
    release = () => resolve({ uuid: 'former', inNetwork: true });
  });
  let loads = 0;
  const { store } = setUp((url) => {
    if (url !== '/resident/unit') return { units: [], maskedUnits: [] };
    return ++loads === 1 ? slow : { uuid: 'new', inNetwork: true };
  });
  const load = store.dispatch(getCurrentUnitAndDetails());
  await new Promise((resolve) => setTimeout(resolve));
  await store.dispatch(connectToUnitV2({ unitUuid: 'new' }));
  release();
  await load;
  expect(selectUnitUuid(store.getState())).toBe('new');
});

test('of two homes that are chosen on a slow line, the later one stays', async () => {
  const held: (() => void)[] = [];
  let current = 'first';
  const { store } = setUp((url) => {
    const [, , chosen] = url.match(/^\/(unit|resident)\/(\w+)\/connect$/) ?? [];
    if (!chosen) return url === '/resident/unit' ? { uuid: current, inNetwork: true } : { units: [], maskedUnits: [] };
    return new Promise<void>((resolve) => {
      held.push(() => {
        current = chosen;
        resolve();
      });
    });
  });
  const choices = ['second', 'third'].map((unitUuid) => store.dispatch(connectToUnitV2({ unitUuid })));
  // The latest request that is on its way is answered first.
  for (let turn = 0; turn < 4; turn += 1) {
    await new Promise((resolve) => setTimeout(resolve));
    held.pop()?.();
  }
  await Promise.all(choices);
  expect([current, selectUnitUuid(store.getState())]).toEqual(['third', 'third']);
});

test('a home that was removed on another device leaves the list when the member can’t switch to it', async () => {
  let units = [{ uuid: 'first' }, { uuid: 'second' }];
  const { store } = setUp((url) => {
    if (url.endsWith('/connect')) throw { isAxiosError: true, response: { status: 404 } };
    return { units, maskedUnits: [] };
  });
  await store.dispatch(getAllUnits());
  units = [{ uuid: 'first' }];
  await store.dispatch(connectToUnitV2({ unitUuid: 'second' }));
  await new Promise((resolve) => setTimeout(resolve));
  expect(selectUnitConnection(store.getState()).units).toMatchObject(units);
});

test.each<[string, (store: ReturnType<typeof createAppStore>, home: string) => Promise<unknown>]>([
  ['switched to', (store, unitUuid) => store.dispatch(connectToUnitV2({ unitUuid }))],
  ['added', (store, residentId) => store.dispatch(connectUnitToUser({ residentId }))],
])('a home that waits to be %s when the member signs out isn’t sent for the next one', async (_, choose) => {
  let answerFirst = () => {};
  const first = new Promise<void>((resolve) => (answerFirst = resolve));
  const { send, store } = setUp((url) => (url.includes('/first/') ? first : { units: [], maskedUnits: [] }));
  const choices = ['first', 'second'].map((home) => choose(store, home));
  await store.dispatch(logoutUser());
  answerFirst();
  await Promise.all(choices);
  expect(send.mock.calls.filter(([{ url }]) => url.includes('/second/'))).toEqual([]);
});

test.each([
  ['that home is there', { googlePlaceId: 'place' }, 'fulfilled'],
  ['another is', { googlePlaceId: 'other' }, 'rejected'],
  ['the address has only the home with its mortgage', { googlePlaceId: 'place', isMortgage: true }, 'rejected'],
])('where adding a home fails and %s, the outcome is told as it is', async (_, current, outcome) => {
  const { store } = setUp((url) => {
    if (url === '/property/out-of-network-unit') throw new Error('connection lost');
    return url === '/resident/unit' ? { uuid: 'home', loanUuid: 'loan', ...current } : { units: [], maskedUnits: [] };
  });
  const added = await store.dispatch(connectOONUnit({ googlePlaceId: 'place' }));
  expect(added.meta.requestStatus).toBe(outcome);
});

test('duplicates are found by address or by lease', () => {
  const one = { uuid: 'a', address: '1 Elm', unitName: '2', leaseId: 'x', inNetworkUnit: true };
  const twin = { ...one, uuid: 'b', leaseId: 'y' };
  expect(modifyUnitsResponse([one, twin]).map(({ isDuplicate }) => isDuplicate)).toEqual([true, true]);
  expect(modifyUnitsResponse([one, twin], true).some(({ isDuplicate }) => isDuplicate)).toBe(false);
  expect(hasDuplicateDefaultUnits([one, { uuid: 'c', leaseId: 'x' }], one)).toBe(true);
  expect(hasDuplicateDefaultUnits([one, { uuid: 'c', leaseId: 'y' }], one)).toBe(false);
});

test.each([
  ['the member’s own record of it', { uuid: 'a', residentId: '2' }, '2'],
  ['its first record, where none is the member’s', { uuid: 'a', residentId: '9' }, '1'],
  ['the default, before the home is known', undefined, '3'],
])('of a unit with several records, the current home is %s', (_, home, expected) => {
  const units = [
    { uuid: 'a', residentId: '1' },
    { uuid: 'a', residentId: '2' },
    { uuid: 'b', residentId: '3', defaultConnection: true },
  ];
  expect(findCurrentUnit(units, home)?.residentId).toBe(expected);
});
