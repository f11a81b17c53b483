import { logoutUser } from '@core/features/auth/actions';
import { withHomeCheck } from '@core/features/residence/recheck-home';
import { groupsFollowIdToken } from '@core/features/user/groups-follow-id-token';
import { storedMemberCopies } from '@core/features/user/stored-copies';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { configureStore, type Middleware, type Reducer } from '@reduxjs/toolkit';
import { dropLateAnswers } from './late-answers';
import {
  getQueryServices,
  onQueryServiceRegistered,
  ownerOf,
  queryMiddleware,
  registerQueryService,
  registerReducer,
  rootReducer,
} from './registry';
import { deviceSlices, memberSlices, type RootState } from './slices';
import type { ThunkExtra } from './thunk-extra';

for (const [name, reducer] of Object.entries(memberSlices)) registerReducer(name, reducer, 'member');
for (const [name, reducer] of Object.entries(deviceSlices)) registerReducer(name, reducer, 'device');
registerQueryService(zelkApiSlice);

const withoutMemberData = (state: object) =>
  Object.fromEntries(Object.entries(state).filter(([name]) => ownerOf(name) !== 'member'));

const reducer: Reducer<RootState> = (state, action) =>
  rootReducer(state && logoutUser.fulfilled.match(action) ? withoutMemberData(state) : state, action) as RootState;

/** Cached responses are member data too, and screens that are still open must fetch again. */
const emptyQueriesAtLogout: Middleware =
  ({ dispatch }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (logoutUser.fulfilled.match(action)) {
      for (const service of getQueryServices()) dispatch(service.util.resetApiState());
    }
    return result;
  };

export function createAppStore(
  extra: ThunkExtra,
  preloadedState: Partial<RootState> = {},
  { middleware = [] }: { middleware?: Middleware[] } = {},
) {
  const store = configureStore({
    reducer,
    preloadedState: preloadedState as RootState,
    middleware: (defaults) =>
      defaults({
        thunk: { extraArgument: { ...extra, fetcher: withHomeCheck(extra) } },
        serializableCheck: false,
        // Runs in development only, where a slow check just means a busy machine.
        immutableCheck: { warnAfter: 1000 },
      }).concat([
        dropLateAnswers,
        emptyQueriesAtLogout,
        storedMemberCopies as Middleware,
        groupsFollowIdToken,
        ...middleware,
        queryMiddleware.middleware as Middleware,
      ]),
    enhancers: (defaults) => defaults({ autoBatch: { type: 'tick' } }),
  });
  // Query hooks expect their service's state on the first render, and any action creates it.
  onQueryServiceRegistered(() => store.dispatch({ type: 'store/queryServiceRegistered' }));
  return store;
}

export type AppStore = ReturnType<typeof createAppStore>;
export type AppDispatch = AppStore['dispatch'];
