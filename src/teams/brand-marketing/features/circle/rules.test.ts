import {
  claimOffer,
  filterByAudience,
  getAudienceIds,
  getCurrentCtaState,
  hasNon404Error,
  isCampaignOver,
  isOfferKnown,
  isPostExpired,
  mapError,
  sortPosts,
} from './rules';
import type { CampaignsList } from './types';

const POSTS = [{ audienceId: ' a ' }, { audienceId: 'b' }, { audienceId: null }, { audienceId: 'a' }];

test('the audiences of a feed are asked about once', () => {
  expect(getAudienceIds(POSTS)).toEqual(['a', 'b']);
});

test.each([
  ['an answer', { a: true, b: false }, [0, 2, 3]],
  ['a truthy answer that isn’t true', { a: 'yes' as unknown as boolean }, [2]],
  ['no answer', undefined, [2]],
])('after %s, only posts for everyone or for this member show', (_, memberships, shown) => {
  expect(filterByAudience(POSTS, memberships)).toEqual(shown.map((index) => POSTS[index]));
});

test('pinned posts come first, then the latest', () => {
  const post = (id: string, publishDateTime: string, pinned = false) => ({ id, publishDateTime, pinned });
  const posts = [post('old', '2026-12-01'), post('new', '2026-12-20'), post('pinned', '2026-11-01', true)];
  expect(sortPosts(posts).map(({ id }) => id)).toEqual(['pinned', 'new', 'old']);
});

test('a post expires with its benefit', () => {
  const now = Date.parse('2026-12-27T05:00:00Z');
  const isExpired = (benefitEndDateTime: string | null) => isPostExpired({ benefitEndDateTime }, now);
  expect([isExpired(null), isExpired('2026-12-27T05:00:01Z'), isExpired('2026-12-27T05:00:00Z')]).toEqual([
    false,
    false,
    true,
  ]);
});

const CAMPAIGNS: CampaignsList = {
  campaigns: [
    { campaignId: 'another-brand', ranked: [{ offerId: 'other', offerValue: { type: 'CREDIT' } }] },
    { campaignId: 'lina', ranked: [], unranked: [{ offerId: 'dinner', offerValue: { type: 'credit' } }] },
    { campaignId: 'cup', ranked: [{ offerId: 'tasting', offerValue: { type: 'PERK' } }] },
    { campaignId: 'used', ranked: [{ offerId: 'used', offerValue: { type: 'CREDIT' }, status: 'redeemed' }] },
    { campaignId: 'garden', ranked: [{ offerId: 'seeds', offerValue: { type: 'CREDIT' }, status: 'OFFERED_AGAIN' }] },
  ],
};

test.each([
  ['a credit of the post’s own campaign', 'lina', 'INITIAL', ['dinner']],
  ['a benefit that isn’t a credit', 'cup', 'INITIAL', []],
  ['a claimed credit', 'lina', 'ISSUED', []],
  ['a credit that was used, under a button without a text for it', 'used', 'INITIAL', []],
  ['a credit with a status that the app doesn’t know', 'garden', 'INITIAL', ['seeds']],
  ['a campaign that isn’t listed', 'gone', 'INITIAL', []],
  ['a post without a campaign', null, 'INITIAL', []],
])('claiming %s', async (_, campaignId, currentState, sent) => {
  const issueOffer = jest.fn(async () => true);
  const onSuccess = jest.fn();
  const options = { campaignsListData: CAMPAIGNS, campaignId, currentState, issueOffer, onSuccess, onError: jest.fn() };
  expect(await claimOffer(options)).toBe(sent.length > 0);
  expect(issueOffer.mock.calls).toEqual(sent.map((offerId) => [{ offerId }]));
  expect(onSuccess).toHaveBeenCalledTimes(sent.length);
});

test('a failed claim counts as attempted and reports its error', async () => {
  const [onSuccess, onError, error] = [jest.fn(), jest.fn(), new Error('refused')];
  const issueOffer = () => Promise.reject(error);
  const options = { campaignsListData: CAMPAIGNS, campaignId: 'lina', currentState: 'INITIAL', issueOffer };
  expect(await claimOffer({ ...options, onSuccess, onError })).toBe(true);
  expect(onError).toHaveBeenCalledWith(error);
  expect(onSuccess).not.toHaveBeenCalled();
});

test('the button follows the status of the offer', () => {
  const benefitCtas = ['INITIAL', 'ISSUED', 'REDEEMED'].map((state) => ({ state, ctaText: state, sheetId: null }));
  const stateOf = (campaignId: string) => getCurrentCtaState({ benefitCtas, campaignId }, CAMPAIGNS)?.state;
  expect([stateOf('lina'), stateOf('used')]).toEqual(['INITIAL', 'REDEEMED']);
});

test.each([
  ['runs', 'lina', false, true],
  ['has no offers', 'empty', false, false],
  ['has an offer that doesn’t say what it is', 'bare', false, false],
  ['isn’t listed anymore', 'gone', true, false],
])('a campaign that %s', (_, campaignId, isOver, isKnown) => {
  const bare = [{ campaignId: 'empty' }, { campaignId: 'bare', ranked: [{ offerId: 'bare' }] }];
  const data = { campaigns: [...CAMPAIGNS.campaigns, ...bare] };
  expect([isCampaignOver(data, campaignId), isOfferKnown(data, campaignId)]).toEqual([isOver, isKnown]);
});

const ENTRIES = [{ httpErrorCode: 409, title: 'Claimed', body: 'You have it.' }, { httpErrorCode: '410' }];

test.each([
  [{ status: 409 }, 'Claimed', 'You have it.'],
  [{ status: 410 }, 'Error', 'An error occurred. Please try again.'],
  [{ status: null, message: 'No connection' }, 'Error', 'No connection'],
  [{ status: 500, data: { message: 'Try later' }, message: 'Failed' }, 'Error', 'Try later'],
  [undefined, 'Error', 'Failed to claim offer. Please try again.'],
])('the error %j reads "%s: %s"', (error, title, body) => {
  expect(mapError(error, ENTRIES).errorDetails).toMatchObject({ title, body });
});

test('only a failure other than 404 counts as one', () => {
  expect([{ status: 500 }, { status: '404' }, {}, null].map(hasNon404Error)).toEqual([true, false, false, false]);
});
