/** The activity-feeds service, which is a third party: it knows its own tokens, not the members' sessions. */
import { randomUUID } from 'node:crypto';
import { ownValue } from '@core/services/utilities/own-value';
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { publish } from '../realtime/channels.ts';
import {
  type Activity,
  activityChanged,
  channelOf,
  type Reader,
  readableFeeds,
  requireActivity,
  requireReader,
  shownIn,
  userChanged,
  viewActivity,
  viewGroup,
} from './state.ts';

/**
 * Prefix of the URLs that the upload route hands out. addActivity strips it to get back to the
 * image id, and the static route at the end of the list has to match it.
 */
const IMAGES = '/-/static/community-images/';
const LARGEST_PAGE = 100;
const MOST_PHOTOS = 10;

/**
 * Uploads live in the world by image id, with the user who sent them, so that addActivity can tell
 * whose photo it is.
 */
const images = piece('community.images', (): Record<string, { userId: string; file: Blob }> => ({}));

const feedQuery = z.strictObject({ filter_tags: z.array(z.string()).length(1), limit: z.int().min(1).max(100) });
/**
 * Text made only of whitespace is refused, but accepted text keeps its outer spaces. A post
 * without photos leaves attachments out, since an empty list fails the minimum of one.
 */
const newActivity = z.strictObject({
  type: z.literal('post'),
  feeds: z.array(z.string()).length(2),
  text: z
    .string()
    .max(2000)
    .refine((text) => text.trim() !== ''),
  attachments: z
    .array(z.strictObject({ type: z.literal('image'), image_url: z.string(), custom: z.strictObject({}) }))
    .min(1)
    .max(MOST_PHOTOS)
    .optional(),
});
const upload = z.strictObject({
  file: z.file().min(1).mime(['image/jpeg', 'image/png', 'image/webp', 'image/gif']),
  upload_sizes: z.string(),
});
/**
 * Trimming comes before the length checks, so a blank comment fails the minimum.
 */
const comment = z.strictObject({ text: z.string().trim().min(1).max(1000) });
const mark = z.strictObject({ value: z.boolean() });
const vote = z.strictObject({ option_id: z.string() });
/**
 * Both shapes are strict, so a flag names either an activity or a feed and never a mix of the two.
 */
const flag = z.union([
  z.strictObject({ activityId: z.string() }),
  z.strictObject({ group: z.string(), id: z.string() }),
]);
const userChange = z.strictObject({
  set: z.strictObject({ name: z.string().min(1).optional(), image: z.string().min(1).optional() }),
});

/**
 * Wraps a handler so that requireReader turns the bearer token into a Reader first. That is why
 * auth is false: the session isn't what identifies the caller here. A token whose member has moved
 * away is refused before the handler runs.
 */
const feedsRoute = <Body = unknown>(
  method: Method,
  path: string,
  handle: (reader: Reader, body: Body, exchange: Exchange) => unknown,
  body?: z.ZodType<Body>,
): Route => ({
  host: 'api',
  method,
  path: `/activity-feeds${path}`,
  auth: false,
  testOnly: true,
  body,
  handle: (exchange: Exchange) => handle(requireReader(exchange), exchange.body as Body, exchange),
});

function readFeed(reader: Reader, { params, query }: Exchange) {
  const address = `${params.group}:${params.id}`;
  // A missing, zero or non-numeric limit falls back to 100, and a larger one is cut to it: "20"
  // gives 20, "abc" gives 100 and "500" gives 100.
  const limit = Math.min(Number(query.get('limit')) || LARGEST_PAGE, LARGEST_PAGE);
  // filter makes a new array, so sorting doesn't reorder the community's own list. The ISO
  // timestamps compare correctly as text, newest first.
  const all = reader.community.activities
    .filter((activity) => shownIn(reader, activity).includes(address))
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
  const after = query.get('after');
  // Starts just behind the activity named by the cursor. An id that isn't in the list gives -1 + 1
  // = 0, the first page.
  const start = after ? all.findIndex(({ id }) => id === after) + 1 : 0;
  // With 230 activities and a limit of 100, the pages start at 0, 100 and 200. The last has no
  // next, because 200 + 100 is not below 230.
  const page = all.slice(start, start + limit);
  return {
    activities: page.map((activity) => viewActivity(reader, activity)),
    next: start + limit < all.length ? page.at(-1)?.id : undefined,
  };
}

function addActivity(reader: Reader, body: z.infer<typeof newActivity>, { world, now }: Exchange) {
  const { userId, propertyUuid, community } = reader;
  const [feed = '', ownFeed] = body.feeds;
  // The second feed must be the author's own for this building, and the first must be one they can
  // read, so a group has to be joined before posting to it.
  if (ownFeed !== `user:${userId}-${propertyUuid}` || !readableFeeds(reader).includes(feed)) {
    throw refuse({ status: 403, code: 'NOT_A_MEMBER' });
  }
  // Residents can read announcements, so the check above lets these feeds through and posting has
  // to be refused separately.
  if (feed.startsWith('announcements:')) throw refuse({ status: 403, code: 'STAFF_ONLY' });
  const photos = (body.attachments ?? []).map(({ image_url }) => image_url);
  // An unknown image has no owner, so it fails the same comparison as one that someone else
  // uploaded.
  if (photos.some((url) => images(world)[url.replace(IMAGES, '')]?.userId !== userId)) {
    throw refuse({ status: 400, code: 'UNKNOWN_IMAGE' });
  }
  // Without polls or a subtype, the post doesn't appear under the polls address. Its revision goes
  // from 0 to 1 in activityChanged before anyone is told.
  const activity: Activity = {
    id: randomUUID(),
    authorId: userId,
    feed,
    text: body.text,
    createdAt: now().toISOString(),
    revision: 0,
    photos,
    polls: [],
    neighborLikes: 0,
    likes: [],
    bookmarks: [],
    reports: [],
    comments: [],
  };
  community.activities.push(activity);
  return activityChanged(reader, activity);
}

function castVote(reader: Reader, { option_id }: z.infer<typeof vote>, { params }: Exchange) {
  const activity = requireActivity(reader, params.id);
  const poll = activity.polls.find(({ id }) => id === params.pollId);
  // Covers a missing poll as well as a missing option, since both leave the condition undefined.
  if (!poll?.options.some(({ id }) => id === option_id)) throw refuse({ status: 404, code: 'OPTION_NOT_FOUND' });
  // Only a poll with several answers keeps the earlier ones. With option-1 cast, option-3 gives
  // both there and option-3 alone elsewhere; the Set makes a repeated vote harmless.
  const earlier = poll.isMultiple ? (poll.votes[reader.userId] ?? []) : [];
  poll.votes[reader.userId] = [...new Set([...earlier, option_id])];
  return activityChanged(reader, activity);
}

const markRoute = (name: string, list: 'likes' | 'bookmarks') =>
  feedsRoute(
    'PUT',
    `/activities/:id/${name}`,
    (reader, { value }, { params }) => {
      const activity = requireActivity(reader, params.id);
      // Taking the reader out first keeps them in the list at most once, so sending the same value
      // again doesn't change the count.
      const others = activity[list].filter((id) => id !== reader.userId);
      activity[list] = value ? [...others, reader.userId] : others;
      return activityChanged(reader, activity);
    },
    mark,
  );

export const feedsRoutes: Route[] = [
  feedsRoute('GET', '/user', (reader) => ({
    user: reader.community.users[reader.userId],
    channel: channelOf(reader),
  })),
  feedsRoute(
    'POST',
    '/feeds/query',
    (reader, { filter_tags, limit }) => {
      // A tag for another building yields an empty list instead of an error.
      const isOwn = filter_tags[0] === `propertyUuid:${reader.propertyUuid}`;
      return { feeds: isOwn ? reader.community.groups.slice(0, limit).map((group) => viewGroup(reader, group)) : [] };
    },
    feedQuery,
  ),
  feedsRoute('GET', '/feeds/:group/:id/activities', (reader, _, exchange) => readFeed(reader, exchange)),
  feedsRoute('POST', '/activities', addActivity, newActivity),
  feedsRoute('GET', '/activities/:id', (reader, _, { params }) => ({
    activity: viewActivity(reader, requireActivity(reader, params.id), true),
  })),
  feedsRoute(
    'POST',
    '/activities/:id/comments',
    (reader, { text }, { params, now }) => {
      const activity = requireActivity(reader, params.id);
      activity.comments.push({ id: randomUUID(), authorId: reader.userId, text, createdAt: now().toISOString() });
      return activityChanged(reader, activity);
    },
    comment,
  ),
  markRoute('like', 'likes'),
  markRoute('bookmark', 'bookmarks'),
  feedsRoute('POST', '/activities/:id/polls/:pollId/votes', castVote, vote),
  feedsRoute('GET', '/bookmarks', (reader) => ({
    bookmarks: reader.community.activities
      .filter((activity) => activity.bookmarks.includes(reader.userId) && shownIn(reader, activity).length > 0)
      .sort((a, b) => b.createdAt.localeCompare(a.createdAt))
      .map((activity) => ({ activity: viewActivity(reader, activity) })),
  })),
  feedsRoute(
    'POST',
    '/flags',
    (reader, target) => {
      if ('activityId' in target) {
        // Once reported, the activity is hidden from this reader, so requireActivity answers a
        // second report with 404 and the list gets no duplicate.
        requireActivity(reader, target.activityId).reports.push(reader.userId);
        // Published directly because activityChanged skips readers who can no longer see the
        // activity, and this reader is now one of them.
        publish(reader.world, channelOf(reader), { kind: 'removed', activityId: target.activityId });
      } else if (!readableFeeds(reader).includes(`${target.group}:${target.id}`)) {
        throw refuse({ status: 404, code: 'FEED_NOT_FOUND' });
      }
      return {};
    },
    flag,
  ),
  feedsRoute(
    'POST',
    '/images',
    ({ userId, world }, { file }) => {
      const id = randomUUID();
      images(world)[id] = { userId, file };
      return { file: `${IMAGES}${id}` };
    },
    upload,
  ),
  feedsRoute(
    'PATCH',
    '/users/:id',
    (reader, { set }, { params }) => {
      const { userId, community } = reader;
      const user = community.users[userId];
      if (!user || params.id !== userId) throw refuse({ status: 403, code: 'NOT_THIS_USER' });
      // Changes the shared user record in place. Views look authors up there by id, so older posts
      // and comments show the new name too; fields left out of the change stay as they were.
      Object.assign(user, set);
      userChanged(reader, user);
      return { user };
    },
    userChange,
  ),
  {
    host: 'static',
    method: 'GET',
    path: '/community-images/:id',
    handle: async ({ world, params }: Exchange) => {
      const image = ownValue(images(world), params.id);
      if (!image) throw refuse({ status: 404, code: 'IMAGE_NOT_FOUND' });
      // The type is the uploaded file's own. nosniff keeps browsers from guessing another, and the
      // sandbox policy confines the response if it is opened as a page.
      return answer({
        status: 200,
        body: new Uint8Array(await image.file.arrayBuffer()),
        headers: {
          'content-type': image.file.type,
          'content-security-policy': 'sandbox',
          'x-content-type-options': 'nosniff',
        },
      });
    },
  },
];
