import { leaseManagementApi } from '@core/features/lease-management/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { leaseRenewalApi } from './requests';

test.each([
  ['points', true],
  ['gym', false],
])('a change of reward whose response was lost has failed unless the lease has it: %s', async (held, isMade) => {
  const newLeaseOffer = { leaseId: 'lease', selectedBundleId: held };
  const fetcher = {
    get: async () => ({ data: { leases: [{ leaseId: 'lease', newLeaseOffer }] } }),
    put: () => Promise.reject(new Error('Offline')),
  };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const choice = { leaseId: 'lease', selectedBundleId: 'points' };
  const { error } = await dispatch(leaseRenewalApi.endpoints.changeLeaseReward.initiate(choice));
  expect(error === undefined).toBe(isMade);
});

test('a changed reward shows although the offers can’t be read again', async () => {
  const newLeaseOffer = { leaseId: 'lease', selectedBundleId: 'gym' };
  const get = jest.fn().mockRejectedValue(new Error('Offline'));
  get.mockResolvedValueOnce({ data: { leases: [{ leaseId: 'lease', newLeaseOffer }] } });
  const fetcher = { get, put: async () => ({}) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { getGeneralLeaseManagementOffers: offers } = leaseManagementApi.endpoints;
  await dispatch(offers.initiate());
  const choice = { leaseId: 'lease', selectedBundleId: 'points' };
  await dispatch(leaseRenewalApi.endpoints.changeLeaseReward.initiate(choice));
  expect(offers.select()(getState()).data?.leases[0]?.newLeaseOffer?.selectedBundleId).toBe('points');
});
