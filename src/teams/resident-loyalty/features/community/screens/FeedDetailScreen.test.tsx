import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createLiveState } from '@platform/activity-feeds/live-state';
import type { FeedActivity } from '@platform/activity-feeds/types';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { FeedDetailScreen } from './FeedDetailScreen';

let mockClient: object;
jest.mock('../access', () => ({ useFeedsClient: () => mockClient }));
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ currentFeed: {} }) }));
jest.mock('../parts/post-actions', () => ({ PostActionsProvider: ({ children }: { children: object }) => children }));
jest.mock('../parts/ActivityFeedItem', () => ({ ActivityFeedItem: () => null }));

const post = { id: 'lamp', comments: [] } as unknown as FeedActivity;

function connect() {
  const addComment = jest.fn(async () => {});
  const openActivity = (_: string, seed?: FeedActivity) => {
    const live = createLiveState<{ activity?: FeedActivity }>({ activity: seed });
    return { ...live, load: async () => live.set({ activity: post }) };
  };
  mockClient = { openActivity, addComment };
  return addComment;
}

test('a typed comment outlives the client whose access has run out, and goes out by the next', async () => {
  const page = () => (
    <ThemeProvider>
      <NavigationContainer>
        <FeedDetailScreen route={{ params: { activityId: 'lamp' } } as never} />
      </NavigationContainer>
    </ThemeProvider>
  );
  connect().mockRejectedValue(new Error('401'));
  const { rerender } = render(page());
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'I’ll take it!' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));

  const addComment = connect();
  await act(async () => rerender(page()));
  await screen.findByText('We couldn’t add your comment. Please try again.');
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  expect(addComment).toHaveBeenCalledWith('lamp', 'I’ll take it!');
});
