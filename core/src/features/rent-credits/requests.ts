import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';

export interface RentCreditTotal {
  /** In dollars. */
  totalValue: number;
}

export interface RentCreditPurchase {
  points: number;
  /** The same over all tries of one purchase, so that points are never taken twice. */
  requestId?: string;
}

export const purchaseRentCredit = createServiceAction<RentCreditTotal, RentCreditPurchase>(
  'loyalty/purchaseRentCredit',
  ({ points, requestId }) => ({
    method: 'post',
    url: '/loyalty/credits/rent/purchase',
    auth: true,
    body: { points },
    extraHeaders: requestId ? { 'Idempotency-Key': requestId } : undefined,
    svc: Svc.Loyalty,
    operationId: 'purchaseRentCredit',
  }),
);

/** What the request with this key has bought: one purchase, or none. */
export const findRentCredit = createServiceAction<Pick<RentCreditPurchase, 'points'>[], string>(
  'loyalty/findRentCredit',
  (idempotencyKey) => ({
    method: 'get',
    url: '/loyalty/credits/rent/purchases',
    auth: true,
    params: { idempotencyKey },
    schema: s.array(s.object({ points: s.number })),
    svc: Svc.Loyalty,
    operationId: 'findRentCredit',
  }),
);

const totalRequest = () => ({
  method: 'get' as const,
  url: '/loyalty/credits/rent',
  auth: true,
  schema: s.object<RentCreditTotal>({ totalValue: s.number }),
  svc: Svc.Loyalty,
  operationId: 'getRentCreditTotal',
});

export const getRentCreditTotal = createServiceAction<RentCreditTotal>('loyalty/getRentCreditTotal', totalRequest);

/** The same request without the slice, whose total drops to 0 while it loads. */
export const peekRentCreditTotal = createServiceAction<RentCreditTotal>('loyalty/peekRentCreditTotal', totalRequest);
