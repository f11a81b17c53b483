import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useEffect, useRef } from 'react';
import { useSelector, useStore } from 'react-redux';
import { useIsConciergeConfigured } from '../provider/config';
import type { ConciergeDispatch } from '../service/api';
import { assistantApi, useGetSuggestedPromptsQuery } from '../service/assistant-api';
import { watchSession } from '../service/memory';
import { type SuggestedPromptKey, selectSuggestedPrompts, setSuggestedPrompts, suggestedPromptKeys } from '../state';

export const suggestedPromptConfig = {
  newChat: { count: 5, shouldPrefetch: true },
  interstitial: { count: 7, shouldPrefetch: true },
};

const { getSuggestedPrompts } = assistantApi.endpoints;
const selectSharedEntry = getSuggestedPrompts.select();

/** An entry that is being fetched again still holds its last answer. */
export function selectCachedPrompts(state: unknown) {
  const { data } = selectSharedEntry(state as Parameters<typeof selectSharedEntry>[0]);
  return data?.prompts.length ? data.prompts : undefined;
}

interface Refresh {
  key: SuggestedPromptKey;
  dispatch: ConciergeDispatch;
  getState: () => unknown;
  forceFetch?: boolean;
}

export async function refreshSuggestedPrompts({ key, dispatch, getState, forceFetch }: Refresh): Promise<void> {
  const isSameSession = watchSession();
  let prompts = selectCachedPrompts(getState());
  if (prompts) dispatch(assistantApi.util.invalidateTags(['SuggestedPrompts']));
  else {
    if (!forceFetch) return;
    dispatch(setSuggestedPrompts({ key, prompts: null }));
    const { data } = await dispatch(getSuggestedPrompts.initiate({ _uncached: Date.now() }, { subscribe: false }));
    prompts = data?.prompts ?? [];
  }
  if (isSameSession())
    dispatch(setSuggestedPrompts({ key, prompts: prompts.slice(0, suggestedPromptConfig[key].count) }));
}

export function useSubscribeSuggestedPrompts(): void {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const { isSuccess } = useGetSuggestedPromptsQuery(undefined, { skip: !useIsConciergeConfigured() });
  const hasPrefetched = useRef(false);
  useEffect(() => {
    if (!isSuccess || hasPrefetched.current) return;
    hasPrefetched.current = true;
    for (const key of suggestedPromptKeys) {
      if (suggestedPromptConfig[key].shouldPrefetch)
        void refreshSuggestedPrompts({ key, dispatch, getState, forceFetch: true });
    }
  }, [isSuccess, dispatch, getState]);
}

export function useSuggestedPrompts(key: SuggestedPromptKey, { refreshOnMount = false } = {}) {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const prompts = useSelector(selectSuggestedPrompts(key));
  useEffect(() => {
    if (refreshOnMount) void refreshSuggestedPrompts({ key, dispatch, getState });
  }, [key, refreshOnMount, dispatch, getState]);
  const refresh = ({ forceFetch = false } = {}) => refreshSuggestedPrompts({ key, dispatch, getState, forceFetch });
  return { prompts, refresh };
}
