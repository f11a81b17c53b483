import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { accountsOf } from '../wallet/accounts.ts';

export const walletRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/plaid/account/balance',
    handle: ({ world, memberId }) => {
      const { wallet, funds } = accountsOf(world, memberId);
      const account = wallet.bankAccounts.find(({ defaultAccount }) => defaultAccount);
      if (!account) throw refuse({ status: 404, code: 'NO_DEFAULT_BANK_ACCOUNT' });
      return { accountId: account.id, availableBalance: (funds[account.id] ?? 0) / 100 };
    },
  },
];
