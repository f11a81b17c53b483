import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { ADA_HOME, members } from '../start/members.ts';
import { memberRecord } from './member.ts';

type Asked = Pick<Exchange, 'world' | 'memberId'>;

const accountOf = ({ world, memberId }: Asked) => {
  const account = members(world).find(({ id }) => id === memberId);
  if (!account) throw refuse({ status: 404, code: 'USER_NOT_FOUND' });
  return account;
};

const popupConfigs = (counts: Record<string, number>) => ({
  popupConfigs: Object.entries(counts).map(([name, count]) => ({ name, count })),
});

export const memberRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/user/profile',
    handle: (exchange) => {
      const { id, email, firstName, lastName, phoneNumber, accountCreatedOn } = accountOf(exchange);
      const name = `${firstName} ${lastName}`;
      const { phoneLastVerifiedAt = accountCreatedOn } = memberRecord(exchange.world, id);
      return {
        profile: { userId: id, email, name, phoneNumber, accountCreatedOn, phoneLastVerifiedAt },
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user/contacts',
    handle: (exchange) => {
      const { email, phoneNumber } = accountOf(exchange);
      return {
        contactDetails: [
          { type: 'EMAIL', value: email, verified: true },
          { type: 'PHONE', value: phoneNumber, verified: true },
        ],
      };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user/agreement/:type',
    handle: ({ world, memberId, params }) => {
      const type = params.type ?? '';
      const timestamp = memberRecord(world, memberId).agreements[type];
      if (!timestamp) throw refuse({ status: 404, code: 'AGREEMENT_NOT_FOUND' });
      return { type, timestamp };
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/audiences',
    handle: ({ world, memberId }) => ({ audienceIds: memberRecord(world, memberId).audienceIds }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/neighborhood/user/credits',
    handle: ({ world, memberId }) =>
      availableCreditsOf(world, memberId, 'DINING').map(({ valueCents, expiresAt }) => ({
        value: valueCents / 100,
        expirationDate: expiresAt,
        type: 'DINING_UNIVERSAL',
        category: 'DINING',
      })),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/user/config',
    body: z.strictObject({ name: z.string(), count: z.int().nonnegative() }),
    handle: ({ world, memberId, body }: Exchange<{ name: string; count: number }>) => {
      const { popupCounts } = memberRecord(world, memberId);
      popupCounts[body.name] = body.count;
      return popupConfigs(popupCounts);
    },
  },
  {
    host: 'static',
    method: 'GET',
    path: '/user/:id/popup-config.json',
    handle: ({ world, params }) => {
      const member = members(world).find(({ id }) => id === params.id);
      if (!member) throw refuse({ status: 404, code: 'MEMBER_NOT_FOUND' });
      return popupConfigs(memberRecord(world, member.id).popupCounts);
    },
  },
  {
    // Worked out from the connection's address; this service sees its own neighborhood only.
    host: 'api',
    method: 'GET',
    path: '/public/location/ip',
    auth: false,
    handle: () => ({ latitude: ADA_HOME.latitude, longitude: ADA_HOME.longitude, city: ADA_HOME.city }),
  },
];
