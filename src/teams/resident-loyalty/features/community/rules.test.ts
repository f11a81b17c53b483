import { MINUTE_MS } from '@core/services/time/durations';
import type { FeedPoll, FeedRecord } from '@platform/activity-feeds/types';
import { createPost } from './create-post';
import { capitalizeFirstLetter, formatRelativeTime } from './format';
import { groupNameOf, listGroups, nameOfPostGroup, POLLS_AND_SURVEYS_GROUP } from './groups';
import { computePollVoteState, getPostSubtype, getShowResultsFromActivity } from './polls';
import { saveProfile } from './save-profile';

describe('groups', () => {
  const feed = (group: string, id: string, status = 'member', name = id): FeedRecord => ({
    group,
    id,
    name,
    own_membership: { status },
  });
  const list = (sources: Partial<Parameters<typeof listGroups>[0]>) =>
    listGroups({ feeds: [], joinedFeeds: [], furtherGroups: [], userId: 'ada', propertyUuid: 'alder', ...sources });

  test('run from all posts to the polls: known types in their order, then the others by type', () => {
    const feeds = [
      feed('zines', 'z'),
      feed('pets', 'dogs'),
      feed('general', 'alder'),
      feed('chess', 'c'),
      feed('announcements', 'news'),
      feed('pets', 'cats'),
      feed('food', 'supper', 'none'),
      feed('garden', 'roof', 'none'),
    ];
    const furtherGroups = [
      { type: 'group_request', id: 'request-1', name: 'Choir', isPending: true },
      { type: 'pets', id: 'cats', name: 'Cats' },
    ];
    const groups = list({ feeds, furtherGroups, joinedFeeds: [{ feedType: 'garden', feedId: 'roof' }] });
    expect(groups.feedGroupList.map(({ id }) => id)).toEqual([
      'ada-alder',
      'news',
      'dogs',
      'cats',
      'roof',
      'c',
      'z',
      'request-1',
      POLLS_AND_SURVEYS_GROUP.id,
    ]);
    expect(groups.otherGroups.map(({ id }) => id)).toEqual(['supper']);
  });

  test.each([
    ['Pets - Dog owners', 'Dog owners'],
    ['A - B - C', 'B - C'],
    ['Chess', 'Chess'],
    [undefined, ''],
  ])('%s is listed as “%s”', (name, listed) => expect(groupNameOf(name)).toBe(listed));

  test.each([
    ['Dog owners', ['pets:dogs', 'user:leo-alder']],
    ['Dog owners', ['user:leo-alder', 'pets:dogs']],
    ['Lost and found', ['lost_and_found:keys']],
    ['', ['user:leo-alder', 'general:alder']],
    ['', ['user:leo-alder']],
  ])('“%s” is the group of a post in %j', (name, feeds) => {
    expect(nameOfPostGroup(feeds, [{ type: 'pets', id: 'dogs', name: 'Dog owners' }])).toBe(name);
  });
});

describe('polls', () => {
  const options = ['a', 'b', 'c'].map((id) => ({ id, text: id }));
  const poll = (more: Partial<FeedPoll>) => computePollVoteState({ id: 'poll', options, ...more });

  test.each<[string, Record<string, number> | undefined, number[], number]>([
    ['thirds', { a: 1, b: 1, c: 1 }, [33, 33, 33], 3],
    ['halves go up', { a: 1, b: 7 }, [13, 88, 0], 8],
    ['votes for a removed option count', { a: 1, gone: 3 }, [25, 0, 0], 4],
    ['no votes', undefined, [0, 0, 0], 0],
  ])('percentages: %s', (_, vote_counts_by_option, percentages, totalVotes) => {
    const state = poll({ vote_counts_by_option });
    expect(state.options.map(({ percentage }) => percentage)).toEqual(percentages);
    expect(state.totalVotes).toBe(totalVotes);
  });

  test('own votes come from the map alone when there is one', () => {
    const own_votes = [{ option_id: 'a', id: 'vote-1' }];
    expect(poll({ own_votes })).toMatchObject({ hasVoted: true, ownVoteIdsByOptionId: { a: 'vote-1' } });
    expect(poll({ own_votes, own_votes_by_option_id: {} }).hasVoted).toBe(false);
    const state = poll({ own_votes_by_option_id: { b: {} } });
    expect(state.options.filter(({ isOwnVote }) => isOwnVote).map(({ id }) => id)).toEqual(['b']);
    expect(state.ownVoteIdsByOptionId).toEqual({});
  });

  test('a post says what it asks and whether results show', () => {
    expect(
      ['poll', 'survey', 'quiz', undefined].map((post_subtype) => getPostSubtype({ custom: { post_subtype } })),
    ).toEqual(['poll', 'survey', undefined, undefined]);
    expect([{}, { show_results: false }].map((custom) => getShowResultsFromActivity({ custom }))).toEqual([
      true,
      false,
    ]);
  });
});

describe('texts', () => {
  beforeEach(() => jest.useFakeTimers({ now: new Date('2026-12-27T12:00:00Z') }));
  afterEach(() => jest.useRealTimers());

  test.each([
    [-5, 'Just now', 'now'],
    [0.99, 'Just now', 'now'],
    [1, '1 minute ago', '1m'],
    [119, '1 hour ago', '1h'],
    [24 * 60 - 1, '23 hours ago', '23h'],
    [47 * 60, '1 day ago', '1d'],
    [48 * 60, '2 days ago', '2d'],
    [400 * 24 * 60, '400 days ago', '400d'],
  ])('%p minutes ago', (minutes, full, compact) => {
    const time = new Date(Date.now() - minutes * MINUTE_MS);
    expect([formatRelativeTime(time), formatRelativeTime(time.toISOString(), true)]).toEqual([full, compact]);
  });

  test('a missing or unreadable time is left out, and a type becomes words', () => {
    expect([undefined, '', 'soon'].map((time) => formatRelativeTime(time))).toEqual(['', '', '']);
    expect(capitalizeFirstLetter('lost_and-found')).toBe('Lost and found');
  });
});

describe('a new post', () => {
  const photo = (name: string, uri = `file:///${name}`) => ({ name, uri, type: 'image/png' });
  const draft = {
    text: ' Hello! ',
    images: [photo('one.png'), photo('two.png')],
    group: { type: 'home', id: 'ada-alder', name: 'All posts' },
    userId: 'ada',
    propertyUuid: 'alder',
  };
  const feeds = (answer: (name: string) => { file?: string } = (name) => ({ file: `/${name}` })) => ({
    uploadImage: jest.fn(async ({ file }: { file: { name: string } }) => answer(file.name)),
    addActivity: jest.fn(),
  });

  test('goes to the building and to the member’s own feed, as typed and with its photos in order', async () => {
    const client = feeds();
    await createPost(client, draft);
    expect(client.addActivity).toHaveBeenCalledWith({
      type: 'post',
      feeds: ['general:alder', 'user:ada-alder'],
      text: ' Hello! ',
      attachments: ['/one.png', '/two.png'].map((image_url) => ({ type: 'image', image_url, custom: {} })),
    });
    await createPost(client, { ...draft, images: [], group: { type: 'pets', id: 'dogs', name: 'Dogs' } });
    expect(client.addActivity).toHaveBeenLastCalledWith({
      type: 'post',
      feeds: ['pets:dogs', 'user:ada-alder'],
      text: ' Hello! ',
    });
  });

  test('stays the same when it is sent again, so that the service can tell', async () => {
    let count = 0;
    const client = feeds((name) => ({ file: `/${name}-${count++}` }));
    client.addActivity.mockRejectedValueOnce(new Error('The answer was lost'));
    const retried = { ...draft, images: [photo('three.png')] };
    await expect(createPost(client, retried)).rejects.toThrow();
    await createPost(client, retried);
    const [[first], [second]] = client.addActivity.mock.calls as [[object], [object]];
    expect(second).toEqual(first);
  });

  test.each([
    ['whose upload gives no address', feeds(() => ({})), [photo('one.png')]],
    ['without a location', feeds(), [photo('one.png'), photo('two.png', '')]],
  ])('isn’t added with a photo %s', async (_, client, images) => {
    await expect(createPost(client, { ...draft, images })).rejects.toThrow();
    expect(client.addActivity).not.toHaveBeenCalled();
  });

  test.each([
    ['only blanks', { text: '  \n' }],
    ['no group', { group: undefined }],
    ['no property', { propertyUuid: undefined }],
  ])('with %s sends nothing', async (_, change) => {
    const client = feeds();
    expect(await createPost(client, { ...draft, ...change })).toBe(false);
    expect(client.uploadImage).not.toHaveBeenCalled();
  });
});

test('a profile is saved trimmed in both places, and a failed sync doesn’t undo it', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const client = {
    user: { getState: () => ({ id: 'ada', image: '/old.png' }) } as never,
    uploadImage: jest.fn(async () => ({})),
    updateUser: jest.fn().mockRejectedValue(new Error('offline')),
  };
  const updateProfile = jest.fn(async () => {});
  const newAvatar = { uri: 'file:///me', name: '', type: '' };
  expect(await saveProfile(client, { displayName: ' Ada M. ', newAvatar, propertyUuid: 'alder', updateProfile })).toBe(
    true,
  );
  const userDetails = { displayName: 'Ada M.', imageUrl: '/old.png' };
  expect(updateProfile).toHaveBeenCalledWith({ propertyUuid: 'alder', data: { userDetails } });
  expect(client.updateUser).toHaveBeenCalledWith('ada', { name: 'Ada M.', image: '/old.png' });
  expect(client.uploadImage).toHaveBeenCalledWith({
    file: { uri: 'file:///me', name: 'avatar.jpg', type: 'image/jpeg' },
    upload_sizes: [{ width: 400, height: 400, resize: 'clip', crop: 'center' }],
  });
});
