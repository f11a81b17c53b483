import { HomeTabNames, TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { isObject } from '@core/services/utilities/value-by-path';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { selectPLXFeatureFlags, useRemotePLXFlags } from './feature-flags';
import type { DisplayScreenPlacement } from './records';
import type { CompositeResult } from './requests';

export const PlxRankPollingStatus = {
  NOT_POLLED: 'NOT_POLLED',
  NOT_POLLED_RANKS_FINAL: 'NOT_POLLED_RANKS_FINAL',
  PENDING: 'PENDING',
  COMPLETED_RANKS_FINAL: 'COMPLETED_RANKS_FINAL',
  COMPLETED_RANKS_NOT_FINAL: 'COMPLETED_RANKS_NOT_FINAL',
} as const;
export type PlxRankPollingStatus = keyof typeof PlxRankPollingStatus;

export const COMPLETED_POLLING_STATUSES: readonly PlxRankPollingStatus[] = [
  'COMPLETED_RANKS_FINAL',
  'COMPLETED_RANKS_NOT_FINAL',
  'NOT_POLLED_RANKS_FINAL',
];

export const REF_BTN_VIS_VAR = '_ShowPollingRefreshButton';
export const RERANKED_OFFERS_VIS_VAR = '_ShowRerankedOffers';
export const POLLING_STATUS_VAR = '_PlxComponentsRankPollingStatus';
export const COMPONENTS_TO_POLL_VAR = '_PlxComponentsToPoll';

/** By `buildStateKey`. */
export type PlxPollingFlagsState = Record<string, unknown>;

type Statuses = Readonly<Record<string, PlxRankPollingStatus>>;

const TAB_OF_HOME = new Map<string, string>([
  [HomeTabNames.NeighborhoodHome, TabNames.ALL_NEIGHBORHOOD],
  [HomeTabNames.CatalogHome, TabNames.FOR_YOU],
]);

export function formatTagForScreenName(tag: string) {
  const name = TAB_OF_HOME.get(tag) ?? tag;
  return name.includes(' ') ? name.replace(/\s+/g, '_') : name;
}

export const FOR_YOU_TAB_NAME = formatTagForScreenName(TabNames.FOR_YOU);
export const ALL_TAB_NAME = formatTagForScreenName(TabNames.ALL_NEIGHBORHOOD);
export const DINING_TAB_NAME = formatTagForScreenName(TabNames.DINING);

export const buildStateKey = (tag: string, suffix: string) => `${formatTagForScreenName(tag)}${suffix}`;
export const buildComponentKey = (first: string, second: string) => `${first}${second}`;
export const getStateValue = (state: PlxPollingFlagsState, key: string) => state[key];
export { isObject as isValidObject };

const NONE = {};

const entryOf = (state: PlxPollingFlagsState, tag: string, suffix: string) =>
  tag ? getStateValue(state, buildStateKey(tag, suffix)) : undefined;

function recordOf(state: PlxPollingFlagsState, tag: string, suffix: string): Record<string, unknown> {
  const entry = entryOf(state, tag, suffix);
  return isObject(entry) ? entry : NONE;
}

interface RankReport {
  tag: string;
  componentKey: string;
  isFinal: boolean;
  /** Without it, a component whose ranks aren't final is neither polled nor offers a refresh. */
  canPoll: boolean;
}

const plxPollingFlags = createSlice({
  name: 'plxPollingFlags',
  initialState: {} as PlxPollingFlagsState,
  reducers: {
    /** A component has new results. Its screen offers a refresh for as long as any of its components isn't final. */
    ranksReceived(state, { payload: { tag, componentKey, isFinal, canPoll } }: PayloadAction<RankReport>) {
      const statuses = recordOf(state, tag, POLLING_STATUS_VAR);
      const wasPolled = statuses[componentKey] === PlxRankPollingStatus.PENDING;
      const finalStatus = wasPolled ? 'COMPLETED_RANKS_FINAL' : 'NOT_POLLED_RANKS_FINAL';
      const toPoll = { ...recordOf(state, tag, COMPONENTS_TO_POLL_VAR), [componentKey]: canPoll && !isFinal };
      const openStatus = canPoll ? 'PENDING' : 'NOT_POLLED';
      state[buildStateKey(tag, POLLING_STATUS_VAR)] = {
        ...statuses,
        [componentKey]: isFinal ? finalStatus : openStatus,
      };
      state[buildStateKey(tag, COMPONENTS_TO_POLL_VAR)] = toPoll;
      state[buildStateKey(tag, REF_BTN_VIS_VAR)] = Object.values(toPoll).includes(true);
      state[buildStateKey(tag, RERANKED_OFFERS_VIS_VAR)] = wasPolled && isFinal;
    },
    /** A component has left the screen. If it was still pending, it no longer asks for a refresh. */
    pollingEnded(state, { payload: { tag, componentKey } }: PayloadAction<Pick<RankReport, 'tag' | 'componentKey'>>) {
      const statuses = recordOf(state, tag, POLLING_STATUS_VAR);
      if (statuses[componentKey] !== PlxRankPollingStatus.PENDING) return;
      const toPoll = recordOf(state, tag, COMPONENTS_TO_POLL_VAR);
      statuses[componentKey] = PlxRankPollingStatus.COMPLETED_RANKS_NOT_FINAL;
      toPoll[componentKey] = false;
      state[buildStateKey(tag, REF_BTN_VIS_VAR)] = Object.values(toPoll).includes(true);
    },
  },
});

export const { ranksReceived, pollingEnded } = plxPollingFlags.actions;
export const plxPollingFlagsReducer = plxPollingFlags.reducer;
export const plxPollingFlagsSelector = registerSlice(plxPollingFlags, 'member');

type Selector<Value> = (state: RootState) => Value;

export const createSelectorCacheKey = (kind: string, ...args: string[]) => JSON.stringify([kind, ...args]);

const selectors = new Map<string, Selector<unknown>>();

/** Screens that ask with the same arguments share one selector. */
const shared =
  <Args extends string[], Value>(kind: string, create: (...args: Args) => Selector<Value>) =>
  (...args: Args) => {
    const key = createSelectorCacheKey(kind, ...args);
    if (!selectors.has(key)) selectors.set(key, create(...args));
    return selectors.get(key) as Selector<Value>;
  };

const statusesSelector = shared('rankStatusByScreen', (tag: string) =>
  createSelector([plxPollingFlagsSelector], (state) => recordOf(state, tag, POLLING_STATUS_VAR) as Statuses),
);

const shouldPollSelector = shared('shouldPoll', (tag: string, first: string, second: string) =>
  createSelector(
    [plxPollingFlagsSelector, selectPLXFeatureFlags],
    (state, flags) =>
      flags.ZORAV_CALLS_ENABLED &&
      recordOf(state, tag, COMPONENTS_TO_POLL_VAR)[buildComponentKey(first, second)] === true,
  ),
);

const flagSelector = (kind: string, suffix: string) =>
  shared(kind, (tag: string) =>
    createSelector([plxPollingFlagsSelector], (state) => entryOf(state, tag, suffix) === true),
  );

const showRerankedOffersSelector = flagSelector('showRerankedOffers', RERANKED_OFFERS_VIS_VAR);
export const createShowPollingRefreshButtonByScreenSelector = flagSelector('showPollingRefreshButton', REF_BTN_VIS_VAR);

export const createPlxRankStatusByComponentSelector = shared(
  'componentRankStatus',
  (tag: string, first: string, second: string) =>
    createSelector([statusesSelector(tag)], (statuses) => statuses[buildComponentKey(first, second)]),
);

export const createAllPlxRankStatusesAreDonePollingSelector = shared('allRankStatusesDonePolling', (tag: string) =>
  createSelector([statusesSelector(tag)], (statuses) => {
    const all = Object.values(statuses);
    return all.length > 0 && all.every((status) => COMPLETED_POLLING_STATUSES.includes(status));
  }),
);

export const createAtLeastOnePlxRankStatusDonePollingSuccessfullySelector = shared(
  'atLeastOneRankStatusDoneSuccessfully',
  (tag: string) =>
    createSelector([statusesSelector(tag)], (statuses) => Object.values(statuses).includes('COMPLETED_RANKS_FINAL')),
);

export const useShouldPoll = (tag: string, first: string, second: string) =>
  useSelector(shouldPollSelector(tag, first, second));

export const useRankStatus = (tag: string, first: string, second: string) =>
  useSelector(createPlxRankStatusByComponentSelector(tag, first, second));

export const useRankStatusByScreen = (tag: string) => useSelector(statusesSelector(tag));

export const useAllRankStatusesDonePolling = (tag: string) =>
  useSelector(createAllPlxRankStatusesAreDonePollingSelector(tag));

export const useAtLeastOneRankStatusDoneSuccessfully = (tag: string) =>
  useSelector(createAtLeastOnePlxRankStatusDonePollingSuccessfullySelector(tag));

export const useShowRerankedOffers = (tag: string) => useSelector(showRerankedOffersSelector(tag));

export const useShowPollingRefreshButton = (tag: string) =>
  useSelector(createShowPollingRefreshButtonByScreenSelector(tag));

/** Records whether a placement's latest results are final. */
export function useReportRankStatus(tag: string, placement?: DisplayScreenPlacement, results?: CompositeResult[]) {
  const dispatch = useAppDispatch();
  useRemotePLXFlags();
  const canPoll = useSelector(selectPLXFeatureFlags).ZORAV_CALLS_ENABLED;
  const componentKey = placement && buildComponentKey(placement.id, placement.recommendationModel?.name ?? '');
  const isFinal = results?.every(({ serviceDataStatus }) => serviceDataStatus !== 'PENDING');

  useEffect(() => {
    if (componentKey && isFinal !== undefined) dispatch(ranksReceived({ tag, componentKey, isFinal, canPoll }));
  }, [dispatch, tag, componentKey, isFinal, canPoll]);

  useEffect(() => {
    if (componentKey) return () => void dispatch(pollingEnded({ tag, componentKey }));
  }, [dispatch, tag, componentKey]);
}
