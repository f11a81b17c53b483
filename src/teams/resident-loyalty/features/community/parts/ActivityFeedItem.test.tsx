/*
 * Checks that a like shows before it is saved and is taken back when saving fails, with a message
 * that depends on the error's status. The client and the contexts are mocked, while the way from
 * the rejected promise to the toast is the real one.
 */
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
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
])('a like shows at once, and after status %i the member hears: %s', async (status, title) => {
  mockClient.setLiked.mockRejectedValue(Object.assign(new Error('Refused'), { status }));
  render(
    <ThemeProvider>
      <NavigationContainer>
        <ActivityFeedItem
          activity={{ id: 'lamp', feeds: [], created_at: '2026-12-01T12:00:00Z', is_liked: false } as never}
        />
      </NavigationContainer>
    </ThemeProvider>,
  );
  const like = screen.getByRole('button', { name: /^Like post/ });
  fireEvent.click(like);
  expect(like.getAttribute('aria-pressed')).toBe('true');
  // Lets the rejection settle. `is_liked` is false throughout, so the button returns to that once
  // the task has ended.
  await act(async () => {});
  expect(like.getAttribute('aria-pressed')).toBe('false');
  expect(showToast).toHaveBeenLastCalledWith(expect.objectContaining({ title }));
});
