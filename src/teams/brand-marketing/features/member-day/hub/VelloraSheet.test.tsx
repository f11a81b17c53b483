/*
 * Renders the hub while the test holds the collaborations request open, and checks that the videos
 * appear only once it resolves.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import { VelloraSheet } from './VelloraSheet';

jest.mock('@core/features/placements/requests', () => ({
  ...jest.requireActual('@core/features/placements/requests'),
  usePLXScreenPlacements: () => ({ data: { placements: [] }, isLoading: false }),
}));

const mockContent = {
  allVelloraOffers: [{ id: 'mug', slug: 'mug', title: 'A mug', video: { thumbnailUrl: '/mug.png' } }],
  velloraHub: { letter: { title: 'A letter for the first' } },
};
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ data: mockContent }) }));

test('videos wait for the guests above them, which would push another one under the finger', async () => {
  const { promise, resolve } = Promise.withResolvers<unknown>();
  // Other URLs that reach this fetcher fail at once instead of staying open, so the collaborations
  // are the one request that the test itself releases.
  const get = ({ url }: { url: string }) => (url === '/collaborations' ? promise : Promise.reject({ status: 404 }));
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { VelloraSheet });
  // Without this wait the check for the missing 'Watch' would also pass on a page that had drawn
  // none of its sections yet.
  await screen.findByText('Vellora®');
  expect(screen.queryByText('Watch')).toBeNull();
  resolve({ data: [{ id: 'wool', collaboratorName: 'Harbor Wool', startDate: '2026-12-01T05:00:00Z' }] });
  await screen.findByText('Watch');
  screen.getByText('Made with friends');
});
