import { createAppStore } from '../store/create-store';
import { refreshOldQueries } from '../store/reload-queries';
import type { ThunkExtra } from '../store/thunk-extra';
import { claimsApi } from './claims';

const LOST = { status: 504, data: {} };

test.each([
  ['a lost response to a claim that was made', LOST, 'ISSUED', true],
  ['a lost response to one that wasn’t', LOST, 'AVAILABLE', false],
  ['a refusal', { status: 403, data: { code: 'NOT_IN_CIRCLE' } }, 'ISSUED', false],
])('after %s, the service’s record decides', async (_, response, status, isClaimed) => {
  const fetcher = {
    post: () => Promise.reject({ isAxiosError: true, response }),
    get: async () => ({ data: { userOfferStatuses: { dinner: { status } } } }),
  };
  const { dispatch } = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const claim = claimsApi.endpoints.issueAmbrelOffer.initiate({ externalCampaignIds: ['dinner'] });
  expect((await dispatch(claim)).error === undefined).toBe(isClaimed);
});

test('a card that stays on screen for days follows a claim that was made on another device', async () => {
  jest.useFakeTimers();
  let status = 'AVAILABLE';
  const get = async () => ({ data: { userOfferStatuses: { dinner: { status } } } });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const question = { externalCampaignIds: ['dinner'] };
  await store.dispatch(claimsApi.endpoints.getAmbrelOffersStatuses.initiate(question));
  status = 'ISSUED';
  await jest.advanceTimersByTimeAsync(31 * 60_000);
  refreshOldQueries(store);
  await jest.advanceTimersByTimeAsync(100);
  const { data } = claimsApi.endpoints.getAmbrelOffersStatuses.select(question)(store.getState() as never);
  expect(data?.userOfferStatuses?.dinner?.status).toBe('ISSUED');
  jest.useRealTimers();
});
