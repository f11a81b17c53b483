// Connection changes that run one at a time under the lock. Their callers reload the list and the current home.

import { leaseManagementApi } from '@core/features/lease-management/requests';
import { resetLeaseSelection } from '@core/features/lease-management/state';
import { resetPaymentOptionSelection } from '@core/features/pay-rent/state';
import { unitConnectionMutex } from '@core/features/residence/connection-lock';
import { setIsCurrentlyConnectingToNewUnit } from '@core/features/residence/state';
import { Svc } from '@core/services-query/svc';
import { type ActionContext, createReportedAction } from './create-action';
import { inPathParam } from './rules';

const svc = Svc.ResidentialPropertyReactive;

const lockedAction = <Result, Argument>(
  type: string,
  tags: { operationId: string; path: string },
  operation: (argument: Argument, template: string, context: ActionContext) => Promise<Result>,
) =>
  createReportedAction<Result, Argument>(type, { ...tags, svc }, (argument, context) =>
    unitConnectionMutex.acquireLock({
      setup: () => context.dispatch(setIsCurrentlyConnectingToNewUnit(true)),
      operation: () => operation(argument, tags.path, context),
      cleanup: () => context.dispatch(setIsCurrentlyConnectingToNewUnit(false)),
    }),
  );

async function connectAndRefreshOffers(url: string, body: Record<string, unknown>, { dispatch, extra }: ActionContext) {
  await extra.fetcher.post({ url, auth: true, body });
  dispatch(leaseManagementApi.util.invalidateTags(['LeaseManagementOffer']));
  dispatch(resetLeaseSelection());
  dispatch(resetPaymentOptionSelection());
}

export const connectResident = lockedAction(
  'resident/connect',
  { operationId: 'connectResident', path: '/resident/connect' },
  async (body: { residentId: string; hash?: string }, url, { extra }) =>
    (await extra.fetcher.post({ url, auth: true, body })).data,
);

export const connectUnitByHash = lockedAction(
  'residence/connectUnitByHash',
  { operationId: 'connectUnitByHash', path: '/unit/{unitUuid}/connect' },
  ({ hash, residentCode, unitUuid }: { hash?: string; residentCode?: string; unitUuid: string }, template, context) =>
    connectAndRefreshOffers(inPathParam(template, { unitUuid }), { hash: hash ?? '', residentCode }, context),
);

export const connectUnitToUser = lockedAction(
  'residence/connectUnitToUser',
  { operationId: 'connectUnitToUser', path: '/resident/{residentId}/connect' },
  ({ residentId }: { residentId?: string }, template, context) =>
    connectAndRefreshOffers(inPathParam(template, { residentId }), {}, context),
);

export const disconnectUnitByUuid = lockedAction(
  'residence/disconnectUnitByUuid',
  { operationId: 'disconnectUnitByUuid', path: '/unit/{unitUuid}/connection' },
  async ({ unitUuid }: { unitUuid: string }, template, { extra }) => {
    await extra.fetcher.delete({ url: inPathParam(template, { unitUuid }), auth: true });
  },
);

export const postOutOfNetworkUnitConnect = lockedAction(
  `${svc}/postOutOfNetworkUnitConnect`,
  { operationId: 'postOutOfNetworkUnitConnect', path: '/unit/out-of-network/{unitUuid}/connect' },
  (unitUuid: string, template, context) => connectAndRefreshOffers(inPathParam(template, { unitUuid }), {}, context),
);
