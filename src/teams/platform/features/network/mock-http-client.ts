import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';

const openChecks = {
  checks: [
    {
      id: 'check123',
      merchantId: 'merchant123',
      merchantName: 'E2E Restaurant',
      orderId: 'order123',
      displayNumber: '123',
      totalAmount: 5000,
    },
  ],
};

const checkDetail = {
  check: {
    id: 'check123',
    checkState: 'OPEN',
    checkAmounts: { subtotalAmountCents: 4000, requiredTotalAmountCents: 5000 },
    dueAmountCents: 5000,
    taxAmountCents: 1000,
    items: [{ id: 'item1', name: 'E2E Test Item', priceCents: 4000, quantity: 1 }],
  },
};

const checkMember = { zelkMemberId: null, firstName: null, visitId: null };

const merchant = {
  id: 'merchant123',
  name: 'Test Restaurant',
  default_image: { url: 'https://example.com/placeholder.png' },
};

/** The first rule that fits decides: the member and the split of a check lie below the check itself. */
function answerTo(url: string): unknown {
  if (url === '/public/pos/checks') return openChecks;
  const isOfCheck = url.includes('/public/pos/orders/') && url.includes('/checks/');
  if (isOfCheck && url.includes('/member')) return checkMember;
  if (isOfCheck && url.includes('/split-payment')) return null;
  if (isOfCheck) return checkDetail;
  return url.includes('/public/merchants/') ? merchant : {};
}

const resolved = <T>(data: unknown) => Promise.resolve({ data: data as T });
const nothing = <T>(_request: FetcherRequest) => resolved<T>({});

/** Stands in for the fetcher in builds whose UI tests walk through a restaurant check without any service. */
export const mockHttpClient = {
  get: <T>({ url }: FetcherRequest) => resolved<T>(answerTo(url)),
  post: nothing,
  put: nothing,
  patch: nothing,
  delete: nothing,
  request: nothing,
  all: <T>(list: Promise<T>[]) => Promise.all(list),
} satisfies ThunkExtra['fetcher'] & Record<string, unknown>;
