import { createStack } from '@app/navigation/create-stack';
import { createFlowStack } from '@app/navigation/flow-stack';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { MINUTE_MS } from '@core/services/time/durations';
import { timeService } from '@core/services/time/time-service';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showErrorBanner } from '@kit/toasts/banners';
import { createLiveState } from '@platform/activity-feeds/live-state';
import type { FeedActivity } from '@platform/activity-feeds/types';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { FeedDetailScreen } from './FeedDetailScreen';

let mockClient: object;
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));
jest.mock('../access', () => ({ useFeedsClient: () => mockClient }));
jest.mock('../posts-context', () => ({ useCommunityPostsContext: () => ({ currentFeed: {} }) }));
jest.mock('../parts/post-actions', () => ({ PostActionsProvider: ({ children }: { children: object }) => children }));
jest.mock('../parts/ActivityFeedItem', () => ({ ActivityFeedItem: () => null }));

const comments = [{ id: 'offer', text: 'Is it still there?', created_at: new Date().toISOString() }];
const post = { id: 'lamp', comments } as unknown as FeedActivity;

function connect() {
  const addComment = jest.fn(async () => {});
  const openActivity = (_: string, seed?: FeedActivity) => {
    const live = createLiveState<{ activity?: FeedActivity }>({ activity: seed });
    return { ...live, load: async () => live.set({ activity: post }) };
  };
  mockClient = { openActivity, addComment };
  return addComment;
}

let store: ReturnType<typeof createAppStore>;
beforeEach(() => {
  store = createAppStore({} as ThunkExtra);
});

const InApp = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <ThemeProvider>{children}</ThemeProvider>
  </Provider>
);

const page = () => (
  <InApp>
    <NavigationContainer>
      <FeedDetailScreen route={{ params: { activityId: 'lamp' } } as never} />
    </NavigationContainer>
  </InApp>
);

test('a comment grows older while the post stays open', async () => {
  const listen = jest.spyOn(timeService, 'registerTimeUpdateCallback').mockReturnValue(() => {});
  connect();
  render(page());
  await screen.findByText('now');
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5 * MINUTE_MS);
  act(() => {
    for (const [follow] of listen.mock.calls) follow();
  });
  expect(screen.getByText('5m')).toBeTruthy();
  jest.restoreAllMocks();
});

test('“Try again” is busy until the post has loaded or failed again', async () => {
  connect();
  const answers = [Promise.reject(new Error('Offline')), new Promise<void>(() => {})];
  mockClient = { openActivity: () => ({ ...createLiveState({}), load: () => answers.shift() }) };
  render(page());
  const button = await screen.findByRole('button', { name: 'Try again' });
  await act(async () => fireEvent.click(button));
  expect(button.getAttribute('aria-busy')).toBe('true');
});

test('a typed comment outlives the client whose access has run out, and goes out by the next', async () => {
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

test('whoever comments on a post that was removed meanwhile isn’t told to try again', async () => {
  connect().mockRejectedValue(Object.assign(new Error('Not found'), { status: 404 }));
  render(page());
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'I’ll take it!' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  screen.getByText('This post was removed, so your comment can’t be added.');
});

test('a comment leaves the field once it was added, unless the member has typed on', async () => {
  const sent: (() => void)[] = [];
  connect().mockImplementation(() => new Promise((resolve) => void sent.push(resolve)));
  render(page());
  const field = (await screen.findByRole('textbox')) as HTMLInputElement;
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  const send = () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' }));

  type('I’ll take it');
  send();
  type('I’ll take it tonight');
  await act(async () => sent[0]?.());
  expect(field.value).toBe('I’ll take it tonight');

  send();
  await act(async () => sent[1]?.());
  expect(field.value).toBe('');
});

test('a comment whose answer was lost with the connection is out of the field once it shows below the post', async () => {
  const live = createLiveState<{ activity?: FeedActivity }>({ activity: post });
  const say = (id: string, author: string) => ({ ...comments[0], id, text: 'Thanks!', user: { id: author } });
  const show = (shown: object[]) => act(() => live.set({ activity: { ...post, comments: shown } as FeedActivity }));
  mockClient = {
    user: createLiveState({ id: 'ada' }),
    openActivity: () => ({ ...live, load: async () => {} }),
    addComment: () => Promise.reject(new Error('offline')),
  };
  render(page());
  const field = await screen.findByRole<HTMLInputElement>('textbox');
  show([say('earlier', 'ada')]);
  fireEvent.change(field, { target: { value: 'Thanks! ' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  show([say('earlier', 'ada'), say('neighbor’s', 'leo')]);
  expect(field.value).toBe('Thanks! ');
  screen.getByText('We couldn’t add your comment. Please try again.');

  show([say('earlier', 'ada'), say('neighbor’s', 'leo'), say('late', 'ada')]);
  expect(field.value).toBe('');
  expect(screen.queryByText('We couldn’t add your comment. Please try again.')).toBeNull();
});

/** The feed, from which the post is opened. */
function renderFeed() {
  const Root = createStack();
  const Steps = createFlowStack({ CommunityPostsFeed: () => null, CommunityPostDetail: FeedDetailScreen });
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <InApp>
      <NavigationContainer ref={navigation}>
        <Root.Navigator>
          <Root.Screen name="Community" component={Steps} />
        </Root.Navigator>
      </NavigationContainer>
    </InApp>,
  );
  return {
    openPost: () =>
      act(() => navigation.dispatch(CommonActions.navigate('CommunityPostDetail', { activityId: 'lamp' }))),
    goBack: () => act(() => navigation.dispatch(CommonActions.goBack())),
  };
}

test('a member who has gone back to the feed is told that their comment wasn’t added, and finds it at the post', async () => {
  const sent: ((failure: Error) => void)[] = [];
  connect().mockImplementation(() => new Promise((_, reject) => void sent.push(reject)));
  const { openPost, goBack } = renderFeed();
  openPost();
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'I’ll take it!' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  goBack();
  await act(async () => sent[0]?.(new Error('offline')));
  expect(showErrorBanner).toHaveBeenCalledWith('We couldn’t add your comment');
  openPost();
  expect((await screen.findByRole<HTMLInputElement>('textbox')).value).toBe('I’ll take it!');
});

test('a comment that is still being sent can’t be sent again from the reopened post, and leaves what is typed there', async () => {
  const sent: (() => void)[] = [];
  const addComment = connect().mockImplementation(() => new Promise((resolve) => void sent.push(resolve)));
  const { openPost, goBack } = renderFeed();
  openPost();
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'I’ll take it!' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  goBack();
  openPost();
  const field = await screen.findByRole<HTMLInputElement>('textbox');
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  expect(addComment).toHaveBeenCalledTimes(1);

  fireEvent.change(field, { target: { value: 'When can I come?' } });
  await act(async () => sent[0]?.());
  expect(field.value).toBe('When can I come?');
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Send comment' })));
  expect(addComment).toHaveBeenLastCalledWith('lamp', 'When can I come?');
});
