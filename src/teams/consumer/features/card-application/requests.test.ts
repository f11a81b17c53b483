/*
 * Lets the identity check's post fail while the get still answers, so that the status read
 * afterwards decides the result: SUBMITTED yields the application as data, DRAFT keeps the error.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkCardApplicationApi } from './requests';

test.each([
  ['SUBMITTED', { data: { status: 'SUBMITTED' } }],
  ['DRAFT', { error: expect.anything() }],
])('after an identity check whose response was lost, an application that is %s', async (status, result) => {
  const fetcher = {
    get: async () => ({ data: { id: '1', cardProduct: 'SAPREL', status } }),
    post: async () => Promise.reject(new Error('Network Error')),
  };
  // The real store is built around the fake fetcher, so the endpoint's own fallback runs.
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { verifyApplicantIdentity } = zelkCardApplicationApi.endpoints;
  const verifying = verifyApplicantIdentity.initiate({ applicationId: '1', journeyApplicationToken: 'token' });
  expect(await store.dispatch(verifying as never)).toMatchObject(result);
});
