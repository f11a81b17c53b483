import {
  combineSlices,
  createDynamicMiddleware,
  type Middleware,
  type Reducer,
  type UnknownAction,
} from '@reduxjs/toolkit';
import type { RootState } from './slices';

/** Member data is cleared at logout. Device data stays. */
export type DataOwner = 'member' | 'device';

interface Slice<State> {
  reducerPath: string;
  reducer: Reducer<State>;
  getInitialState(): State;
}

interface QueryService {
  reducerPath: string;
  reducer: Reducer;
  middleware: Middleware;
  util: { resetApiState(): UnknownAction };
}

/** Shared by every store, so a registration reaches the app's store and those of tests alike. */
export const rootReducer = combineSlices();
export const queryMiddleware = createDynamicMiddleware();

const owners = new Map<string, DataOwner>();
const queryServices = new Map<string, QueryService>();
const queryServiceListeners = new Set<() => void>();

export const ownerOf = (sliceName: string) => owners.get(sliceName);
export const getQueryServices = () => queryServices.values();
export const onQueryServiceRegistered = (listener: () => void) => void queryServiceListeners.add(listener);

export function registerReducer(reducerPath: string, reducer: Reducer, owner: DataOwner) {
  owners.set(reducerPath, owner);
  // Hot reload registers a name again. Two slices with one name fail `scripts/jest/unique-names.test.ts`.
  rootReducer.inject({ reducerPath, reducer }, { overrideExisting: true });
}

/**
 * Adds a slice to the store and returns the selector of its state. Call it once, in the feature's `state.ts`.
 * The slice misses every action dispatched before that file loads; one that can't afford to belongs in `slices.ts`.
 */
export function registerSlice<State>(slice: Slice<State>, owner: DataOwner): (state: RootState) => State {
  registerReducer(slice.reducerPath, slice.reducer, owner);
  // The store has no entry for the slice until the next action.
  const initialState = slice.getInitialState();
  return (state) => {
    const stored = (state as Record<string, unknown>)[slice.reducerPath];
    return stored === undefined ? initialState : (stored as State);
  };
}

/** Adds a `createApi` service and its middleware to the store. Logout empties its cache. */
export function registerQueryService(service: QueryService) {
  queryServices.set(service.reducerPath, service);
  rootReducer.inject(service, { overrideExisting: true });
  queryMiddleware.addMiddleware(service.middleware);
  for (const listener of queryServiceListeners) listener();
}
