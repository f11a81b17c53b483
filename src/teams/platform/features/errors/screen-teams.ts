/*
 * Finds out which screen is open and which team a failure belongs to, by that screen or by the
 * folders in the stack. Both lookups give undefined when they find no owner, so a caller can try
 * one after the other.
 */
import { registeredRoutes } from '@core/services/navigation/registered-routes';
import {
  benefitsMarketingRoutes,
  brandMarketingRoutes,
  consumerRoutes,
  localMerchantsRoutes,
  memberLoyaltyRoutes,
  operationsRoutes,
  paymentsRoutes,
  platformRoutes,
  qztRoutes,
  residentialPropertiesRoutes,
  residentLoyaltyRoutes,
  travelRoutes,
} from '@core/services/navigation/route-names';

/**
 * Searched from top to bottom: a screen name listed in two tables belongs to the upper one.
 */
const TEAM_TABLES: [string, Record<string, string>][] = [
  ['benefits-marketing', benefitsMarketingRoutes],
  ['qzt', qztRoutes],
  ['brand-marketing', brandMarketingRoutes],
  ['consumer', consumerRoutes],
  ['local-merchants', localMerchantsRoutes],
  ['member-loyalty', memberLoyaltyRoutes],
  ['operations', operationsRoutes],
  ['payments', paymentsRoutes],
  ['platform', platformRoutes],
  ['residential-properties', residentialPropertiesRoutes],
  ['resident-loyalty', residentLoyaltyRoutes],
  ['travel', travelRoutes],
];

export interface CurrentRouteReader {
  isReady(): boolean;
  getCurrentRoute(): { name?: string } | undefined;
}

export function currentScreen(navigation: CurrentRouteReader): string | undefined {
  try {
    return navigation.isReady() ? navigation.getCurrentRoute()?.name : undefined;
  } catch {
    // A navigator that throws must not stop the rest of the report's description.
    return undefined;
  }
}

/** The team that owns the screen the member is on. */
export function teamFromScreen(navigation: CurrentRouteReader): string | undefined {
  const screen = currentScreen(navigation) ?? '';
  // Own keys only, so a screen named like an inherited member, such as "toString", matches no
  // table.
  const owner = TEAM_TABLES.find(([, table]) => Object.hasOwn(table, screen));
  return owner?.[0] ?? registeredRoutes.get(screen)?.team;
}

/** The team whose folder the failure's stack passes through first. */
export function teamFromError(error: { stack?: unknown }): string | undefined {
  if (typeof error.stack !== 'string') return undefined;
  // A stack line with "/teams/payments/api.ts" gives "payments".
  return error.stack.match(/\/teams\/([a-z][a-z0-9-]+)\//)?.[1];
}
