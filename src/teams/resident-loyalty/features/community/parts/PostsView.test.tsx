import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createLiveState } from '@platform/activity-feeds/live-state';
import type { FeedState } from '@platform/activity-feeds/types';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { PostsView } from './PostsView';

const POSTS = [{ id: 'first' }] as FeedState['activities'];
const loadMore = jest.fn();
const mockFeed = {
  ...createLiveState<FeedState>({ activities: POSTS, hasMore: true, isLoading: true, hasFailed: false }),
  load: jest.fn(),
  loadMore,
};
jest.mock('../posts-context', () => ({
  useCommunityPostsContext: () => ({ currentFeed: mockFeed, feedGroupList: [], hiddenActivityIds: [] }),
}));
jest.mock('./ActivityFeedItem', () => ({ ActivityFeedItem: () => null }));

test('the posts end with what became of the older ones', () => {
  render(
    <ThemeProvider>
      <NavigationContainer>
        <PostsView openCreatePostSheet={() => {}} />
      </NavigationContainer>
    </ThemeProvider>,
  );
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
