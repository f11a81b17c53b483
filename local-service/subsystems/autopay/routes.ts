/*
 * Serves autopay over HTTP in two shapes, one for the payment service and one for a lease's
 * household, both backed by the same records. Request bodies are checked by strict schemas,
 * translated to the shared terms and handed to `saveAutopay`, which applies the property and
 * household rules. Replies are built afresh from the stored record by `toConfig` or `household`,
 * so status and percentages reflect the roommates' current shares. Most handlers work on the
 * member's current home, while the list and the delete reach autopays at other homes too.
 */
import type { AutopayConfig, AutopayEligibility, CorvantaAutopayConfig } from '@core/features/autopay/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { homeOf, homesOf } from '../residence/homes.ts';
import { members } from '../start/members.ts';
import { saveAutopay } from './save.ts';
import {
  AUTOPAY_CAMPAIGN,
  type Autopay,
  autopays,
  autopaysOf,
  groupStatusOf,
  hasAutopayCampaign,
  parameterOf,
  type Roommate,
  roommatesOf,
  type Share,
  statusOf,
  sumOfPercents,
  todayOf,
} from './world.ts';

const day = z.int().min(1).max(31);
const percent = z.int().min(1).max(100);

/**
 * `amount` is in dollars with whole cents. The schema lets a request carry both an amount and a
 * percentage, or neither; `shareOf` in the save step is what insists on exactly one.
 */
const terms = {
  paymentDayOfMonth: day,
  payInFull: z.boolean().optional(),
  amount: z.number().min(1).multipleOf(0.01).optional(),
  percentageOfBalance: percent.optional(),
  bankAccountId: z.string().optional(),
  thirdPartyCreditCardId: z.string().optional(),
  useZelkCash: z.boolean().optional(),
};

/**
 * Several older names lead to one method, so the way back is not exact: `DEFAULT_LEGACY` is
 * answered as `BANK_ACCOUNT`, and `ZELK_CREDIT_CARD` as `CARDLESS_CARD`.
 */
const METHODS = {
  BANK_ACCOUNT: 'ACH',
  DEFAULT_LEGACY: 'ACH',
  THIRD_PARTY_CARD: 'CARD',
  ZELK_CREDIT_CARD: 'ZELK_CARD',
  CARDLESS_CARD: 'ZELK_CARD',
} as const;
const LEGACY_METHODS = { ACH: 'BANK_ACCOUNT', CARD: 'THIRD_PARTY_CARD', ZELK_CARD: 'CARDLESS_CARD' } as const;

/** A change sends the whole record back; these fields of it are ignored. */
const READ_ONLY = [
  'id',
  'userId',
  'status',
  'unitUuid',
  'nextProcessingDate',
  'isAutopayTriggeredToday',
  'payRemainderEnabledOnLease',
  'percentageAllocatedForLease',
  'lastFailure',
  'lastPaymentDate',
  'checkMailType',
];

/**
 * The object is strict, so a field that `toConfig` returns must be listed here or in `READ_ONLY`,
 * or sending the record back is refused. The read-only values do reach `saveAutopay` with the
 * body, which builds its record from named fields and so drops them.
 */
const paymentServiceBody = z.strictObject({
  ...Object.fromEntries(READ_ONLY.map((name) => [name, z.unknown().optional()])),
  ...terms,
  autopaymentMethod: z.enum(Object.keys(METHODS) as (keyof typeof METHODS)[]),
  zelkCardId: z.string().optional(),
  zelkProtectOn: z.boolean().optional(),
  payWithPointsStrategy: z.enum(['DISABLED', 'FIXED_AMOUNT']).optional(),
  pointAmount: z.int().nonnegative().optional(),
});

/**
 * Methods arrive under their shared names and need no mapping. There is no field for points, so
 * saving through this body sets the record's points to 0.
 */
const corvantaBody = z.strictObject({
  ...terms,
  leaseId: z.string(),
  residentId: z.string().optional(),
  autopayMethodType: z.enum(['ACH', 'CARD', 'ZELK_CARD']),
});

/**
 * Amounts are in cents here, unlike the dollars in `terms`.
 */
const roommatesBody = z.array(
  z.strictObject({
    firstName: z.string(),
    lastName: z.string(),
    day,
    percent: percent.optional(),
    amountCents: z.int().positive().optional(),
  }),
);

/**
 * One `accountId` serves all methods, so only the field that belongs to the record's method gets
 * it and the others stay undefined.
 */
const idFor = (autopay: Autopay, method: Autopay['method']) =>
  autopay.method === method ? String(autopay.accountId) : undefined;

/**
 * Turns stored cents into dollars, so 50000 becomes 500, and a stored 100 percent into `payInFull`
 * without a percentage. `shareOf` reverses this when the record is sent back.
 * `isAutopayTriggeredToday` compares scheduled dates, so a run that was caught up days later
 * doesn't count as today's.
 */
const toConfig = (world: World, autopay: Autopay): AutopayConfig => ({
  id: autopay.id,
  userId: autopay.memberId,
  status: statusOf(world, autopay),
  unitUuid: autopay.unitUuid,
  autopaymentMethod: LEGACY_METHODS[autopay.method],
  paymentDayOfMonth: autopay.day,
  payInFull: autopay.percent === 100,
  amount: autopay.amountCents && autopay.amountCents / 100,
  percentageOfBalance: autopay.percent === 100 ? undefined : autopay.percent,
  bankAccountId: idFor(autopay, 'ACH'),
  thirdPartyCreditCardId: idFor(autopay, 'CARD'),
  zelkCardId: idFor(autopay, 'ZELK_CARD'),
  payRemainderEnabledOnLease: false,
  percentageAllocatedForLease: sumOfPercents([autopay, ...roommatesOf(world, autopay.unitUuid)]),
  nextProcessingDate: autopay.nextRun,
  isAutopayTriggeredToday: autopay.lastRun === todayOf(world),
  zelkProtectOn: false,
  useZelkCash: autopay.useZelkCash,
  payWithPointsStrategy: autopay.points > 0 ? 'FIXED_AMOUNT' : 'DISABLED',
  pointAmount: autopay.points,
  lastFailure: autopay.lastFailure,
  lastPaymentDate: autopay.lastRun,
});

/**
 * A member can have autopays at several homes; this picks the one for the current home, and gives
 * undefined if that one is turned off.
 */
function currentAutopay({ world, memberId }: Exchange) {
  const unitUuid = homeOf(world, memberId)?.uuid;
  return autopaysOf(world, memberId).find((autopay) => autopay.unitUuid === unitUuid);
}

function requireLease({ world, memberId }: Exchange, leaseId: string | null) {
  // A missing query parameter is null, and a member without a home yields undefined. The strict
  // comparison keeps these two from matching.
  const isOwn = leaseId === homeOf(world, memberId)?.leaseId;
  if (!isOwn || !parameterOf(world, memberId, 'CORVANTA_AUTOPAY_ENABLED')) {
    throw refuse({ status: 403, code: 'FORBIDDEN' });
  }
}

/** The member's own entry comes first. Roommates' accounts aren't disclosed. */
function household(exchange: Exchange): CorvantaAutopayConfig[] {
  const { world, memberId } = exchange;
  const unitUuid = homeOf(world, memberId)?.uuid ?? null;
  const own = currentAutopay(exchange);
  const roommates = roommatesOf(world, unitUuid ?? undefined);
  // The status is worked out once for the whole group, so every entry shows the same one. Shares
  // of 60 and 30 leave both pending where the property wants 100.
  const autopayGroupStatus = groupStatusOf(world, memberId, unitUuid, own ? [own, ...roommates] : roommates);
  // Gives a roommate's view, with no account ids and a fixed method. Absent values are null here,
  // where `toConfig` leaves them undefined.
  const entryOf = (id: string, share: Share, { firstName, lastName }: Partial<Roommate> = {}) => ({
    id,
    zelkMemberId: id,
    autopayMethodType: 'ACH' as const,
    paymentDayOfMonth: share.day,
    payInFull: share.percent === 100,
    amount: share.amountCents ? share.amountCents / 100 : null,
    percentageOfBalance: share.percent ?? null,
    bankAccountId: null,
    thirdPartyCreditCardId: null,
    status: 'ACTIVE',
    autopayGroupStatus,
    unitUuid,
    useZelkCash: false,
    resident: { firstName, lastName },
  });
  // The ids are positions in the list, starting at 1, so replacing the list can give an id to
  // somebody else.
  const others = roommates.map((roommate, index) => entryOf(`roommate-${index + 1}`, roommate, roommate));
  if (!own) return others;
  const member = members(world).find(({ id }) => id === memberId);
  // The overrides must follow the spread, or the blanks meant for roommates would hide the
  // member's own method and accounts.
  const ownEntry = {
    ...entryOf(own.id, own, { firstName: member?.firstName, lastName: member?.lastName }),
    zelkMemberId: memberId,
    autopayMethodType: own.method,
    bankAccountId: idFor(own, 'ACH') ?? null,
    thirdPartyCreditCardId: idFor(own, 'CARD') ?? null,
    useZelkCash: own.useZelkCash,
    lastFailure: own.lastFailure ?? null,
    lastPaymentDate: own.lastRun ?? null,
  };
  return [ownEntry, ...others];
}

const OFFER = { id: 'autopay-rewards-offer', campaignId: AUTOPAY_CAMPAIGN.id, points: AUTOPAY_CAMPAIGN.points };

const publicRecord = (kind: string, record: { id: string }): Route => ({
  host: 'api',
  method: 'GET',
  path: `/public/${kind}/:id`,
  auth: false,
  // Each of these routes knows a single record and answers 404 for another id.
  handle: ({ params }) => {
    if (params.id !== record.id) throw refuse({ status: 404, code: 'NOT_FOUND' });
    return record;
  },
});

export const autopayRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/payment/autopay',
    handle: (exchange) => {
      const autopay = currentAutopay(exchange);
      if (autopay) return toConfig(exchange.world, autopay);
      // With no active autopay, the unit's record may still be there, turned off. It can belong to
      // another member, so the last payment date is passed on only to its owner.
      const stopped = autopays(exchange.world).byUnit[homeOf(exchange.world, exchange.memberId)?.uuid ?? ''];
      const lastPaymentDate = stopped?.memberId === exchange.memberId ? stopped.lastRun : undefined;
      return { status: 'INACTIVE', payInFull: false, lastPaymentDate };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/payment/autopay',
    body: paymentServiceBody,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof paymentServiceBody>>) => {
      // Points count only under the fixed strategy; an amount sent along with `DISABLED` is
      // dropped.
      const points = body.payWithPointsStrategy === 'FIXED_AMOUNT' ? body.pointAmount : 0;
      return toConfig(
        world,
        saveAutopay(world, memberId, { ...body, method: METHODS[body.autopaymentMethod], points }),
      );
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/payment/autopayments',
    handle: ({ world, memberId }) =>
      autopaysOf(world, memberId).map((autopay): AutopayConfig => {
        // The autopay may belong to a home that is no longer connected; `property` is then
        // undefined and the entry is still listed.
        const home = homesOf(world, memberId).connected.find(({ uuid }) => uuid === autopay.unitUuid);
        const property = home && { id: String(home.propertyId), name: home.propertyName };
        return { ...toConfig(world, autopay), property };
      }),
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/payment/autopay/:id',
    handle: ({ world, memberId, params }) => {
      const autopay = Object.values(autopays(world).byUnit).find(({ id }) => id === params.id);
      // An unknown id and another member's autopay get the same 404. Records already turned off
      // are found as well, so deleting twice succeeds.
      if (autopay?.memberId !== memberId) throw refuse({ status: 404, code: 'AUTOPAY_CONFIG_NOT_FOUND' });
      autopay.isOn = false;
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/property/rentals/autopay',
    handle: (exchange) => {
      requireLease(exchange, exchange.query.get('leaseId'));
      return household(exchange);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/property/rentals/autopay',
    body: corvantaBody,
    handle: (exchange: Exchange<z.infer<typeof corvantaBody>>) => {
      const { world, memberId, body } = exchange;
      requireLease(exchange, body.leaseId);
      saveAutopay(world, memberId, { ...body, method: body.autopayMethodType });
      // The first entry is the member's own, because the save has just turned it on for the
      // current home.
      return household(exchange)[0];
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/resident-loyalty/campaign/autopayment-performed/eligibility',
    body: z.strictObject({}),
    handle: ({ world, memberId }): AutopayEligibility =>
      hasAutopayCampaign(world, memberId)
        ? { isEligible: true, campaignId: OFFER.campaignId, offerEventId: OFFER.id, points: OFFER.points }
        : { isEligible: false },
  },
  publicRecord('campaign', AUTOPAY_CAMPAIGN),
  publicRecord('offer-event', OFFER),
  publicRecord('award-event', { ...OFFER, id: 'autopay-rewards-award' }),
  {
    // The roommates' side: replaces what the others on a member's lease have set up.
    host: 'partner',
    method: 'PUT',
    path: '/property/households/:memberId/autopay',
    testOnly: true,
    body: roommatesBody,
    handle: ({ world, params, body }: Exchange<Roommate[]>) => {
      const unitUuid = homeOf(world, params.memberId ?? '')?.uuid;
      if (!unitUuid) throw refuse({ status: 404, code: 'UNIT_NOT_CONNECTED' });
      // The whole list is replaced, so an empty one removes the roommates. Later runs and status
      // replies use the new shares at once.
      autopays(world).roommates[unitUuid] = body;
      return body;
    },
  },
];
