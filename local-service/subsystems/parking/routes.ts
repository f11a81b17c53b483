import { z } from 'zod';
import { escapeHtml, type Partner, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { accountByToken, linkedAccountsOf, registerCar, removeCar } from './accounts.ts';

const METROPOLIS: Partner = { name: 'Metropolis', hue: 190 };

const licensePlate = z.strictObject({
  state: z.string().regex(/^[A-Z]{2}$/),
  plateNumber: z.string().regex(/^[A-Z0-9]{1,8}$/),
});
const accountBody = z.strictObject({ provider: z.literal('METROPOLIS'), licensePlate });

function showAccount({ world, params }: Exchange) {
  const account = accountByToken(world, params.token);
  if (!account) return page('Account not found', '<p>Open this page from the Zelk app.</p>', 404);
  const cars = account.licensePlates.map(
    ({ state, plateNumber }) => `<form method="post" class="card"><p>${escapeHtml(`${state} ${plateNumber}`)}</p>
<input type="hidden" name="state" value="${escapeHtml(state)}"><input type="hidden" name="plateNumber" value="${escapeHtml(plateNumber)}">
<button class="secondary">Remove ${escapeHtml(plateNumber)}</button></form>`,
  );
  return partnerPage(METROPOLIS, 'Your cars', cars.join('') || '<p>You have no cars. Add one in the Zelk app.</p>');
}

const path = '/parking/accounts/:token';

export const parkingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/parking/linked-accounts',
    handle: ({ world, memberId }) => ({ accounts: linkedAccountsOf(world, memberId) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/parking/accounts',
    body: accountBody,
    handle({ world, memberId, body }: Exchange<z.infer<typeof accountBody>>) {
      registerCar(world, memberId, body.licensePlate);
    },
  },
  { host: 'partner', method: 'GET', path, handle: showAccount },
  {
    host: 'partner',
    method: 'POST',
    path,
    body: licensePlate,
    handle(exchange: Exchange<z.infer<typeof licensePlate>>) {
      const account = accountByToken(exchange.world, exchange.params.token);
      if (account) removeCar(account, exchange.body);
      return showAccount(exchange);
    },
  },
];
