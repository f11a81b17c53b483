import type { VirtualAccount } from '@core/features/virtual-account/requests';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { availableCreditOf } from '../books/balances.ts';
import { accountsOf } from '../wallet/accounts.ts';

export const virtualAccounts = piece('virtualAccounts', (): Record<string, VirtualAccount> => ({}));

const settings = z.strictObject({
  paymentPartyId: z.union([z.string(), z.number()]).optional(),
  paymentPartyType: z.enum(['BANK_ACCOUNT', 'ZELK_CARD', 'THIRD_PARTY_CARD']).optional(),
  useZelkCash: z.boolean().optional(),
  payWithPointsStrategy: z.enum(['FIXED_AMOUNT', 'DISABLED']).optional(),
  pointAmount: z.int().positive().optional(),
});

export const virtualAccountRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/virtual-account',
    handle: ({ world, memberId }) => {
      const account = virtualAccounts(world)[memberId];
      if (!account) throw refuse({ status: 404, code: 'NO_VIRTUAL_ACCOUNT' });
      return account;
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/virtual-account/config',
    handle: () => ({ isPointsAllowed: true, isZelkCashAllowed: true }),
  },
  {
    host: 'api',
    method: 'PATCH',
    path: '/virtual-account',
    body: settings,
    handle: ({ world, memberId, body }: Exchange<VirtualAccount>) => {
      const all = virtualAccounts(world);
      all[memberId] = { payWithPointsStrategy: 'DISABLED', ...all[memberId], ...body };
      return all[memberId];
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/payment/credit-limit',
    handle: ({ world, memberId, query }) => {
      const cards = accountsOf(world, memberId).wallet.creditCards;
      const card = cards.find(({ id, isZelkCard }) => isZelkCard && String(id) === query.get('cardId'));
      if (!card) throw refuse({ status: 404, code: 'CARD_NOT_FOUND' });
      return { availableCredit: availableCreditOf(world, memberId, card.id) / 100 };
    },
  },
];
