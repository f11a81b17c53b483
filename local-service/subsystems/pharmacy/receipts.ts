import { randomUUID } from 'node:crypto';
import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import type { Entry } from '../books/types.ts';
import { getMerchant, logoUrlOf } from '../town/merchants.ts';
import type { Basket } from './purchases.ts';
import { recordsOf } from './records.ts';

/** Stores that share receipts, and the eligible item that the demo members buy there. */
const STORES: Record<string, [name: string, cents: number, unit: string]> = {
  'alder-pharmacy': ['Pain Relief Gel', 11_49, 'tube'],
  'linas-pantry': ['Sunscreen Lotion', 13_99, 'bottle'],
  'goodwell-drugs': ['Allergy Tablets', 15_49, 'box'],
  'tidy-home': ['First Aid Kit', 18_99, 'kit'],
};

const RECEIPTS_OF_DAYS = 45;
const MOST_RECEIPTS = 2;

const sessions = piece('receipt-sessions', (): Record<string, { memberId: string; merchantId: string }> => ({}));

/** What was in the bag of a purchase that the books only know by its total. */
function readReceipt(merchantId: string, { id, totalCents }: Entry): Basket {
  const { name, street } = getMerchant(merchantId);
  const [itemName = '', price = 0, quantityUnit = ''] = STORES[merchantId] ?? [];
  const cents = Math.min(price, totalCents);
  const item = { quantity: '1', imageUrl: null };
  const rest = { ...item, id: 'item-2', name: 'Other items', quantityUnit: '', isEligible: false };
  return {
    id,
    location: `${name} - ${street}`,
    items: [
      { ...item, id: 'item-1', name: itemName, quantityUnit, cents, isEligible: true },
      ...(totalCents > cents ? [{ ...rest, cents: totalCents - cents }] : []),
    ],
  };
}

function importReceipts(caller: Pick<Exchange, 'world' | 'memberId'>, merchantId: string) {
  const { baskets } = recordsOf(caller);
  const since = new Date(caller.world.now().getTime() - RECEIPTS_OF_DAYS * DAY_MS).toISOString();
  const purchases = booksOf(caller.world, caller.memberId).entries.filter(
    (entry) => entry.merchantId === merchantId && entry.at >= since && entry.spent.card && !entry.refundOf,
  );
  for (const purchase of purchases.slice(-MOST_RECEIPTS)) {
    if (baskets.every(({ id }) => id !== purchase.id)) baskets.push(readReceipt(merchantId, purchase));
  }
}

function listMerchants(exchange: Exchange): ReceiptMerchant[] {
  const { receiptAccounts } = recordsOf(exchange);
  return Object.keys(STORES).map((id) => {
    const merchant = getMerchant(id);
    return { id, name: merchant.name, logoUrl: logoUrlOf(merchant), status: 'unlinked', ...receiptAccounts[id] };
  });
}

const sessionBody = z.strictObject({ merchantId: z.string().refine((id) => Object.hasOwn(STORES, id)) });
const verdictBody = z.strictObject({ status: z.enum(['linked', 'failed']) });

export const receiptRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/knot-receipt/merchants', handle: listMerchants },
  {
    host: 'api',
    method: 'POST',
    path: '/knot-receipt/sessions',
    body: sessionBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof sessionBody>>) => {
      const sessionId = randomUUID();
      sessions(world)[sessionId] = { memberId, merchantId: body.merchantId };
      return { sessionId };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/knot-receipt/accounts/:accountId/unlink',
    body: z.strictObject({}),
    handle: (exchange) => {
      const { receiptAccounts } = recordsOf(exchange);
      const [id] =
        Object.entries(receiptAccounts).find(([, { accountId }]) => accountId === exchange.params.accountId) ?? [];
      if (!id) throw refuse({ status: 404, code: 'ACCOUNT_NOT_FOUND' });
      delete receiptAccounts[id];
    },
  },
  {
    // The partner's word on how a session ended.
    host: 'partner',
    method: 'PUT',
    path: '/receipt-linking/sessions/:sessionId',
    testOnly: true,
    body: verdictBody,
    handle: ({ world, params, body }: Exchange<z.infer<typeof verdictBody>>) => {
      const session = sessions(world)[params.sessionId ?? ''];
      if (!session) throw refuse({ status: 404, code: 'SESSION_NOT_FOUND' });
      const { memberId, merchantId } = session;
      recordsOf({ world, memberId }).receiptAccounts[merchantId] = { accountId: randomUUID(), status: body.status };
      if (body.status === 'linked') importReceipts({ world, memberId }, merchantId);
    },
  },
];
