import type { FeedActivity, LiveActivity, LiveHandle } from '@platform/activity-feeds/types';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useFeedsClient } from './access';

const nothing = () => () => {};

/** The current state of a live handle, drawn again at every change. */
export function useLiveState<State>(handle: LiveHandle<State>): State;
export function useLiveState<State>(handle?: LiveHandle<State>): State | undefined;
export function useLiveState<State>(handle?: LiveHandle<State>): State | undefined {
  return useSyncExternalStore(handle?.subscribe ?? nothing, () => handle?.getState());
}

/** A live handle on one post, released when the screen closes or shows another. */
export function useLiveActivity(activityId: string | undefined, seed?: FeedActivity): LiveActivity | undefined {
  const client = useFeedsClient();
  const [handle, setHandle] = useState<LiveActivity>();
  useEffect(() => {
    if (!client || !activityId) return;
    // A client with renewed access goes on from what the former one knew.
    const known = handle?.getState().activity;
    const opened = client.openActivity(activityId, known?.id === activityId ? known : seed);
    setHandle(opened);
    return () => {
      opened.release();
      setHandle(undefined);
    };
  }, [client, activityId]);
  return handle;
}
