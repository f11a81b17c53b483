import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { logoutUser } from './actions';
import type { TokenSet } from './types';

export interface AuthState extends TokenSet {
  /** False until the app has looked for a member; an empty slice does not yet mean that nobody is signed in. */
  isConfigured: boolean;
}

const initialState: AuthState = { isConfigured: false };

/** Belongs to the device: it forgets the tokens itself and stays configured, or signed-out tabs would load for ever. */
const auth = createSlice({
  name: 'auth',
  initialState,
  reducers: {
    setAuthTokens(state, { payload }: PayloadAction<TokenSet>) {
      state.idToken = payload.idToken;
      state.accessToken = payload.accessToken;
    },
    setIsConfigured(state, { payload }: PayloadAction<boolean>) {
      state.isConfigured = payload;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(logoutUser.fulfilled, ({ isConfigured }) => ({ isConfigured }));
  },
});

export const { setAuthTokens, setIsConfigured } = auth.actions;
export const authReducer = auth.reducer;

export interface AuthRoot {
  auth: AuthState;
}

export const authOf = (state: AuthRoot) => state.auth;
