/*
 * Runs the feeds client against a mocked fetch and a mocked Centrifuge, so that the tests control
 * both ways into its state: HTTP answers and socket events. openFeed connects and loads a first
 * page; publish then hands events to the listener that the client registered while connecting, so
 * it has no effect before openFeed. Tests that need other answers replace fetch after openFeed,
 * because connecting itself already reads /user.
 */
import { connectFeedsClient } from '.';
import type { CommunityFeedsClient as Client, FeedActivity } from './types';

/**
 * Jest lifts jest.mock above the imports and lets its factory use outer variables whose names
 * begin with "mock". The object is first read when a client is constructed, by which time it
 * exists.
 */
const mockSocket = { on: jest.fn(), subscribe: jest.fn(), connect: jest.fn(), disconnect: jest.fn() };
jest.mock('centrifuge', () => ({
  Centrifuge: class {
    /**
     * The client keeps what this returns as its socket, so it must be the instance. Handlers set
     * here are dropped; those of the subscription are recorded in mockSocket.on.
     */
    on = () => this;
    newSubscription = () => mockSocket;
    connect = mockSocket.connect;
    disconnect = mockSocket.disconnect;
  },
}));

/**
 * The hour needs two digits: the client orders posts by comparing created_at as text.
 */
const post = (id: string, hour: number, more: Partial<FeedActivity> = {}): FeedActivity => ({
  id,
  type: 'post',
  user: { id: 'leo' },
  created_at: `2026-12-27T${hour}:00:00Z`,
  revision: 0,
  feeds: ['general:alder'],
  like_count: 0,
  comment_count: 0,
  is_liked: false,
  is_bookmarked: false,
  ...more,
});

const answers: Record<string, object> = {
  '/user': { user: { id: 'ada' }, channel: 'community:alder#ada' },
  '/feeds/query': {
    feeds: [
      { group: 'pets', id: 'alder', name: null },
      { group: null, id: 'alder' },
    ],
  },
  '/feeds/home/ada-alder/activities': { activities: [post('second', 11), post('first', 10)] },
};

/** What the socket delivers. */
const publish = (data: object) => {
  // Finds the first listener registered in the running test, so with two clients open, events
  // reach the one that connected first.
  const [, listener] = mockSocket.on.mock.calls.find(([name]) => name === 'publication') ?? [];
  listener?.({ data });
};

async function openFeed() {
  const client = await connectFeedsClient({
    user: { id: 'ada' },
    token: 'token',
    timeoutMs: 5000,
    localService: { apiHost: 'http://localhost', socketUrl: 'ws://localhost', getSessionToken: async () => 'session' },
  });
  const feed = client.openFeed('home', 'ada-alder');
  await feed.load();
  // ids reads the state anew at each call, so it can be used before and after an event.
  return { client, feed, ids: () => feed.getState().activities?.map(({ id }) => id) };
}

beforeEach(() => {
  jest.clearAllMocks();
  mockSocket.on.mockReturnValue(mockSocket);
  // A new mock for each test drops the answers that an earlier one installed; clearAllMocks clears
  // calls but keeps implementations.
  globalThis.fetch = jest.fn(async (url: string) => {
    const { pathname } = new URL(url);
    return {
      ok: true,
      status: 200,
      // The pathname has no query, so limit and after don't influence these answers.
      text: async () => JSON.stringify(answers[pathname.replace('/activity-feeds', '')]),
    };
  }) as never;
});

test('a neighbor’s post appears in the feeds that show it, and an older state never replaces a newer one', async () => {
  const { feed, ids } = await openFeed();
  publish({ kind: 'activity', activity: post('third', 12), shownIn: ['home:ada-alder'] });
  publish({ kind: 'activity', activity: post('elsewhere', 12), shownIn: ['polls:alder'] });
  expect(ids()).toEqual(['third', 'second', 'first']);

  // An empty shownIn keeps a post from being inserted, but one already listed is still updated.
  // Revision 2 arrives before 1, so the like count stays 2.
  publish({ kind: 'activity', activity: post('first', 10, { revision: 2, like_count: 2 }), shownIn: [] });
  publish({ kind: 'activity', activity: post('first', 10, { revision: 1, like_count: 1 }), shownIn: [] });
  expect(feed.getState().activities?.at(-1)?.like_count).toBe(2);
  publish({ kind: 'removed', activityId: 'second' });
  expect(ids()).toEqual(['third', 'first']);
});

test('a name and picture that the member changes on another device are theirs here, too', async () => {
  const { client } = await openFeed();
  publish({ kind: 'user', user: { id: 'leo', name: 'Leo' } });
  expect(client.user.getState()).toEqual({ id: 'ada' });
  publish({ kind: 'user', user: { id: 'ada', image: '/new.png' } });
  expect(client.user.getState()).toEqual({ id: 'ada', image: '/new.png' });

  // Nothing was heard while the phone slept.
  const [, subscribed] = mockSocket.on.mock.calls.find(([name]) => name === 'subscribed') ?? [];
  // With recovered false, the client runs its reloaders, which read /user again. They aren't
  // awaited, so the timer lets the mocked answers settle before the old one is restored.
  const changed = jest.replaceProperty(answers, '/user', { user: { id: 'ada', image: '/newest.png' } });
  subscribed({ recovered: false });
  await new Promise((resolve) => setTimeout(resolve));
  changed.restore();
  expect(client.user.getState().image).toBe('/newest.png');
});

test('the end that a neighbor reaches while the posts are read again brings the older ones', async () => {
  const { feed, ids } = await openFeed();
  const pages = [
    { activities: [post('second', 11)], next: 'second' },
    { activities: [post('second', 11)], next: 'second' },
    { activities: [post('first', 10)] },
  ];
  // These answers carry no status and still pass: undefined is neither below 200 nor above 299.
  jest
    .mocked(globalThis.fetch)
    .mockImplementation(async () => ({ ok: true, text: async () => JSON.stringify(pages.shift()) }) as never);
  await feed.load();
  // The reload must begin first, so that loadMore waits for it. It then reads the third page after
  // 'second'; without the wait it would see isLoading and read nothing.
  const reload = feed.load();
  await Promise.all([feed.loadMore(), reload]);
  expect(ids()).toEqual(['second', 'first']);
});

test('further pages follow the first, and a post that is heard of during a load isn’t lost', async () => {
  const { feed, ids } = await openFeed();
  const answer = (page: object, whileLoading = () => {}) =>
    jest.mocked(globalThis.fetch).mockImplementationOnce(async () => {
      // Runs once the load has begun collecting events but before its answer arrives.
      whileLoading();
      return { ok: true, text: async () => JSON.stringify(page) } as never;
    });
  answer({ activities: [post('second', 11)], next: 'second' });
  await feed.load();
  // This page repeats 'second', which is listed once because the posts kept from before exclude
  // those in the new page.
  answer({ activities: [post('second', 11), post('first', 10)] });
  await feed.loadMore();
  expect(ids()).toEqual(['second', 'first']);
  // The answer lacks 'third', but the event heard meanwhile is applied on top of it. 'first' goes,
  // since a load without a cursor replaces the list.
  answer({ activities: [post('second', 11)] }, () =>
    publish({ kind: 'activity', activity: post('third', 12), shownIn: ['home:ada-alder'] }),
  );
  await feed.load();
  expect(ids()).toEqual(['third', 'second']);
  expect(feed.getState().hasMore).toBe(false);
});

test('a released handle neither changes nor calls anyone', async () => {
  const { client, feed, ids } = await openFeed();
  const activity = client.openActivity('first', post('first', 10));
  const onChange = jest.fn();
  feed.subscribe(onChange);
  activity.subscribe(onChange);
  feed.release();
  activity.release();
  // The client is still connected and receives this; only the released handles have stopped
  // listening.
  publish({ kind: 'activity', activity: post('first', 10, { revision: 1 }), shownIn: ['home:ada-alder'] });
  expect(onChange).not.toHaveBeenCalled();
  expect(ids()).toEqual(['second', 'first']);
});

const ADDED = { kind: 'activity', activity: post('new', 12), shownIn: [] };

/** Counts the requests, of which so many first ones do their work but lose their answer. */
function loseAnswers(count: number, status?: number) {
  const keys: (string | null)[] = [];
  jest.mocked(globalThis.fetch).mockImplementation(async (_, init) => {
    keys.push(new Headers(init?.headers).get('Idempotency-Key'));
    // The request is recorded before this check, so with a count of 2 the third is the first to
    // succeed.
    if (keys.length > count) return { ok: true, status: 200, text: async () => JSON.stringify(ADDED) } as never;
    if (!status) throw new TypeError('Failed to fetch');
    return { ok: false, status } as never;
  });
  return keys;
}

test.each([
  ['post', (client: Client, text: string) => client.addActivity({ type: 'post', feeds: [], text })],
  ['comment', (client: Client, text: string) => client.addComment('first', text)],
])('a %s whose answers were lost is sent again under the same key, also by the next client', async (_, add) => {
  const { client } = await openFeed();
  const { client: next } = await openFeed();
  // Both clients are connected by now, so their reads aren't counted. The first add sends twice
  // and fails, leaving its key in the module's map; the next client's add takes that key and, once
  // confirmed, removes it. The fourth request therefore has a new one.
  const keys = loseAnswers(2);
  await expect(add(client, 'Hello')).rejects.toThrow();
  await add(next, 'Hello');
  await add(next, 'Hello');
  expect(new Set(keys.slice(0, 3)).size).toBe(1);
  expect(keys[3]).not.toBe(keys[0]);
});

// From 500 on, the outcome is uncertain and the request is repeated, here with success. A 409 is a
// definite refusal and is thrown at once.
test.each([
  [504, 2],
  [409, 1],
])('a like that ends with status %i is sent %i time(s)', async (status, times) => {
  const { client } = await openFeed();
  const sent = loseAnswers(1, status);
  const isLiked = await client.setLiked('first', true).then(
    () => true,
    () => false,
  );
  expect([sent.length, isLiked]).toEqual([times, times === 2]);
});

test('a production build, which has no SDK, reports that the feed is unavailable', async () => {
  process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT = 'production';
  await expect(openFeed()).rejects.toMatchObject({ code: 'PARTNER_UNAVAILABLE' });
  delete process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT;
});

test('a feed’s missing name may come as null, and a feed without an address is left out', async () => {
  const { client } = await openFeed();
  const { feeds } = await client.queryFeeds({ filter: { filter_tags: [] }, limit: 5 });
  // Reading the JSON drops null values, so the name is absent and the second feed, left without a
  // group, is filtered out.
  expect(feeds).toEqual([{ group: 'pets', id: 'alder' }]);
});

test('an activity without its lists is shown, and one without an id is left out', async () => {
  // The poll has no options, so polls ends up empty; the absent lists and counts get their
  // defaults.
  const bare = { id: 'bare', type: 'post', created_at: '2026-12-27T12:00:00Z', polls: [{ id: 'poll' }] };
  const { client, feed } = await openFeed();
  const answer = (page: object) =>
    jest.mocked(globalThis.fetch).mockResolvedValueOnce({ ok: true, text: async () => JSON.stringify(page) } as never);
  answer({ activities: [{ ...bare, id: null }, bare] });
  await feed.load();
  const shown = { id: 'bare', feeds: [], polls: [], like_count: 0, comment_count: 0 };
  expect(feed.getState().activities).toEqual([expect.objectContaining(shown)]);
  // Each answer serves one request. An activity that is missing makes load reject, whereas missing
  // bookmarks count as an empty list.
  answer({});
  await expect(client.openActivity('bare').load()).rejects.toThrow();
  answer({});
  expect(await client.queryBookmarks()).toEqual({ bookmarks: [] });
});
