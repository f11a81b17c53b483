import { formatCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { members } from '../start/members.ts';
import { factsOf } from './records.ts';
import { venmoBackupAccount, venmoBalanceCents } from './venmo-funds.ts';

const approval = z.strictObject({
  paymentMethodId: z.string().min(1),
  userName: z.string(),
  status: z.string(),
  payerInfo: z.strictObject({
    email: z.string(),
    externalId: z.string(),
    firstName: z.string(),
    lastName: z.string(),
    phoneNumber: z.string(),
  }),
});

const path = '/venmo/linked-accounts';

export const venmoRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path,
    handle: (exchange) => {
      const { venmo } = factsOf(exchange);
      if (!venmo) throw refuse({ status: 404, code: 'NO_LINKED_ACCOUNT' });
      const backup = venmoBackupAccount(exchange);
      return {
        ...venmo,
        currentBalance: formatCents(venmoBalanceCents(exchange)),
        ...(backup && { secondaryFIType: 'BANK', secondaryFILast4: backup.achAccount }),
      };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path,
    body: approval,
    handle: (exchange: Exchange<z.infer<typeof approval>>) => {
      const { firstName = '', lastName = '' } =
        members(exchange.world).find(({ id }) => id === exchange.memberId) ?? {};
      factsOf(exchange).venmo = {
        username: exchange.body.userName || `${firstName}-${lastName}`.toLowerCase(),
        venmoUserId: exchange.body.paymentMethodId,
        primaryFIType: 'BALANCE',
      };
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path,
    handle: (exchange) => {
      delete factsOf(exchange).venmo;
    },
  },
];
