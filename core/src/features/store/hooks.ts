import { authOf } from '@core/features/auth/state';
import { defaultSerializeQueryArgs } from '@reduxjs/toolkit/query/react';
import { shallowEqual, useDispatch, useSelector } from 'react-redux';
import type { AppDispatch } from './create-store';
import type { RootState } from './slices';

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

/** Redraws only when a field of the selected value has changed, not for every new record. */
export const useShallowEqualSelector = <T>(selector: (state: RootState) => T): T => useSelector(selector, shallowEqual);

/** For endpoints that must name a key function but want the usual key. */
export const serializeQueryArgs = defaultSerializeQueryArgs;

export const authSelector = authOf;
export const idTokenSelector = (state: RootState) => authOf(state).idToken;
export const accessTokenSelector = (state: RootState) => authOf(state).accessToken;
