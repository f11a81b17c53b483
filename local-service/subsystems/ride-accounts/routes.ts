/*
 * Lists the HTTP routes around a member's Lyft account as data, each pairing host, method and path
 * with a thin handler that passes the world and member id to the account functions.
 */
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { benefitOf, claimBenefit, lyftAccountOf, requestLink } from './lyft-account.ts';
import { lyftAppRoutes } from './lyft-app.ts';

/**
 * Strict at both levels, so an unknown key is refused; zelkDeviceInformation must be present,
 * though it may be empty.
 */
const claimBody = z.strictObject({
  benefitType: z.string(),
  zelkDeviceInformation: z.strictObject({ seonFingerprint: z.string().optional() }),
});

export const rideAccountRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/lyft/linking-status',
    // Any link state other than LINKED reads as not linked.
    handle: ({ world, memberId }) => ({ isLinked: lyftAccountOf(world, memberId).link === 'LINKED' }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/lyft/link-account',
    handle({ world, memberId }) {
      requestLink(world, memberId);
      return {};
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/lyft/benefit/:benefitType',
    handle: ({ world, memberId, params }) => benefitOf(world, memberId, params.benefitType),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/lyft/benefit',
    body: claimBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof claimBody>>) =>
      claimBenefit(world, memberId, body.benefitType),
  },
  ...lyftAppRoutes,
];
