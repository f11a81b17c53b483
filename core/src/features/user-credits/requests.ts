import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { UserCredit } from './types';

const creditSchema = s.object<UserCredit>({
  value: s.number,
  expirationDate: s.optional(s.dateString),
  type: s.optional(s.string),
  category: s.optional(s.string),
});

export const getUserCredits = createServiceAction<UserCredit[]>('user/getUserCredits', () => ({
  method: 'get',
  url: '/neighborhood/user/credits',
  auth: true,
  svc: Svc.User,
  operationId: 'getUserCredits',
  schema: s.list(creditSchema),
}));
