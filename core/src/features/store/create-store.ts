import { logoutUser } from '@core/features/auth/actions';
import { groupsFollowIdToken } from '@core/features/user/groups-follow-id-token';
import { storedMemberCopies } from '@core/features/user/stored-copies';
import { combineReducers, configureStore, type Middleware, type Reducer, type UnknownAction } from '@reduxjs/toolkit';
import { dropLateAnswers } from './late-answers';
import { deviceSlices, memberSlices, queryServices, type RootState } from './slices';
import type { ThunkExtra } from './thunk-extra';

interface QueryService {
  reducerPath: string;
  reducer: Reducer;
  middleware: Middleware;
  util: { resetApiState: () => UnknownAction };
}

/** What the layers above add to the store. */
export interface MoreOfTheStore {
  memberSlices?: Record<string, Reducer>;
  deviceSlices?: Record<string, Reducer>;
  queryServices?: QueryService[];
  middleware?: Middleware[];
}

/** A new slice is cleared at logout unless it was listed as the device's. */
function clearedAtLogout(reducer: Reducer<RootState>, memberKeys: string[]): Reducer<RootState> {
  return (state, action) => {
    if (!state || !logoutUser.fulfilled.match(action)) return reducer(state, action);
    const kept = Object.entries(state).filter(([key]) => !memberKeys.includes(key));
    return reducer(Object.fromEntries(kept) as unknown as RootState, action);
  };
}

/** Cached answers belong to the member as well, and screens that are still open must ask again. */
const emptyQueriesAtLogout =
  (services: QueryService[]): Middleware =>
  ({ dispatch }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (logoutUser.fulfilled.match(action)) {
      for (const service of services) dispatch(service.util.resetApiState());
    }
    return result;
  };

export function createAppStore(extra: ThunkExtra, preloadedState: Partial<RootState> = {}, more: MoreOfTheStore = {}) {
  const services = [...queryServices, ...(more.queryServices ?? [])] as QueryService[];
  const ofMember = { ...memberSlices, ...more.memberSlices };
  const reducer = combineReducers({
    ...ofMember,
    ...deviceSlices,
    ...more.deviceSlices,
    ...Object.fromEntries(services.map((service) => [service.reducerPath, service.reducer])),
  }) as unknown as Reducer<RootState>;

  return configureStore({
    reducer: clearedAtLogout(reducer, Object.keys(ofMember)),
    preloadedState: preloadedState as RootState,
    middleware: (defaults) =>
      defaults({
        thunk: { extraArgument: extra },
        serializableCheck: false,
        // It runs in development only, where a busy machine is no news.
        immutableCheck: { warnAfter: 1000 },
      }).concat([
        dropLateAnswers,
        emptyQueriesAtLogout(services),
        storedMemberCopies as Middleware,
        groupsFollowIdToken,
        ...(more.middleware ?? []),
        ...services.map((service) => service.middleware),
      ]),
    enhancers: (defaults) => defaults({ autoBatch: { type: 'tick' } }),
  });
}

export type AppStore = ReturnType<typeof createAppStore>;
export type AppDispatch = AppStore['dispatch'];
