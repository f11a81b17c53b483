import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { cardReceiverOf } from '../card/vault-receivers.ts';
import { flightVaultReceivers } from '../flights/bookings/routes.ts';
import { hotelVaultReceivers } from '../hotels/booking-routes.ts';
import { storefrontVaultReceivers } from '../storefront/place-order.ts';
import { linkKnownCards, linkOtherCard } from './card-linking.ts';

type Value = string | Record<string, string>;

const PLACEHOLDER = /\{\{(\w+)\}\}/g;

/** Puts what was typed in place of "{{name}}". A value of several fields adds them where its placeholder stood. */
export function fillIn(body: unknown, values: Record<string, Value>): unknown {
  if (typeof body === 'string') {
    return body.replace(PLACEHOLDER, (_, name: string) => (typeof values[name] === 'string' ? values[name] : ''));
  }
  if (Array.isArray(body)) return body.map((entry) => fillIn(entry, values));
  if (typeof body !== 'object' || body === null) return body;
  return Object.assign(
    {},
    ...Object.entries(body).map(([key, entry]) => {
      const name = typeof entry === 'string' ? /^\{\{(\w+)\}\}$/.exec(entry)?.[1] : undefined;
      const value = name ? values[name] : undefined;
      return typeof value === 'object' ? value : { [key]: fillIn(entry, values) };
    }),
  );
}

/** What was typed into the vault's inputs. */
export const openFields = (sealed = ''): Record<string, Value> =>
  JSON.parse(decodeURIComponent(Buffer.from(sealed, 'base64').toString('latin1')));

/** The paths of the service that card data may reach. */
const RECEIVERS: Record<string, (exchange: Exchange) => unknown> = {
  'wallet/link': linkKnownCards,
  'payment/third-party-card': linkOtherCard,
  ...flightVaultReceivers,
  ...hotelVaultReceivers,
  ...storefrontVaultReceivers,
};

export const vaultRoutes: Route[] = [
  {
    // The partner's proxy. The values come apart from the body, which is all that the log of requests keeps.
    host: 'partner',
    method: 'POST',
    path: '/card-vault/:environment/:vaultId/*',
    auth: true,
    body: z.record(z.string(), z.unknown()),
    handle: (exchange) => {
      const path = (exchange as Exchange).params['*'] ?? '';
      const receive = RECEIVERS[path] ?? cardReceiverOf(path);
      if (!receive) throw refuse({ status: 404, code: 'UNKNOWN_VAULT_ROUTE' });
      const { headers, body } = exchange as Exchange;
      return receive({ ...(exchange as Exchange), body: fillIn(body, openFields(headers['x-vault-fields'])) });
    },
  },
];
