import * as benefitsMarketing from '@app/teams/benefits-marketing/routes';
import * as brandMarketing from '@app/teams/brand-marketing/routes';
import * as consumer from '@app/teams/consumer/routes';
import * as localMerchants from '@app/teams/local-merchants/routes';
import * as memberLoyalty from '@app/teams/member-loyalty/routes';
import * as memberRewards from '@app/teams/member-rewards/routes';
import * as operations from '@app/teams/operations/routes';
import * as payments from '@app/teams/payments/routes';
import * as platform from '@app/teams/platform/routes';
import * as qzt from '@app/teams/qzt/routes';
import * as residentLoyalty from '@app/teams/resident-loyalty/routes';
import * as residentialProperties from '@app/teams/residential-properties/routes';
import * as travel from '@app/teams/travel/routes';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import type { AnyRouteEntry, ScreenOptions } from '@core/services/navigation/route-entry';
import { isModal } from './screen-options';

export interface AppScreen extends AnyRouteEntry {
  options: ScreenOptions;
  needsSignIn: boolean;
}

const teams = [
  ['platform', platform],
  ['member-loyalty', memberLoyalty],
  ['member-rewards', memberRewards],
  ['travel', travel],
  ['payments', payments],
  ['consumer', consumer],
  ['qzt', qzt],
  ['resident-loyalty', residentLoyalty],
  ['benefits-marketing', benefitsMarketing],
  ['brand-marketing', brandMarketing],
  ['local-merchants', localMerchants],
  ['residential-properties', residentialProperties],
  ['operations', operations],
] as const;

const register = (entry: AnyRouteEntry, team: string, needsSignIn: boolean): AppScreen => ({
  ...entry,
  team,
  options: { headerShown: false, ...entry.options },
  needsSignIn,
});

/** Every screen of the root navigator. */
export const builtScreens = teams.flatMap(([name, team]) => [
  ...team.openScreens.map((entry) => register(entry, name, false)),
  ...team.signedInScreens.map((entry) => register(entry, name, true)),
]);

registerRoutes(builtScreens);

/** Screens that lie over the one that opened them, which stays where it is. */
export const modalRoutes: ReadonlySet<string> = new Set(
  builtScreens.filter(({ options }) => isModal(options.presentation)).map(({ name }) => name),
);
