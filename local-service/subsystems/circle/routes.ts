/*
 * Serves the circle's brand routes: marketing tags, audience checks, the membership application,
 * and the campaigns and offers that members get. The handlers share the circle state held in the
 * exchange's world, read and written here by member id or through the membership and offers
 * modules. Each request body has a strict schema, and handlers add the checks that a schema alone
 * doesn't make. Campaigns and offers call requireMember before anything else, while the other
 * routes also answer members who are outside the circle.
 */
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { QUESTIONS } from './entry-content.ts';
import { apply, circle, isInAudience, isInCircle, MEMBER_TAG } from './membership.ts';
import { CIRCLE_OFFERS, campaignsFor, issueOffer } from './offers.ts';

function requireMember(exchange: Exchange) {
  if (!isInCircle(exchange))
    throw refuse({ status: 403, code: 'NOT_IN_CIRCLE', message: 'This is for Ambrel members.' });
}

export const circleRoutes: Route[] = [
  {
    host: 'brand',
    method: 'GET',
    path: '/marketeer/tags',
    auth: true,
    handle: (exchange) => {
      const own = circle(exchange.world).tags[exchange.memberId];
      // The computed flag comes last so that it wins over a stored tag of the same name. A member
      // without tags has undefined here, which spreads to nothing.
      return { tags: { ...own, [MEMBER_TAG]: isInCircle(exchange) } };
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/marketeer/tags',
    auth: true,
    body: z.strictObject({ tag: z.string().min(1).max(100), isActive: z.boolean() }),
    handle({ world, memberId, body }: Exchange<{ tag: string; isActive: boolean }>) {
      // Membership is ours to give.
      if (body.tag === MEMBER_TAG) throw refuse({ status: 403, code: 'TAG_NOT_ALLOWED' });
      const { tags } = circle(world);
      // Copies the earlier tags so that setting one keeps the rest. Switching a tag off stores
      // false and leaves its key in place.
      tags[memberId] = { ...tags[memberId], [body.tag]: body.isActive };
      return {};
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/marketeer/audiences/check',
    auth: true,
    body: z.strictObject({ audienceIds: z.array(z.string()).min(1) }),
    handle: (exchange: Exchange<{ audienceIds: string[] }>) => ({
      memberships: Object.fromEntries(exchange.body.audienceIds.map((id) => [id, isInAudience(exchange, id)])),
    }),
  },
  {
    host: 'brand',
    method: 'GET',
    path: '/ambrel/membership',
    auth: true,
    handle: (exchange) => ({
      isAmbrel: isInCircle(exchange),
      applicationStatus: circle(exchange.world).applications[exchange.memberId]?.status ?? null,
    }),
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/ambrel/application',
    auth: true,
    body: z.strictObject({ answers: z.record(z.string(), z.string()) }),
    handle(exchange: Exchange<{ answers: Record<string, string> }>) {
      const { answers } = exchange.body;
      const isUnknown = (id: string) => QUESTIONS.every(({ questionId }) => questionId !== id);
      const isInvalid = QUESTIONS.some(({ questionId, required, characterLimit }) => {
        // A missing answer counts as empty text, so it fails only a required question. The limit
        // applies to the untrimmed text: with a limit of 5, six spaces are too long even for an
        // optional question.
        const text = answers[questionId] ?? '';
        return (required && !text.trim()) || text.length > characterLimit;
      });
      if (isInvalid || Object.keys(answers).some(isUnknown)) throw refuse({ status: 400, code: 'INVALID_ANSWERS' });
      // Whoever sends it again after a lost response may have been welcomed meanwhile.
      if (!isInCircle(exchange)) apply(exchange, answers);
      return {};
    },
  },
  {
    host: 'brand',
    method: 'GET',
    path: '/ambrel/campaigns',
    auth: true,
    handle(exchange) {
      requireMember(exchange);
      return { campaigns: campaignsFor(exchange) };
    },
  },
  {
    host: 'brand',
    method: 'POST',
    path: '/ambrel/offers/issue',
    auth: true,
    body: z.strictObject({ offerId: z.string() }),
    handle(exchange: Exchange<{ offerId: string }>) {
      requireMember(exchange);
      const offer = CIRCLE_OFFERS.find(({ offerId }) => offerId === exchange.body.offerId);
      // An offer that exists without a credit gets the same 404 as an unknown id.
      if (!offer?.credit) throw refuse({ status: 404, code: 'OFFER_NOT_FOUND', message: 'This offer has ended.' });
      issueOffer(exchange, offer);
      return { offerId: offer.offerId, status: 'ISSUED' };
    },
  },
];
