import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { API_HOST_CONFIG } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';
import { BASE_API_HOST } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { getBrandApiHost } from './brand-api';
import { railwayApiSlice } from './railway-api';

const { endpoints, util } = railwayApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getGame: build.query<unknown, void>({ query: () => ({ method: 'get', url: '/game', auth: true }) }),
  }),
});

test('a request goes to the brand host', async () => {
  const get = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  await store.dispatch(endpoints.getGame.initiate());
  expect(get.mock.calls.flat()[0]).toMatchObject({ url: '/game', apiHost: getBrandApiHost(store.getState()) });
  store.dispatch(util.resetApiState());
});

test.each([
  ['PRODUCTION', undefined, 'production'],
  ['STAGING', { appConfig: { isProd: true } }, 'production'],
  ['STAGING', { appConfig: { isProd: false } }, 'staging'],
  ['DEV', undefined, 'staging'],
] as const)('a test build on the %s API with the state %j uses the %s brand host', (api, state, environment) => {
  zelkStorage.setString(BASE_API_HOST, API_HOST_CONFIG[api]);
  expect(getBrandApiHost(state)).toBe(originOf('brand', environment));
});
