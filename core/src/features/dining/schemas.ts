import * as s from '@core/services/network/schema';
import {
  CheckStatus,
  type DiningCheck,
  type DiningCheckItem,
  type DiningCheckSummary,
  type DiningVisit,
  type DiningVisitWithChecks,
  type PrepareForPaymentAction,
  type SplitPayment,
  type SplitPaymentMade,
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
  prepareForPaymentActions: s.optional(
    s.array(s.object<PrepareForPaymentAction>({ type: s.string, amount: s.number, unit: s.string })),
  ),
  items: s.array(s.object<DiningCheckItem>({ id: s.string, name: s.string, priceCents: s.number, quantity: s.number })),
});

export const visitSchema = s.object<DiningVisitWithChecks>({
  visit: s.object<DiningVisit>({
    id: s.string,
    reservationId: s.string,
    merchantId: s.string,
    merchantName: s.string,
    orderId: s.optional(s.string),
    status: s.string,
    startsAt: s.dateString,
    partySize: s.number,
    paidAmountCents: s.optional(s.number),
  }),
  checks: s.array(checkSchema),
});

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
    lockState: s.string,
    numberOfShares: s.optional(s.number),
    numberOfSharesRemaining: s.optional(s.number),
    splitPaymentsMade: s.withDefault(s.array(s.object<SplitPaymentMade>({ amountCents: s.number })), []),
  }),
);
