import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import type { FeedActivity } from '@platform/activity-feeds/types';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { ActivityFeedItem } from './ActivityFeedItem';

const mockClient = { setLiked: jest.fn() };
jest.mock('../access', () => ({ useFeedsClient: () => mockClient, useFeedsAccess: () => ({}) }));
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ feedGroupList: [] }) }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

test.each([
  [404, 'This post was removed.'],
  [500, 'We couldn’t save that. Please try again.'],
])('whoever likes a post hears after status %i: %s', async (status, title) => {
  mockClient.setLiked.mockRejectedValue(Object.assign(new Error('Refused'), { status }));
  render(
    <ThemeProvider>
      <NavigationContainer>
        <ActivityFeedItem
          activity={{ id: 'lamp', feeds: ['general:all'], created_at: '2026-12-01T12:00:00Z' } as FeedActivity}
        />
      </NavigationContainer>
    </ThemeProvider>,
  );
  await act(async () => fireEvent.click(screen.getByRole('button', { name: /^Like post/ })));
  expect(showToast).toHaveBeenLastCalledWith(expect.objectContaining({ title }));
});
