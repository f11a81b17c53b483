import { z } from 'zod';
import type { Route } from '../../kit/types.ts';
import { amountDueOf, detailsOf, requireLoan } from './loan.ts';

const LOAN = '/mortgage/loans/:loanId';

export const mortgageRoutes: Route[] = [
  { host: 'api', method: 'GET', path: `${LOAN}/amount-due`, handle: (request) => amountDueOf(requireLoan(request)) },
  {
    host: 'api',
    method: 'GET',
    path: `${LOAN}/details`,
    handle: (request) => detailsOf(request.world, requireLoan(request)),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${LOAN}/syncs`,
    body: z.strictObject({}),
    handle: (request) => ({ loanId: requireLoan(request).id, syncedAt: request.now().toISOString() }),
  },
];
