import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface TabRecord {
  id: string;
  name: string;
}

export interface TabEntry {
  tab: TabRecord;
}

/** One list per content group, in display order. */
export type ActiveTabs = Record<string, readonly TabEntry[]>;

interface NavigationTabsState {
  currentNavTab?: string;
  isNavigationTabPressed: boolean;
  activeTabs: ActiveTabs;
}

const initialState: NavigationTabsState = { isNavigationTabPressed: false, activeTabs: {} };

const slice = createSlice({
  name: 'navigationTabs',
  initialState,
  reducers: {
    setCurrentNavTab(state, { payload }: PayloadAction<string | undefined>) {
      state.currentNavTab = payload;
    },
    setIsNavigationTabPressed(state, { payload }: PayloadAction<boolean>) {
      state.isNavigationTabPressed = payload;
    },
    setActiveTabs(state, { payload }: PayloadAction<ActiveTabs>) {
      state.activeTabs = payload as typeof state.activeTabs;
    },
  },
});

export const navigationTabsReducer = slice.reducer;
export const { setCurrentNavTab, setIsNavigationTabPressed, setActiveTabs } = slice.actions;

interface Root {
  navigationTabs: NavigationTabsState;
}

export const selectCurrentNavTab = (state: Root) => state.navigationTabs.currentNavTab;
export const selectActiveTabs = (state: Root): ActiveTabs => state.navigationTabs.activeTabs;

/** The record of a tab; of two groups that carry it, the first one's. */
export function findTabDataById(tabId: string, activeTabs: ActiveTabs): TabRecord | null {
  for (const entries of Object.values(activeTabs)) {
    const entry = entries.find(({ tab }) => tab.id === tabId);
    if (entry) return entry.tab;
  }
  return null;
}

export const getTabDataById = (state: Root, tabId: string) => findTabDataById(tabId, selectActiveTabs(state));
