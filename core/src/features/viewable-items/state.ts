import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface ViewableItemsState {
  /** True while a campaign is on screen, false once it has been. */
  viewableCampaignIds: Record<string, boolean>;
}

const initialState: ViewableItemsState = { viewableCampaignIds: {} };

const viewableItems = createSlice({
  name: 'viewableItems',
  initialState,
  reducers: {
    updateViewableCampaigns({ viewableCampaignIds }, { payload: visible }: PayloadAction<string[]>) {
      for (const id of [...Object.keys(viewableCampaignIds), ...visible]) {
        viewableCampaignIds[id] = visible.includes(id);
      }
    },
  },
});

export const { updateViewableCampaigns } = viewableItems.actions;

const selectViewableItems = registerSlice(viewableItems, 'device');

export const viewableCampaignIdsSelector = (state: RootState) => selectViewableItems(state).viewableCampaignIds;
