/*
 * Opens the detail screen on a store with a fake fetcher and checks what a member sees as offers
 * end, claims fail and connections drop. Each test brings its own get handler, which answers by
 * the end of the URL, and a post handler where something is sent. Most tests pass the story in the
 * route. The one that gives only an ID has to find it in the mocked feed and get past the audience
 * check.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, screen } from '@testing-library/react';
import { ambrelApi } from '../requests';
import type { BlogPost } from '../types';
import AmbrelFeedDetail from './AmbrelFeedDetail';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

/**
 * The button texts are told apart by state, which is how the tests recognise the state of an
 * offer. The end date has to lie in the past when the tests run; those that claim the benefit set
 * it to null, so that the offer is still open.
 */
const mockPost = {
  id: 'table',
  title: 'The kitchen table',
  tags: [],
  publishDateTime: '2026-01-01T12:00:00Z',
  content: [],
  campaignId: 'lina',
  benefitTileTitle: '$20 toward dinner',
  benefitEndDateTime: '2026-01-02T12:00:00Z',
  benefitCtas: [
    { state: 'INITIAL', ctaText: 'Claim $20' },
    { state: 'ISSUED', ctaText: 'How to use it', sheetId: 'how-to' },
    { state: 'REDEEMED', ctaText: 'Enjoyed' },
  ],
} as unknown as BlogPost;

jest.mock('@core/services/content/use-content-query', () => ({
  // Adds an audience that mockPost itself doesn't have, so only a story looked up in the feed is
  // limited to some members.
  useContentQuery: () => ({ data: { ambrelFeed: { posts: [{ ...mockPost, audienceId: 'regulars' }] } }, refetch() {} }),
}));

/**
 * Returns the store, so that a test can dispatch to it once the screen is open. handleError does
 * nothing, since some of the requests are meant to fail.
 */
function open(params: { postId: string; blogPost?: BlogPost }, fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { AmbrelFeedDetail, AmbrelEntryFlow: null }, { params });
  return store;
}

// Having claimed an offer counts for more than its end. ISSUED keeps a working button, REDEEMED
// keeps its own text but can't be pressed, and only the offer that was never claimed reads
// “Ended”.
test.each([
  ['ISSUED', 'How to use it', false],
  ['REDEEMED', 'Enjoyed', true],
  [null, 'Ended', true],
])('after the end of an offer in the state %s, its button says “%s”', async (status, name, isOff) => {
  const offer = { offerId: 'dinner', offerValue: { type: 'CREDIT' }, status };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/ambrel/membership')) return { data: { isAmbrel: true } };
    if (url.endsWith('/ambrel/campaigns')) return { data: { campaigns: [{ campaignId: 'lina', ranked: [offer] }] } };
    return { data: { tags: {} } };
  };
  open({ postId: 'table', blogPost: mockPost }, { get });
  const button = await screen.findByRole('button', { name });
  // The attribute is text and may be missing, so it is compared with 'true'; null then counts as
  // enabled.
  expect(button.getAttribute('aria-disabled') === 'true').toBe(isOff);
});

test('a claimed benefit’s button says so at once, also when the offers can’t be read again', async () => {
  // Set by the claim. From then on, reading the campaigns throws, so the new button text can't
  // have come from a fresh answer of the server.
  let isClaimed = false;
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/ambrel/membership')) return { data: { isAmbrel: true } };
    if (!url.endsWith('/ambrel/campaigns')) return { data: { tags: {} } };
    if (isClaimed) throw new Error('No connection');
    const offer = { offerId: 'dinner', offerValue: { type: 'CREDIT' } };
    return { data: { campaigns: [{ campaignId: 'lina', ranked: [offer] }] } };
  };
  const post = async ({ url }: { url: string }) => {
    isClaimed = url.endsWith('/ambrel/offers/issue');
    return { data: {} };
  };
  open({ postId: 'table', blogPost: { ...mockPost, benefitEndDateTime: null } }, { get, post });
  fireEvent.click(await screen.findByRole('button', { name: 'Claim $20' }));
  await screen.findByRole('button', { name: 'How to use it' });
});

test('why a benefit wasn’t claimed stands below it until the next press', async () => {
  const offer = { offerId: 'dinner', offerValue: { type: 'CREDIT' } };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/ambrel/membership')
      ? { isAmbrel: true }
      : { tags: {}, campaigns: [{ campaignId: 'lina', ranked: [offer] }] },
  });
  // Succeeds unless told otherwise. The single rejection queued below is used up by the first
  // press, and the second one goes through.
  const post = jest.fn(async () => ({ data: {} }));
  open({ postId: 'table', blogPost: { ...mockPost, benefitEndDateTime: null } }, { get, post });
  const button = await screen.findByRole('button', { name: 'Claim $20' });
  post.mockRejectedValueOnce({ isAxiosError: true, response: { status: 403, data: {} } });
  fireEvent.click(button);
  await screen.findByText('Members only: This offer is for members of Ambrel.');
  fireEvent.click(button);
  await screen.findByRole('button', { name: 'How to use it' });
  // Finding the new button isn't enough, as the old message could still stand beneath it.
  expect(screen.queryByText(/^Members only/)).toBeNull();
});

test('a story for some members isn’t called taken down while nobody can say whether this is one of them', async () => {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/ambrel/membership') ? { isAmbrel: true } : { tags: {}, campaigns: [] },
  });
  const post = jest.fn(async () => ({ data: { memberships: { regulars: true } } }));
  // The first audience check fails, which leaves open whether this member is one of the regulars.
  // The page must then offer another try, not say that the story is missing. The second check
  // answers with true.
  post.mockRejectedValueOnce({ isAxiosError: true, response: { status: 503, data: {} } });
  // Passes no blogPost, because a story handed over in the route would skip the feed and the
  // audience check with it.
  open({ postId: 'table' }, { get, post });
  await screen.findByText('We couldn’t load this story');
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('The kitchen table');
  // Whoever it is shared with may be one of the others.
  screen.getByText('It’s for some members only, so it may not open for everyone.');
});

test('a story stays open while a phone that slept has no connection or token yet', async () => {
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/ambrel/membership') ? { isAmbrel: true } : { tags: {}, campaigns: [] },
  }));
  const store = open({ postId: 'table', blogPost: mockPost }, { get });
  await screen.findByText('The kitchen table');
  // Applies to all further reads, unlike a rejection for one call only.
  get.mockRejectedValue(new Error('Token refresh failed'));
  // Invalidating the tag makes the membership query in use ask again, and this time it fails.
  await act(async () => void store.dispatch(ambrelApi.util.invalidateTags(['AmbrelMembership'])));
  // Makes sure that the failure has reached the store. Otherwise the last check would pass without
  // having tested anything.
  expect(ambrelApi.endpoints.getIsAmbrel.select()(store.getState() as never).isError).toBe(true);
  screen.getByText('The kitchen table');
});
