import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { type FeatureSubscription, type FeatureType, userAgreementApi } from './requests';

const { enableFeature, disableFeature } = userAgreementApi.endpoints;

const noConnection = Object.assign(new Error('Network Error'), { isAxiosError: true, code: 'ERR_NETWORK' });

/** The answer to every change is lost; then the service lists `features`, or can't be reached either. */
const serviceThatLists = (features?: FeatureSubscription[]) => {
  const lose = async () => Promise.reject(noConnection);
  const get = async () => (features ? { data: { features } } : lose());
  return createAppStore({ fetcher: { get, post: lose, delete: lose }, handleError() {} } as unknown as ThunkExtra);
};

const listed = (feature: FeatureType, subscribed: boolean) => [{ feature, subscribed }];

test.each<[string, typeof enableFeature, FeatureType, FeatureSubscription[] | undefined, boolean]>([
  ['credit education isn’t listed once it is on', enableFeature, 'CREDIT_EDUCATION', [], true],
  ['credit education is still off', enableFeature, 'CREDIT_EDUCATION', listed('CREDIT_EDUCATION', false), false],
  ['credit education is off', disableFeature, 'CREDIT_EDUCATION', listed('CREDIT_EDUCATION', false), true],
  ['Instant Link isn’t on', enableFeature, 'INSTANT_LINK', [], false],
  ['nobody can tell', enableFeature, 'CREDIT_EDUCATION', undefined, false],
])('a change whose answer was lost is looked up: %s', async (_, change, featureId, features, isMade) => {
  const answer = await serviceThatLists(features).dispatch(change.initiate({ featureId }));
  expect(answer.error === undefined).toBe(isMade);
});
