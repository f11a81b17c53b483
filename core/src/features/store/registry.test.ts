import { logoutUser } from '@core/features/auth/actions';
import { createAsyncThunk, createSlice } from '@reduxjs/toolkit';
import { createApi } from '@reduxjs/toolkit/query';
import { createAppStore } from './create-store';
import { type DataOwner, registerQueryService, registerSlice } from './registry';
import type { ThunkExtra } from './thunk-extra';

const newStore = () => createAppStore({ handleError: () => {} } as unknown as ThunkExtra);

function loadFeature(name: string, owner: DataOwner) {
  const fetchSeats = createAsyncThunk(`${name}/fetchSeats`, (response: Promise<number>) => response);
  const slice = createSlice({
    name,
    initialState: () => ({ seats: 0 }),
    reducers: {},
    extraReducers: (builder) => builder.addCase(fetchSeats.fulfilled, (_, { payload }) => ({ seats: payload })),
  });
  return { fetchSeats, select: registerSlice(slice, owner) };
}

test('a slice has a stable initial state before any action, and its own state in each store', async () => {
  const earlier = newStore();
  const { fetchSeats, select } = loadFeature('booking', 'member');
  const later = newStore();

  expect(select(earlier.getState())).toEqual({ seats: 0 });
  expect(select(earlier.getState())).toBe(select(earlier.getState()));

  await earlier.dispatch(fetchSeats(Promise.resolve(2)));
  expect([earlier, later].map((store) => select(store.getState()).seats)).toEqual([2, 0]);
});

test.each<[DataOwner, afterLogout: number, afterLateResponse: number]>([
  ['member', 0, 0],
  ['device', 2, 3],
])('%s data is %i after logout and %i after a late response', async (owner, afterLogout, afterLateResponse) => {
  const { dispatch, getState } = newStore();
  const { fetchSeats, select } = loadFeature(`${owner}Booking`, owner);
  await dispatch(fetchSeats(Promise.resolve(2)));
  let respond = (_seats: number) => {};
  const request = dispatch(
    fetchSeats(
      new Promise((resolve) => {
        respond = resolve;
      }),
    ),
  );

  await dispatch(logoutUser());
  expect(select(getState()).seats).toBe(afterLogout);

  respond(3);
  await request;
  expect(select(getState()).seats).toBe(afterLateResponse);
});

test('a query service registered late fetches, refetches by tag and is emptied at logout', async () => {
  const { dispatch, getState } = newStore();
  let calls = 0;
  const api = createApi({
    reducerPath: 'seatsApi',
    baseQuery: () => ({ data: ++calls }),
    tagTypes: ['Seats'],
    endpoints: (build) => ({ getSeats: build.query<number, void>({ query: () => '', providesTags: ['Seats'] }) }),
  });
  const cached = () => api.endpoints.getSeats.select()(getState() as never).data;

  registerQueryService(api);
  expect(getState()).toHaveProperty('seatsApi');

  await dispatch(api.endpoints.getSeats.initiate());
  dispatch(api.util.invalidateTags(['Seats']));
  await new Promise((resolve) => setTimeout(resolve));
  expect(cached()).toBe(2);

  await dispatch(logoutUser());
  expect(cached()).toBeUndefined();
});
