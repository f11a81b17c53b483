/** @jest-environment node */
import type { CommunityPostAccess, FeedActivity, FeedRecord, JoinGroupResult } from '@core/features/community/types';
import type { Exchange, Method } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { channelOf } from '../realtime/channels.ts';
import { ALDER_COURT, HARBOR_LANE, JUNIPER_HOUSE, LISTINGS, toResidentUnit } from '../residence/buildings.ts';
import { connectHome } from '../residence/switch-home.ts';
import { ADA_ID, BEN_ID, ELI_ID } from '../start/members.ts';
import { communityRoutes } from './routes.ts';
import { approveGroupRequests } from './state.ts';

/**
 * World reads this variable through a closure, so a test moves time forward by assigning to it,
 * without building a new world.
 */
let now: number;
let world: World;
beforeEach(() => {
  now = Date.parse('2026-12-27T12:00:00Z');
  world = new World(() => new Date(now));
});

/**
 * Runs a handler without a server. Routes are matched on their literal pattern, such as
 * "/activities/:id", so the values for its placeholders have to be passed in params.
 */
function call<Answer>(method: Method, path: string, exchange: Partial<Exchange> = {}): Answer {
  const route = communityRoutes.find((known) => known.method === method && known.path === path);
  const request = { world, now: world.now, headers: {}, params: {}, query: new URLSearchParams(), ...exchange };
  // The schema only accepts or rejects here. Its parsed result is dropped, so the handler gets the
  // raw body, without changes such as trimming.
  if (exchange.body && !route?.body?.safeParse(exchange.body).success) throw new Error('INVALID_REQUEST');
  return route?.handle(request as unknown as Exchange<never>) as Answer;
}

const AT_PROPERTY = '/property/:propertyUuid/community';

/**
 * Opens a building's community as one member and returns helpers bound to the token from the
 * access route. The token is fetched once, so the helpers keep using it after the member moves,
 * which is what the first test relies on.
 */
function open(memberId: string, { uuid } = ALDER_COURT) {
  const member = { memberId, params: { propertyUuid: uuid } };
  const { userId, token } = call<CommunityPostAccess>('POST', `${AT_PROPERTY}/access`, member);
  const headers = { authorization: `Bearer ${token}` };
  const read = (group: string, id: string) =>
    call<{ activities: FeedActivity[] }>('GET', '/activity-feeds/feeds/:group/:id/activities', {
      headers,
      params: { group, id },
    }).activities;
  return {
    userId,
    // The home address joins user and building, just as shownIn builds it.
    home: () => read('home', `${userId}-${uuid}`),
    read,
    feeds: (method: Method, path: string, body?: object, params = {}) =>
      call<{ activity: FeedActivity }>(method, `/activity-feeds${path}`, { headers, body, params }),
    groups: () =>
      call<{ feeds: FeedRecord[] }>('POST', '/activity-feeds/feeds/query', {
        headers,
        body: { filter_tags: [`propertyUuid:${uuid}`], limit: 100 },
      }).feeds,
    join: (feedId: string) =>
      call<JoinGroupResult>('POST', `${AT_PROPERTY}/groups/:feedId/join`, {
        memberId,
        params: { ...member.params, feedId },
      }),
    // A post names two feeds in a fixed order, the target and then the author's own; addActivity
    // refuses another second entry.
    postTo: (feed: string, text: string) =>
      call<{ activity: FeedActivity }>('POST', '/activity-feeds/activities', {
        headers,
        body: { type: 'post', feeds: [feed, `user:${userId}-${uuid}`], text },
      }).activity,
  };
}

/**
 * Matches a thrown refusal by its code alone, whatever its status or message.
 */
const refused = (code: string) => expect.objectContaining({ refusal: expect.objectContaining({ code }) });
const moveIn = (memberId: string, building: typeof ALDER_COURT) =>
  connectHome(world, memberId, toResidentUnit(LISTINGS.find((listing) => listing.building === building) as never));

test('each building has its own feed, and a former resident’s access serves nothing', () => {
  moveIn(ELI_ID, ALDER_COURT);
  const [ada, ben, eli] = [open(ADA_ID), open(BEN_ID, HARBOR_LANE), open(ELI_ID)];
  ada.postTo(`general:${ALDER_COURT.uuid}`, '<b>Hello</b>, Alder Court');
  // The new post comes first because it is stamped with the current time, while the seeded posts
  // are hours older.
  expect(eli.home()[0]).toMatchObject({ text: '<b>Hello</b>, Alder Court', user: { name: 'Ada Moreno' } });
  const atHarborLane = ben.home().map(({ id }) => id);
  // Without this check, an empty Harbor Lane feed would let the comparison below pass without
  // proving anything.
  expect(atHarborLane.length).toBeGreaterThan(0);
  expect(ada.home().filter(({ id }) => atHarborLane.includes(id))).toEqual([]);
  // Reading a feed of another building gives an empty list, not a refusal, because readFeed only
  // filters by address.
  expect(ben.read('general', ALDER_COURT.uuid)).toEqual([]);

  // The move changes the current home, so the old token fails in requireReader and a new access
  // request fails in requireResident.
  moveIn(ELI_ID, JUNIPER_HOUSE);
  expect(() => eli.home()).toThrow(refused('ACCESS_ENDED'));
  expect(() => open(ELI_ID)).toThrow(refused('NOT_A_RESIDENT'));
});

test('a vote counts once: another answer replaces it where only one is allowed', () => {
  const ada = open(ADA_ID);
  const polls = ada.read('polls', ALDER_COURT.uuid);
  const vote = (isUnique: boolean, options: string[]) => {
    const post = polls.find((activity) => activity.polls?.[0]?.enforce_unique_vote === isUnique);
    // Counts come from the snapshot read before voting. Views are built anew for each answer, so
    // the votes below don't change it.
    const before = Object.values(post?.polls?.[0]?.vote_counts_by_option ?? {}).reduce((sum, count) => sum + count, 0);
    const path = '/activities/:id/polls/:pollId/votes';
    const params = { id: post?.id, pollId: post?.polls?.[0]?.id };
    const answers = options.map((option_id) => ada.feeds('POST', path, { option_id }, params));
    const poll = answers.at(-1)?.activity.polls?.[0];
    const after = Object.values(poll?.vote_counts_by_option ?? {}).reduce((sum, count) => sum + count, 0);
    return { added: after - before, own: Object.keys(poll?.own_votes_by_option_id ?? {}) };
  };
  // The repeated option-1 adds nothing and option-3 then replaces it, so three requests leave one
  // vote.
  expect(vote(true, ['option-1', 'option-1', 'option-3'])).toEqual({ added: 1, own: ['option-3'] });
  // Several answers are allowed here: the repeat is dropped and option-3 is added, which leaves
  // two votes.
  expect(vote(false, ['option-1', 'option-1', 'option-3'])).toEqual({ added: 2, own: ['option-1', 'option-3'] });
});

test('an open group is joined at once, another after its approval, unless the request is withdrawn', () => {
  const ada = open(ADA_ID);
  const isMember = (id: string) => ada.groups().find((group) => group.id === id)?.own_membership?.status === 'member';
  expect(() => ada.postTo('food:ac-food', 'Hungry')).toThrow(refused('NOT_A_MEMBER'));
  expect(ada.join('ac-food')).toEqual({ status: 'member', feedType: 'food', feedId: 'ac-food' });
  expect(ada.postTo('food:ac-food', 'Hungry').feeds[0]).toBe('food:ac-food');

  const [garden, families] = [ada.join('ac-garden'), ada.join('ac-families')];
  // Asking again returns the pending request with the same id and adds no second one.
  expect(ada.join('ac-garden')).toEqual(garden);
  const requestId = families.status === 'pending' ? families.request.id : '';
  call('DELETE', `${AT_PROPERTY}/group-requests/:requestId`, {
    memberId: ADA_ID,
    params: { propertyUuid: ALDER_COURT.uuid, requestId },
  });
  expect(isMember('ac-garden')).toBe(false);
  // Five minutes is past the three that approval takes, so the remaining request is due.
  now += 5 * 60_000;
  const { history } = channelOf(world, `community:${ALDER_COURT.uuid}#${ADA_ID}`);
  // Earlier joins have already published to this channel, so only messages after this point belong
  // to the approval.
  const heard = history.length;
  approveGroupRequests(world);
  expect(history.slice(heard).map(({ data }) => data)).toEqual([{ kind: 'feeds' }]);
  expect([isMember('ac-garden'), isMember('ac-families')]).toEqual([true, false]);
});

test('a reported post is gone for the member, and a removed one shows only in its author’s profile', () => {
  moveIn(ELI_ID, ALDER_COURT);
  const [ada, eli] = [open(ADA_ID), open(ELI_ID)];
  const [reported] = ada.home();
  ada.feeds('POST', '/flags', { activityId: reported?.id });
  // A report hides the post from the member who made it, and the next one moves up.
  expect(ada.home()[0]?.id).not.toBe(reported?.id);
  expect(eli.home()[0]?.id).toBe(reported?.id);

  // Both members read the same profile feed, the first one's, so the difference comes only from
  // who is asking.
  const removedFor = ({ read }: typeof ada) =>
    read('user', `${ada.userId}-${ALDER_COURT.uuid}`).filter(({ moderation }) => moderation).length;
  expect([removedFor(ada), removedFor(eli)]).toEqual([1, 0]);
  expect(ada.home().some(({ moderation }) => moderation)).toBe(false);
});
