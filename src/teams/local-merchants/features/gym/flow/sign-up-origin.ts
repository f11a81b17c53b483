/*
 * Remembers in the store which club's page a sign-up started from, because the sign-up screen is
 * opened by name and gets no merchant passed along.
 */
import type { MerchantEntity } from '@core/features/merchants/types';
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

const slice = createSlice({
  name: 'gymSignUpOrigin',
  initialState: {} as { merchant?: MerchantEntity },
  reducers: {
    // Replaces the whole state, so an undefined payload forgets the earlier club.
    setSignUpOrigin: (_, { payload }: PayloadAction<MerchantEntity | undefined>) => ({ merchant: payload }),
  },
});

export const { setSignUpOrigin } = slice.actions;

const selectOrigin = registerSlice(slice, 'member');

/** The club's page that led to the sign-up, which suggests that club. */
export const selectSignUpMerchant = (state: Parameters<typeof selectOrigin>[0]) => selectOrigin(state).merchant;
