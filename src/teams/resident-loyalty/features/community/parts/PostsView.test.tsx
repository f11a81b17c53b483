import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createLiveState } from '@platform/activity-feeds/live-state';
import type { FeedRecord, FeedState } from '@platform/activity-feeds/types';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { toFeedGroup } from '../groups';
import type { CommunityFeedGroup } from '../types';
import { PostsView } from './PostsView';

const POSTS = [{ id: 'first' }] as FeedState['activities'];
const loadMore = jest.fn();
const mockFeed = {
  ...createLiveState<FeedState>({ activities: POSTS, hasMore: true, isLoading: true, hasFailed: false }),
  load: jest.fn(),
  loadMore,
};
let mockSelectedGroup: CommunityFeedGroup | undefined;
jest.mock('../posts-context', () => ({
  useCommunityPostsContext: () => ({
    currentFeed: mockFeed,
    feedGroupList: [],
    hiddenActivityIds: [],
    selectedGroup: mockSelectedGroup,
  }),
}));
jest.mock('./ActivityFeedItem', () => ({ ActivityFeedItem: () => null }));

const showPosts = () =>
  render(
    <ThemeProvider>
      <NavigationContainer>
        <PostsView openCreatePostSheet={() => {}} />
      </NavigationContainer>
    </ThemeProvider>,
  );

test.each([
  [{ member_count: 12 }, '12 members'],
  [{}, 'About this group'],
])('a group of the member is never said to have no members: %p', (count, title) => {
  mockSelectedGroup = toFeedGroup({ group: 'pets', id: 'dogs', name: 'Dog owners', ...count } as FeedRecord);
  showPosts();
  screen.getByText(title);
});

test('the posts end with what became of the older ones', () => {
  mockSelectedGroup = undefined;
  showPosts();
  screen.getByRole('progressbar', { name: 'Loading posts' });

  act(() => mockFeed.set({ activities: POSTS, hasMore: true, isLoading: false, hasFailed: true }));
  screen.getByText('We couldn’t load more posts');
  loadMore.mockClear();
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(loadMore).toHaveBeenCalled();

  act(() => mockFeed.set({ activities: POSTS, hasMore: false, isLoading: false, hasFailed: false }));
  expect(screen.queryByText('We couldn’t load more posts')).toBeNull();
  expect(screen.queryByRole('progressbar')).toBeNull();
});
