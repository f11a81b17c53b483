import type { VirtualAccount } from '@core/features/virtual-account/requests';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { availableCreditOf } from '../books/balances.ts';
import { homeOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';

/**
 * Each of a member's homes has its own, by its uuid: what a landlord draws is for the home he was given the numbers for, and
 * comes from what the member chose there.
 */
export const virtualAccounts = piece(
  'virtualAccounts',
  (): Record<string, Record<string, VirtualAccount | undefined>> => ({}),
);

/** That of one home, by default the current one. It has no numbers until the member is verified there. */
export const virtualAccountOf = (world: World, memberId: string, unitUuid = homeOf(world, memberId)?.uuid) =>
  virtualAccounts(world)[memberId]?.[unitUuid ?? ''];

/** Opens the current home's account when there is none. */
export function updateVirtualAccount(world: World, memberId: string, change: VirtualAccount): VirtualAccount {
  const all = virtualAccounts(world);
  const unitUuid = homeOf(world, memberId)?.uuid ?? '';
  const account = { payWithPointsStrategy: 'DISABLED' as const, ...all[memberId]?.[unitUuid], ...change };
  all[memberId] = { ...all[memberId], [unitUuid]: account };
  return account;
}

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
      const account = virtualAccountOf(world, memberId);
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
    handle: ({ world, memberId, body }: Exchange<VirtualAccount>) => updateVirtualAccount(world, memberId, body),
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
