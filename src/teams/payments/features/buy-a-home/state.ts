import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { SearchArea, SearchPreferences } from './types';

/** What the member changed since the app started. It lies over the preferences in their buying profile. */
interface HomeSearchState {
  area?: SearchArea;
  edits?: SearchPreferences;
}

const homeSearchSlice = createSlice({
  name: 'homeSearch',
  initialState: {} as HomeSearchState,
  reducers: {
    setSearchArea(state, { payload }: PayloadAction<SearchArea>) {
      state.area = payload;
    },
    editSearchPreferences(state, { payload }: PayloadAction<SearchPreferences>) {
      state.edits = { ...state.edits, ...payload };
    },
  },
});

export const { setSearchArea, editSearchPreferences } = homeSearchSlice.actions;
export const selectHomeSearch = registerSlice(homeSearchSlice, 'member');
