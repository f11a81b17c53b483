import { useRetryFailed } from '@core/services/network/use-retry-failed';
import type { FeedActivity } from '@platform/activity-feeds/types';
import { useEffect, useState } from 'react';
import { useFeedsClient } from './access';

/** The posts of one member's own feed. */
export function useUserActivities(userFeedId: string | undefined, limit = 100) {
  const client = useFeedsClient();
  const [userActivities, setUserActivities] = useState<FeedActivity[]>([]);
  const [loading, setLoading] = useState(true);
  const [error, setError] = useState<unknown>();
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    if (!client || !userFeedId) return;
    let isCurrent = true;
    setLoading(true);
    client
      .getFeed('user', userFeedId, { limit })
      .then(
        ({ activities = [] }) => {
          if (!isCurrent) return;
          setUserActivities(activities);
          setError(undefined);
        },
        (failure) => {
          if (!isCurrent) return;
          console.warn('Failed to fetch user activities', failure);
          setError(failure);
        },
      )
      .finally(() => isCurrent && setLoading(false));
    return () => {
      isCurrent = false;
    };
  }, [client, userFeedId, limit, attempt]);

  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(error !== undefined, retry);

  return { userActivities, loading, error, retry };
}
