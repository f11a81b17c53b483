import { residentConnectionsRequest } from '@core/features/awards/requests';
import { escrowAccountSchema } from '@core/features/awards/schemas';
import type { LeaseResidents } from '@core/features/awards/types';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { leaseIdOf } from './rules';
import type { Deposit, DepositReceipt, Escrow } from './types';

const service = { auth: true, svc: Svc.ResidentialProperty };
const receiptSchema = s.object<DepositReceipt>({
  id: s.string,
  shares: s.array(s.object({ name: s.string, pointAmount: s.number })),
});

export const getEscrowAccounts = createServiceAction<Escrow>('ownerIssuedPoints/getEscrowAccounts', () => ({
  ...service,
  method: 'get',
  url: '/residential/escrow/accounts',
  schema: s.counted('accounts', s.object<Escrow>({ accounts: s.withDefault(s.list(escrowAccountSchema), []) })),
}));

export const getResidentConnections = createServiceAction<LeaseResidents, string>(
  'residence/getResidentConnections',
  (leaseId) => ({ ...residentConnectionsRequest(leaseId), operationId: 'getResidentConnections' }),
);

/** Loads the escrow accounts, and starts loading each lease's residents. */
export const getClaimablePointBuckets = createAsyncThunk<void, void, { extra: ThunkExtra }>(
  'owner-issued-points/getClaimablePointBuckets',
  async (_, { dispatch, rejectWithValue }) => {
    const result = await dispatch(getEscrowAccounts());
    if (getEscrowAccounts.rejected.match(result)) throw rejectWithValue(result.payload);
    for (const account of result.payload.accounts) void dispatch(getResidentConnections(leaseIdOf(account)));
  },
);

export const depositPoints = createServiceAction<
  DepositReceipt | undefined,
  Deposit & { headers: Record<string, string> }
>('ownerIssuedPoints/depositPoints', ({ accountId, recipients, headers }) => ({
  ...service,
  method: 'post',
  url: path`/residential/escrow/accounts/${accountId}/deposits`,
  body: { recipients },
  extraHeaders: headers,
  // Any 2xx is a deposit; the receipt shows what was sent where the record is missing.
  schema: s.orElse(receiptSchema, undefined),
}));

export const findDeposit = createServiceAction<DepositReceipt[], string>(
  'ownerIssuedPoints/findDeposit',
  (idempotencyKey) => ({
    ...service,
    method: 'get',
    url: '/residential/escrow/deposits',
    params: { idempotencyKey },
    schema: s.list(receiptSchema),
  }),
);

export const sendDepositFeedback = createServiceAction<unknown, { depositId: string; rating: number; comment: string }>(
  'ownerIssuedPoints/sendDepositFeedback',
  ({ depositId, ...body }) => ({
    ...service,
    ...retryOnce,
    method: 'post',
    url: path`/residential/escrow/deposits/${depositId}/feedback`,
    body,
  }),
);
