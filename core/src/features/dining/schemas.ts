import * as s from '@core/services/network/schema';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import {
  CheckStatus,
  type DiningCheck,
  type DiningCheckItem,
  type DiningCheckSummary,
  type DiningVisitRecord,
  type DiningVisitWithChecks,
  isTableCanceled,
  LONGEST_STAY_MS,
  type PrepareForPaymentAction,
  type SplitPayment,
  type SplitPaymentMade,
  VisitStatus,
} from './types';

/** Sent in either case. Only a completed check counts as paid: one in any other state can still be paid. */
const checkStateSchema: s.Schema<string> = (value) =>
  String(value).toLowerCase() === CheckStatus.COMPLETED ? CheckStatus.COMPLETED : CheckStatus.OPEN;

export const checkSchema = s.object<DiningCheck>({
  id: s.string,
  checkState: checkStateSchema,
  checkAmounts: s.object({ subtotalAmountCents: s.number, requiredTotalAmountCents: s.number }),
  dueAmountCents: s.number,
  taxAmountCents: s.number,
  discountAmountCents: s.optional(s.number),
  // Not every action has an amount.
  prepareForPaymentActions: s.dispensable(
    s.list(s.object<PrepareForPaymentAction>({ type: s.string, amount: s.number, unit: s.string })),
  ),
  items: s.withDefault(
    s.array(
      s.object<DiningCheckItem>({
        id: s.string,
        name: s.withDefault(s.string, 'Item'),
        priceCents: s.number,
        quantity: s.withDefault(s.number, 1),
      }),
    ),
    [],
  ),
});

type VisitWithChecks = DiningVisitWithChecks<DiningVisitRecord>;

const visitFields = s.object<VisitWithChecks>({
  visit: s.object<DiningVisitRecord>({
    id: s.string,
    reservationId: s.optional(s.string),
    merchantId: s.string,
    orderId: s.optional(s.string),
    status: s.openEnum(...Object.values(VisitStatus)),
    startsAt: s.dispensable(s.dateString),
    partySize: s.dispensable(s.number),
    paidAmountCents: s.optional(s.number),
  }),
  checks: s.withDefault(s.array(checkSchema), []),
});

const KNOWN_STATUSES: readonly string[] = Object.values(VisitStatus);

/** What a status that this version doesn't know comes to: while there is something to pay, the visit is open. */
function judgeVisit({ visit, checks }: VisitWithChecks): VisitStatus {
  if (checks.some(({ checkState }) => checkState === CheckStatus.OPEN)) return VisitStatus.InProgress;
  if (checks.length > 0 || isTableCanceled(visit.status)) return VisitStatus.Completed;
  return Date.parse(visit.startsAt ?? '') > getCurrentTimestamp() ? VisitStatus.PreArrival : VisitStatus.InProgress;
}

/** Whoever pays at the table never ties it to an order, whose payment would end the visit. */
const isLongOver = ({ visit, checks }: VisitWithChecks) =>
  checks.length === 0 && Date.parse(visit.startsAt ?? '') + LONGEST_STAY_MS < getCurrentTimestamp();

export const visitSchema: s.Schema<VisitWithChecks> = (value, path) => {
  const answer = visitFields(value, path);
  const { visit } = answer;
  if (isLongOver(answer)) return { ...answer, visit: { ...visit, status: VisitStatus.Completed } };
  if (KNOWN_STATUSES.includes(visit.status)) return answer;
  return { ...answer, visit: { ...visit, status: judgeVisit(answer) } };
};

export const checkSummarySchema = s.object<DiningCheckSummary>({
  id: s.string,
  merchantId: s.string,
  merchantName: s.string,
  orderId: s.string,
  displayNumber: s.string,
  totalAmount: s.number,
});

export const splitPaymentSchema = s.nullable(
  s.object<SplitPayment>({
    splitType: s.string,
    numberOfSharesRemaining: s.optional(s.number),
    splitPaymentsMade: s.withDefault(
      s.array(s.object<SplitPaymentMade>({ shares: s.optional(s.number), itemIds: s.optional(s.array(s.string)) })),
      [],
    ),
  }),
);
