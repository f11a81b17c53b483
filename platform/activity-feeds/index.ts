import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';
import { Centrifuge } from 'centrifuge';
import { toFormPart } from '../file-picker';
import { createHttpClient } from '../http';
import { randomUuid } from '../random';
import { createLiveState, type LiveState } from './live-state';
import type {
  CommunityFeedsClient,
  FeedActivity,
  FeedBookmark,
  FeedRecord,
  FeedState,
  FeedsClientConfig,
  FeedsUser,
} from './types';

const PAGE_SIZE = 15;
/** Photos are large, and a phone's connection can be slow. */
const UPLOAD_TIMEOUT_MS = 60_000;

/** What the service tells a reader about an activity that has changed. */
type FeedEvent =
  | { kind: 'activity'; activity: FeedActivity; shownIn: string[] }
  | { kind: 'removed'; activityId: string }
  | { kind: 'user'; user: FeedsUser }
  | { kind: 'feeds' };

interface Page {
  activities: FeedActivity[];
  next?: string;
}

/** The service may leave out a list or a count that it has nothing for. A poll without options can't be shown. */
const withDefaults = (activity: FeedActivity): FeedActivity => ({
  ...activity,
  feeds: activity.feeds ?? [],
  like_count: activity.like_count ?? 0,
  comment_count: activity.comment_count ?? activity.comments?.length ?? 0,
  polls: activity.polls?.filter(({ options }) => options),
});

const toBookmark = (activity: FeedActivity): FeedBookmark => ({ activity });

/** One without an id can neither be opened nor changed. */
const readActivities = (activities: FeedActivity[] = []) => activities.filter(({ id }) => id).map(withDefaults);

export class FeedsRequestError extends Error {
  constructor(readonly status: number) {
    super(`The activity-feeds service refused the request with status ${status}`);
  }
}

/** The newer of two states of one activity. A change that came without comments keeps those that are known. */
export function newerActivity(known: FeedActivity | undefined, next: FeedActivity): FeedActivity {
  if (!known) return next;
  if (next.revision < known.revision) return known;
  return { ...next, comments: next.comments ?? known.comments };
}

function withActivity(activities: FeedActivity[], next: FeedActivity, belongsHere: boolean): FeedActivity[] {
  if (activities.some(({ id }) => id === next.id))
    return activities.map((known) => (known.id === next.id ? newerActivity(known, next) : known));
  const older = activities.findIndex(({ created_at }) => created_at < next.created_at);
  // One that is older than everything shown comes with its own page.
  if (!belongsHere || (older < 0 && activities.length >= PAGE_SIZE)) return activities;
  const place = older < 0 ? activities.length : older;
  return [...activities.slice(0, place), next, ...activities.slice(place)];
}

/** The activity with the new name and picture of whoever wrote it or a comment on it. */
function withUser(activity: FeedActivity, user: FeedsUser): FeedActivity {
  const renew = <T extends { user?: FeedsUser }>(record: T) =>
    record.user?.id === user.id ? { ...record, user } : record;
  return { ...renew(activity), comments: activity.comments?.map(renew) };
}

function changeFeed(activities: FeedActivity[], event: FeedEvent, address: string): FeedActivity[] {
  switch (event.kind) {
    case 'activity':
      return withActivity(activities, event.activity, event.shownIn.includes(address));
    case 'removed':
      return activities.filter(({ id }) => id !== event.activityId);
    case 'user':
      return activities.map((activity) => withUser(activity, event.user));
    default:
      return activities;
  }
}

/**
 * The keys of posts and comments that weren't confirmed: sent again after a lost answer, they aren't added twice. They
 * outlive the client, as what the member has written does.
 */
const openKeys = new Map<string, string>();

/**
 * Connects to the activity-feeds service. Its SDK isn't part of this build, so this is a stand-in over the local
 * service: records come by HTTP, changes over its socket.
 */
export async function connectFeedsClient(config: FeedsClientConfig): Promise<CommunityFeedsClient> {
  if (!areStandInsEnabled()) throw new PartnerUnavailableError('The community feed');
  const { apiHost, socketUrl, getSessionToken } = config.localService;
  const eventListeners = new Set<(event: FeedEvent) => void>();
  const reloaders = new Set<() => void>();

  function checkStatus(status: number) {
    if (status === 401) config.onTokenRejected?.();
    if (status < 200 || status > 299) throw new FeedsRequestError(status);
  }

  async function sendOnce<Answer>(
    method: string,
    path: string,
    body?: object,
    extraHeaders?: Record<string, string>,
  ): Promise<Answer> {
    const controller = new AbortController();
    const timer = setTimeout(() => controller.abort(), config.timeoutMs);
    try {
      const response = await fetch(`${apiHost}/activity-feeds${path}`, {
        method,
        headers: {
          Authorization: `Bearer ${config.token}`,
          'Content-Type': 'application/json',
          ...extraHeaders,
        },
        body: JSON.stringify(body),
        signal: controller.signal,
      });
      checkStatus(response.status);
      // A missing value may come as null, which a default such as `= []` doesn't catch.
      return JSON.parse(await response.text(), (_, value) => value ?? undefined) as Answer;
    } finally {
      clearTimeout(timer);
    }
  }

  /** A change whose answer was lost is sent again under its key, or the member would be told that it failed. */
  async function request<Answer>(method: string, path: string, body?: object, key = randomUuid()): Promise<Answer> {
    if (method === 'GET') return sendOnce(method, path);
    const headers = { 'Idempotency-Key': key };
    return sendOnce<Answer>(method, path, body, headers).catch((error: unknown) => {
      if (error instanceof FeedsRequestError && error.status < 500) throw error;
      return sendOnce<Answer>(method, path, body, headers);
    });
  }

  function emit(event: FeedEvent) {
    if (event.kind === 'user' && event.user.id === user.getState().id) user.set(event.user);
    for (const listener of eventListeners) listener(event);
  }

  function receive(event: FeedEvent) {
    if (event.kind !== 'activity') return emit(event);
    const [activity] = readActivities(event.activity && [event.activity]);
    if (activity) emit({ ...event, activity, shownIn: event.shownIn ?? [] });
  }

  /** Changes an activity and shows the result at once, without waiting for the socket. */
  async function change(method: string, path: string, body: object, key?: string) {
    const event = await request<FeedEvent & { kind: 'activity' }>(method, path, body, key);
    receive(event);
    return event.activity;
  }

  async function add(path: string, body: object) {
    const content = JSON.stringify([config.user.id, path, body]);
    const key = openKeys.get(content) ?? randomUuid();
    openKeys.set(content, key);
    const added = await change('POST', path, body, key);
    openKeys.delete(content);
    return added;
  }

  async function readPage(group: string, id: string, query: string): Promise<Page> {
    const path = `/feeds/${group}/${encodeURIComponent(id)}/activities${query}`;
    const { activities, next } = await request<Partial<Page>>('GET', path);
    return { activities: readActivities(activities), next };
  }

  /** A handle that follows the service's events until it is released. */
  function follow<State>(initial: State, onEvent: (event: FeedEvent, live: LiveState<State>) => void) {
    const listener = (event: FeedEvent) => onEvent(event, live);
    const live = createLiveState(initial, () => eventListeners.delete(listener));
    eventListeners.add(listener);
    return live;
  }

  const { user: connectedUser, channel } = await request<{ user: FeedsUser; channel: string }>('GET', '/user');
  const user = createLiveState(connectedUser ?? config.user);
  /** Another device of the member may have changed their name or picture, and a save sends both. */
  async function reloadUser() {
    const answer = await request<{ user?: FeedsUser }>('GET', '/user');
    if (answer.user) emit({ kind: 'user', user: answer.user });
  }
  reloaders.add(() => void reloadUser().catch(() => {}));

  const socket = new Centrifuge(socketUrl, { getToken: getSessionToken }).on('error', () => {});
  socket
    .newSubscription(channel)
    .on('error', () => {})
    .on('subscribed', ({ recovered }) => {
      // Nothing was heard until now, or since the connection was lost.
      if (!recovered) for (const reload of reloaders) reload();
    })
    .on('publication', ({ data }) => receive(data as FeedEvent))
    .subscribe();
  socket.connect();

  return {
    user,

    async queryFeeds({ filter, limit }) {
      const body = { filter_tags: filter.filter_tags, limit };
      const { feeds = [] } = await request<{ feeds?: FeedRecord[] }>('POST', '/feeds/query', body);
      // One without an address can't be opened.
      return { feeds: feeds.filter(({ group, id }) => group && id) };
    },

    onFeedsChanged(listener) {
      const onEvent = ({ kind }: FeedEvent) => {
        if (kind === 'feeds') listener();
      };
      eventListeners.add(onEvent);
      reloaders.add(listener);
      return () => {
        eventListeners.delete(onEvent);
        reloaders.delete(listener);
      };
    },

    openFeed(group, id) {
      const address = `${group}:${id}`;
      let next: string | undefined;
      /** Counts the loads, so that a late page can't follow a newer one. */
      let generation = 0;
      /** What was heard since the running load began: its answer may be older. */
      let heard: FeedEvent[] = [];
      const live = follow<FeedState>(
        { hasMore: false, isLoading: true, hasFailed: false },
        (event, { getState, set }) => {
          // The member's groups decide what the feed shows.
          if (event.kind === 'feeds') return reload();
          heard.push(event);
          const state = getState();
          if (state.activities) set({ ...state, activities: changeFeed(state.activities, event, address) });
        },
      );

      async function read(after: string | undefined, limit: number) {
        generation += 1;
        const own = generation;
        heard = [];
        live.set({ ...live.getState(), isLoading: true });
        const query = `?limit=${limit}${after ? `&after=${encodeURIComponent(after)}` : ''}`;
        try {
          const page = await readPage(group, id, query);
          if (own !== generation) return;
          next = page.next;
          const isFresh = ({ id: known }: FeedActivity) => page.activities.some((activity) => activity.id === known);
          const kept = after ? (live.getState().activities ?? []).filter((activity) => !isFresh(activity)) : [];
          const activities = heard.reduce(
            (all, event) => changeFeed(all, event, address),
            [...kept, ...page.activities],
          );
          live.set({ activities, hasMore: Boolean(next), isLoading: false, hasFailed: false });
        } catch {
          if (own === generation) live.set({ ...live.getState(), isLoading: false, hasFailed: true });
        }
      }

      /** The last load of the newest posts. A list says only once that its end is reached, so older posts wait for it. */
      let loaded = Promise.resolve();
      function load() {
        loaded = read(undefined, Math.max(PAGE_SIZE, live.getState().activities?.length ?? 0));
        return loaded;
      }
      function reload() {
        void load();
      }
      reloaders.add(reload);
      return {
        ...live,
        group,
        id,
        load,
        async loadMore() {
          if (live.getState().activities) await loaded;
          if (next && !live.getState().isLoading) await read(next, PAGE_SIZE);
        },
        release() {
          reloaders.delete(reload);
          live.release();
        },
      };
    },

    getFeed: (group, id, { limit }) => readPage(group, id, `?limit=${limit}`),

    openActivity(id, seed) {
      const live = follow<{ activity?: FeedActivity }>({ activity: seed }, (event, { getState, set }) => {
        const { activity } = getState();
        if (event.kind === 'activity' && event.activity.id === id)
          set({ activity: newerActivity(activity, event.activity) });
        if (event.kind === 'user' && activity) set({ activity: withUser(activity, event.user) });
      });
      async function load() {
        const answer = await request<{ activity?: FeedActivity }>('GET', `/activities/${id}`);
        const [activity] = readActivities(answer.activity && [answer.activity]);
        if (!activity) throw new Error('The activity can’t be read');
        live.set({ activity: newerActivity(live.getState().activity, activity) });
      }
      const reload = () => void load().catch(() => {});
      reloaders.add(reload);
      return {
        ...live,
        load,
        release() {
          reloaders.delete(reload);
          live.release();
        },
      };
    },

    addActivity: (activity) => add('/activities', activity),

    async uploadImage({ file, upload_sizes }) {
      const form = new FormData();
      form.append('file', (await toFormPart({ ...file, size: 0 })) as Blob, file.name);
      form.append('upload_sizes', JSON.stringify(upload_sizes));
      // A phone's `fetch` takes no files.
      const { status, data } = await createHttpClient().post<{ file?: string }>(
        `${apiHost}/activity-feeds/images`,
        form,
        {
          headers: { Authorization: `Bearer ${config.token}` },
          timeout: UPLOAD_TIMEOUT_MS,
          validateStatus: () => true,
        },
      );
      checkStatus(status);
      return data;
    },

    async addComment(activityId, text) {
      await add(`/activities/${activityId}/comments`, { text });
    },
    async setLiked(activityId, isLiked) {
      await change('PUT', `/activities/${activityId}/like`, { value: isLiked });
    },
    async setBookmarked(activityId, isBookmarked) {
      await change('PUT', `/activities/${activityId}/bookmark`, { value: isBookmarked });
    },
    async queryBookmarks() {
      const { bookmarks = [] } = await request<{ bookmarks?: FeedBookmark[] }>('GET', '/bookmarks');
      return { bookmarks: readActivities(bookmarks.flatMap(({ activity }) => activity ?? [])).map(toBookmark) };
    },
    async castPollVote(activityId, pollId, optionId) {
      await change('POST', `/activities/${activityId}/polls/${pollId}/votes`, { option_id: optionId });
    },

    async flag(target) {
      await request('POST', '/flags', target);
      if ('activityId' in target) emit({ kind: 'removed', activityId: target.activityId });
    },

    async updateUser(id, set) {
      const answer = await request<{ user: FeedsUser }>('PATCH', `/users/${id}`, { set });
      emit({ kind: 'user', user: answer.user });
    },

    disconnect() {
      socket.disconnect();
      eventListeners.clear();
      reloaders.clear();
      user.release();
    },
  };
}
