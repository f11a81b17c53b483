/*
 * Lets residents open their building's community, set a profile, join groups and ask for new ones.
 * Each handler goes through residentOf, which checks residence and yields the access and community
 * that the rest works on. Requests wait in the community's list until approveGroupRequests in the
 * state module handles them, and changes to groups or requests are announced with groupsChanged.
 * The activity-feeds routes, which use the token handed out here, are appended to the same list.
 */
import { randomUUID } from 'node:crypto';
import type { JoinGroupResult } from '@core/features/community/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { requireResident } from '../residence/homes.ts';
import { feedsRoutes } from './feeds-routes.ts';
import { communityOf, grantAccess, groupsChanged, isMember, requestsOf } from './state.ts';

const COMMUNITY = '/property/:propertyUuid/community';
const profile = z.strictObject({
  userDetails: z.strictObject({ displayName: z.string().trim().min(1).max(60), imageUrl: z.string().optional() }),
});
const newGroup = z.strictObject({ name: z.string().trim().min(1).max(60), description: z.string().trim().max(300) });

/**
 * Granting is repeatable: a member who already has access to the building gets the same token and
 * user id back.
 */
function residentOf(exchange: Exchange) {
  const { building } = requireResident(exchange);
  const access = grantAccess(exchange.world, exchange.memberId, building.uuid);
  return { ...access, access, community: communityOf(exchange.world, building.uuid) };
}

/**
 * Ends in one of two answers: member, at once for an open group or one already joined, or pending
 * with the request.
 */
function joinGroup(exchange: Exchange): JoinGroupResult {
  const { access, community, userId } = residentOf(exchange);
  const group = community.groups.find(({ id }) => id === exchange.params.feedId);
  if (!group) throw refuse({ status: 404, code: 'GROUP_NOT_FOUND' });
  const joined = { status: 'member', feedType: group.type, feedId: group.id } as const;
  if (isMember({ userId }, group)) return joined;
  if (!group.needsApproval) {
    group.members.push(userId);
    groupsChanged(exchange.world, access);
    return joined;
  }
  // Asking again keeps the first request and its createdAt, so the approval wait doesn't start
  // over.
  if (!community.requests.some((request) => request.userId === userId && request.feedId === group.id)) {
    community.requests.push({
      id: randomUUID(),
      userId,
      createdAt: exchange.now().toISOString(),
      feedId: group.id,
      name: group.name,
      description: group.description,
      imageUrl: group.image,
      memberCount: group.neighbors + group.members.length,
    });
    groupsChanged(exchange.world, access);
  }
  // Read back through requestsOf, which strips userId and createdAt from what the client gets.
  const request = requestsOf({ community, userId }).find(({ feedId }) => feedId === group.id);
  if (!request) throw refuse({ status: 404, code: 'REQUEST_NOT_FOUND' });
  return { status: 'pending', request };
}

export const communityRoutes: Route[] = [
  apiRoute('POST', `${COMMUNITY}/access`, (exchange) => {
    const { userId, token } = residentOf(exchange);
    return { userId, token };
  }),
  apiRoute(
    'PUT',
    `${COMMUNITY}/profile`,
    (exchange, { userDetails }) => {
      const { community, userId } = residentOf(exchange);
      // Replaces the whole record, so leaving out imageUrl clears the picture. created_at has to
      // be carried over by hand.
      community.users[userId] = {
        id: userId,
        created_at: community.users[userId]?.created_at,
        name: userDetails.displayName,
        image: userDetails.imageUrl,
      };
      return {};
    },
    profile,
  ),
  apiRoute('POST', `${COMMUNITY}/groups/:feedId/join`, joinGroup),
  apiRoute('GET', `${COMMUNITY}/group-requests`, (exchange) => ({ requests: requestsOf(residentOf(exchange)) })),
  apiRoute(
    'POST',
    `${COMMUNITY}/group-requests`,
    (exchange, { name, description }) => {
      const { access, community, userId } = residentOf(exchange);
      // Sent again after a lost response, it stays the same request.
      const isKnown = (known: { name: string; feedId?: string }) => !known.feedId && known.name === name;
      const known = requestsOf({ community, userId }).find(isKnown);
      if (known) return known;
      const request = { id: randomUUID(), name, description };
      // Without a feedId, approval creates a new group under the request's id, with the asker as
      // its first member.
      community.requests.push({ ...request, userId, createdAt: exchange.now().toISOString() });
      groupsChanged(exchange.world, access);
      return request;
    },
    newGroup,
  ),
  apiRoute('DELETE', `${COMMUNITY}/group-requests/:requestId`, (exchange) => {
    const { access, community, userId } = residentOf(exchange);
    const { requestId } = exchange.params;
    // Someone else's request gets the same 404 as one that doesn't exist or was already approved.
    if (!community.requests.some(({ id, userId: owner }) => id === requestId && owner === userId)) {
      throw refuse({ status: 404, code: 'REQUEST_NOT_FOUND' });
    }
    community.requests = community.requests.filter(({ id }) => id !== requestId);
    groupsChanged(exchange.world, access);
    return {};
  }),
  ...feedsRoutes,
];
