import { createFlowStack } from '@app/navigation/flow-stack';
import { ServicePage } from '../../../parts/service-page';
import { FeedsClientProvider } from '../access';
import { CommunityPostsProvider } from '../posts-context';
import { CommunityFeedScreen } from './CommunityFeedScreen';
import { FeedDetailScreen } from './FeedDetailScreen';
import { ProfileScreen } from './ProfileScreen';

const CommunityScreens = createFlowStack({
  CommunityPostsFeed: CommunityFeedScreen,
  CommunityPostDetail: FeedDetailScreen,
  CommunityPostProfile: ProfileScreen,
});

/** The community of the member's building. Its screens share one connection to the feed. */
export default function CommunityPostsStack() {
  return (
    <ServicePage>
      <FeedsClientProvider>
        <CommunityPostsProvider>
          <CommunityScreens />
        </CommunityPostsProvider>
      </FeedsClientProvider>
    </ServicePage>
  );
}
