/*
 * Checks that the feed holds back stories which have already loaded until its filters are there.
 * The content client is replaced by one that answers with a post at once but leaves the filters
 * open until the test resolves them. Membership and tags come from a fake fetcher in the store.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, screen } from '@testing-library/react';
import { AMBREL_FILTERS_QUERY } from '../content';
import AmbrelFeed from './AmbrelFeed';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

const post = {
  id: 'table',
  inFeedTitle: 'The kitchen table',
  tags: [],
  feedContent: [],
  publishDateTime: '2026-01-01',
};
const filters = Promise.withResolvers<object>();
/**
 * Jest moves jest.mock calls above the other code and lets their factories use outside variables
 * only if the name starts with mock.
 */
const mockRequest = (query: unknown) =>
  query === AMBREL_FILTERS_QUERY ? filters.promise : Promise.resolve({ data: { ambrelFeed: { posts: [post] } } });
jest.mock('@core/services/content/content-client', () => ({
  // The arrow function puts off reading mockRequest until a request is made, when the constant has
  // been set.
  getClient: () => ({ read() {}, request: (query: unknown) => mockRequest(query) }),
}));

test('stories wait for the filters above them, which would push another one under the finger', async () => {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/ambrel/membership') ? { isAmbrel: true } : { tags: {} },
  });
  renderScreen(createAppStore({ fetcher: { get } } as unknown as ThunkExtra), { AmbrelFeed, AmbrelEntryFlow: null });
  await screen.findByText('Ambrel');
  // Gives the post time to arrive. Without this pause, the check for its absence could pass merely
  // because nothing had loaded yet.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText('The kitchen table')).toBeNull();
  filters.resolve({ data: { ambrelFeed: { filters: [{ id: 'dining', name: 'dining', displayName: 'Dining' }] } } });
  await screen.findByText('The kitchen table');
  screen.getByText('Dining');
});
