import type { LiabilityAccount } from '@core/services-query/liabilities';
import type { Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';

const loans = piece(
  'loans',
  (): Record<string, LiabilityAccount[]> => ({
    [ADA_ID]: [
      { accountId: 'loan-1', name: 'Hudson Student Aid ••••2204', balanceCents: 12_480_00, paymentsSupported: false },
    ],
  }),
);

export const loanRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/liabilities',
    handle: ({ world, memberId, query }) => ({
      accounts: query.getAll('types').includes('student_loans') ? (loans(world)[memberId] ?? []) : [],
    }),
  },
];
