import { logoutUser } from '@core/features/auth/actions';
import { clearStore } from '@core/features/store/clear-store';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

const initialState = {
  /** The member's profile is being fetched. */
  getUser: false,
  /** The member's property information is being fetched. */
  propertyInfo: false,
};

export type UIState = typeof initialState;

const ui = createSlice({
  name: 'ui',
  initialState,
  reducers: {
    setLoading(state, { payload }: PayloadAction<{ type: string; value: boolean }>) {
      if (Object.hasOwn(initialState, payload.type)) state[payload.type as keyof UIState] = payload.value;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(logoutUser.fulfilled, () => initialState).addCase(clearStore, () => initialState);
  },
});

export const { setLoading } = ui.actions;
export const uiReducer = ui.reducer;

interface UIRoot {
  ui: UIState;
}

export const selectUI = (state: UIRoot) => state.ui;
export const selectIsGetUserLoading = (state: UIRoot) => state.ui.getUser;
export const selectIsPropertyInfoLoading = (state: UIRoot) => state.ui.propertyInfo;
