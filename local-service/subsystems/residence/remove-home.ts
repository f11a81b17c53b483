import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { stopScheduledPayments } from '../account/scheduled-payments.ts';
import { apiRoute } from './connection-routes.ts';
import { homeOf, homesOf } from './homes.ts';
import { disconnectHome } from './switch-home.ts';

/** Nothing is drawn any more for a home that the member no longer sees. */
export function removeHome(world: World, memberId: string, unitUuid: string) {
  stopScheduledPayments(world, memberId, unitUuid);
  disconnectHome(world, memberId, unitUuid);
}

function remove({ world, memberId }: Exchange, unitUuid?: string) {
  const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === unitUuid);
  if (!home?.uuid) throw refuse({ status: 404, code: 'UNIT_NOT_FOUND' });
  removeHome(world, memberId, home.uuid);
  return answer({ status: 204 });
}

export const removeHomeRoutes: Route[] = [
  apiRoute('DELETE', '/unit/:unitUuid/connection', (exchange) => remove(exchange, exchange.params.unitUuid)),
  apiRoute('DELETE', '/property/unit/user', (exchange) =>
    remove(exchange, homeOf(exchange.world, exchange.memberId)?.uuid),
  ),
];
