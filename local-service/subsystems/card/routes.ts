import type { Route } from '../../kit/types.ts';
import { accountRoutes } from './account-routes.ts';
import { activationRoutes } from './activation.ts';
import { applicationRoutes } from './applications.ts';
import { authorizedUserRoutes } from './authorized-users.ts';
import { balanceTransferRoutes } from './balance-transfers.ts';
import { benefitCreditRoutes } from './benefit-credits.ts';
import { controlRoutes } from './controls.ts';
import { paymentRoutes } from './payment-routes.ts';
import { pinRoutes } from './pin.ts';
import { provisioningRoutes } from './provisioning.ts';
import { rewardRoutes } from './rewards.ts';
import { statementRoutes } from './statement-document.ts';
import { transactionRoutes } from './transactions.ts';

/** One line a feature of the card. */
export const zelkCardRoutes: Route[] = [
  ...accountRoutes,
  ...activationRoutes,
  ...balanceTransferRoutes,
  ...benefitCreditRoutes,
  ...applicationRoutes,
  ...authorizedUserRoutes,
  ...controlRoutes,
  ...paymentRoutes,
  ...pinRoutes,
  ...provisioningRoutes,
  ...rewardRoutes,
  ...statementRoutes,
  ...transactionRoutes,
];
