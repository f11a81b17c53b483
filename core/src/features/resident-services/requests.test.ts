import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { residentialApi } from './requests';

const { getAwayNotices, createAwayNotice, deleteAwayNotice, deleteGuestAuthorization } = residentialApi.endpoints;
const home = { propertyUuid: 'alder', residentUuid: 'ada' };

test.each<[string, () => unknown, object]>([
  [
    'an away notice',
    () => deleteAwayNotice.initiate({ ...home, noteId: 'it' }),
    { startDate: '2027-01-01', endDate: '2027-01-03' },
  ],
  [
    'a guest',
    () => deleteGuestAuthorization.initiate({ ...home, guestId: 'it' }),
    { accessStartDate: '2027-01-01', accessEndDate: '2027-01-03' },
  ],
])('removing %s has failed only if the record may still be there', async (_, remove, record) => {
  const notFound = { isAxiosError: true, response: { status: 404, data: {} } };
  const other = { ...record, id: 'other' };
  for (const [held, isRemoved] of [
    [[other, { ...record, id: 'it' }], false],
    [[other, { id: 'unreadable' }], false],
    [[other], true],
  ]) {
    const fetcher = { get: async () => ({ data: held }), delete: () => Promise.reject(notFound) };
    const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
    const { error } = (await dispatch(remove() as never)) as { error?: unknown };
    expect(error === undefined).toBe(isRemoved);
  }
});

test('away notices show a change at once, also when they can’t be read again', async () => {
  const [old, added] = ['old', 'added'].map((id) => ({ id, startDate: '2027-01-01', endDate: '2027-01-03' }));
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: [old] })
    .mockRejectedValue(new Error('No connection'));
  const fetcher = { get, post: async () => ({ data: added }), delete: async () => ({ data: null }) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const listedIds = () =>
    getAwayNotices
      .select(home)(getState() as never)
      .data?.map(({ id }) => id);
  await dispatch(getAwayNotices.initiate(home) as never);
  await dispatch(createAwayNotice.initiate({ ...home, data: {} as never, headers: {} as never }) as never);
  expect(listedIds()).toEqual(['added', 'old']);
  await dispatch(deleteAwayNotice.initiate({ ...home, noteId: 'old' }) as never);
  expect(listedIds()).toEqual(['added']);
});
