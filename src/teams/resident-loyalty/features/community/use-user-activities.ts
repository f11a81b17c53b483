import type { FeedActivity } from '@platform/activity-feeds/types';
import { useEffect, useState } from 'react';
import { useFeedsClient } from './access';

/** The posts of one member's own feed. */
export function useUserActivities(userFeedId: string | undefined, limit = 100) {
  const client = useFeedsClient();
  const [userActivities, setUserActivities] = useState<FeedActivity[]>([]);
  const [loading, setLoading] = useState(true);

  useEffect(() => {
    if (!client || !userFeedId) return;
    let isCurrent = true;
    setLoading(true);
    client
      .getFeed('user', userFeedId, { limit })
      .then(
        ({ activities = [] }) => isCurrent && setUserActivities(activities),
        (error) => isCurrent && console.warn('Failed to fetch user activities', error),
      )
      .finally(() => isCurrent && setLoading(false));
    return () => {
      isCurrent = false;
    };
  }, [client, userFeedId, limit]);

  return { userActivities, loading };
}
