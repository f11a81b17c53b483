import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { UserCredit } from './types';

export const getUserCredits = createServiceAction<UserCredit[]>('user/getUserCredits', () => ({
  method: 'get',
  url: '/neighborhood/user/credits',
  auth: true,
  svc: Svc.User,
  operationId: 'getUserCredits',
}));
