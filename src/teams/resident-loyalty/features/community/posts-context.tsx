import type { JoinGroupResult } from '@core/features/community/types';
import { selectPropertyUuid } from '@core/features/residence/selectors';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import type { FeedRecord, LiveFeed } from '@platform/activity-feeds/types';
import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useFeedsAccess, useFeedsClient } from './access';
import { type JoinedFeed, keyOf, listGroups, POLLS_AND_SURVEYS_GROUP, toPendingGroup } from './groups';
import { useGetCommunityGroupRequestsQuery } from './requests';
import type { CommunityFeedGroup } from './types';

const MOST_GROUPS = 100;

interface CommunityPosts {
  /** The member's groups, from "All posts" to the polls, with those that wait for an approval. */
  feedGroupList: CommunityFeedGroup[];
  /** The building's other groups. Undefined until they have loaded. */
  otherGroups?: CommunityFeedGroup[];
  selectedGroup?: CommunityFeedGroup;
  selectGroup: (group: CommunityFeedGroup) => void;
  /** The feed that the feed view shows. */
  currentFeed?: LiveFeed;
  /** Takes a post out of what the member sees. */
  hideActivity: (activityId: string) => void;
  hiddenActivityIds: readonly string[];
  onGroupJoined: (result: JoinGroupResult) => void;
  reloadGroups: () => Promise<void>;
  haveGroupsFailed: boolean;
}

const CommunityPostsContext = createContext<CommunityPosts | undefined>(undefined);

export function useCommunityPostsContext(): CommunityPosts {
  const posts = use(CommunityPostsContext);
  if (!posts) throw new Error('useCommunityPostsContext needs a CommunityPostsProvider above it');
  return posts;
}

/** Opens the group's feed, and releases it when another takes its place. */
function useLiveFeed(group: CommunityFeedGroup | undefined, propertyUuid: string): LiveFeed | undefined {
  const client = useFeedsClient();
  const [feed, setFeed] = useState<LiveFeed>();
  const type = group?.type;
  const id = type === POLLS_AND_SURVEYS_GROUP.type ? propertyUuid : group?.id;
  useEffect(() => {
    if (!client || !type || !id) return;
    const opened = client.openFeed(type, id);
    setFeed(opened);
    void opened.load();
    return () => opened.release();
  }, [client, type, id]);
  return feed;
}

/** What the feed view shares with the other community screens. */
export function CommunityPostsProvider({ children }: { children: ReactNode }) {
  const client = useFeedsClient();
  const userId = useFeedsAccess()?.userId ?? '';
  const propertyUuid = useSelector(selectPropertyUuid) ?? '';
  const {
    currentData: requests = [],
    isLoading: areRequestsLoading,
    refetch: reloadRequests,
  } = useGetCommunityGroupRequestsQuery(propertyUuid, { skip: !propertyUuid, refetchOnMountOrArgChange: true });
  const [feeds, setFeeds] = useState<FeedRecord[]>();
  const [haveGroupsFailed, setHaveGroupsFailed] = useState(false);
  const [joinedFeeds, setJoinedFeeds] = useState<JoinedFeed[]>([]);
  const [selectedKey, setSelectedKey] = useState<string>();
  const [hiddenActivityIds, setHiddenActivityIds] = useState<string[]>([]);

  async function loadFeeds() {
    if (!client || !propertyUuid) return;
    try {
      const filter = { filter_tags: [`propertyUuid:${propertyUuid}`] };
      const answer = await client.queryFeeds({ filter, limit: MOST_GROUPS });
      setFeeds(answer.feeds);
      setHaveGroupsFailed(false);
    } catch (error) {
      console.warn('Failed to fetch feed groups', error);
      setHaveGroupsFailed(true);
    }
  }

  useEffect(() => {
    void loadFeeds();
    return client?.onFeedsChanged(() => {
      void loadFeeds();
      void reloadRequests();
    });
  }, [client, propertyUuid]);
  useRetryFailed(haveGroupsFailed, () => void loadFeeds());

  const { feedGroupList, otherGroups } = listGroups({
    feeds: feeds ?? [],
    joinedFeeds,
    furtherGroups: requests.map(toPendingGroup),
    userId,
    propertyUuid,
  });
  const areGroupsLoading = areRequestsLoading || (!feeds && !haveGroupsFailed);
  const requestedIds = requests.map(({ feedId }) => feedId);
  const selectedGroup = feedGroupList.find((group) => keyOf(group) === selectedKey) ?? feedGroupList[0];
  const currentFeed = useLiveFeed(selectedGroup, propertyUuid);

  return (
    <CommunityPostsContext
      value={{
        // The polls come last, and the groups would take their place under the finger.
        feedGroupList: areGroupsLoading ? feedGroupList.slice(0, 1) : feedGroupList,
        otherGroups: feeds && otherGroups.filter(({ id }) => !requestedIds.includes(id)),
        selectedGroup,
        selectGroup: (group) => setSelectedKey(keyOf(group)),
        currentFeed,
        hideActivity: (activityId) => setHiddenActivityIds((ids) => [...ids, activityId]),
        hiddenActivityIds,
        onGroupJoined: (result) => {
          if (result.status === 'member') setJoinedFeeds((joined) => [...joined, result]);
        },
        reloadGroups: async () => {
          await Promise.all([loadFeeds(), reloadRequests()]);
        },
        haveGroupsFailed,
      }}
    >
      {children}
    </CommunityPostsContext>
  );
}
