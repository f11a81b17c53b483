import type { CheckTracking } from '@core/features/payment/requests';
import type { PaymentMethodDetails, PaymentProgressStep, PaymentRecord } from '@core/features/payment-history/types';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { DAY_MS } from '../../kit/clock.ts';
import { escapeHtml } from '../../kit/page.ts';

export const CHECK_FEES = [
  { mailType: 'USPS_FIRST_CLASS', fee: 0 },
  { mailType: 'FEDEX_TWO_DAY', fee: 19.95 },
  { mailType: 'FEDEX_OVERNIGHT', fee: 34.95 },
];

/** A check that the service prints and mails. Where it is follows from its age. */
export interface MailedCheck {
  id: string;
  number: string;
  description: string;
  recipientName: string;
  amountCents: number;
  shippingCents: number;
  mailType?: string;
  /** The account that paid for it. */
  bank: { id: number; name: string; lastFour: string };
  /** Absent for the demo's past, which has no entries in the books. */
  charge?: {
    entryId: string;
    method: PaymentMethodDetails;
    methodCents: number;
    pointsEarned: number;
    settlesAt: string;
  };
  requestId?: string;
  isAutoPay?: boolean;
  refundMethod: 'ORIGINAL_METHOD' | 'DIGITAL_CHECK';
  createdAt: string;
  canceledAt?: string;
}

const STAGES = [
  { name: 'Check created', days: 0 },
  { name: 'Check mailed', days: 1 },
  { name: 'Check delivered', days: 5 },
  { name: 'Check cashed', days: 8 },
] as const;

export const reachedStep = (name: string, timestamp: string): PaymentProgressStep => ({
  name,
  isReached: true,
  isErrorState: false,
  timestamp,
});

export const daysAfter = (time: string | Date, days: number) =>
  new Date(new Date(time).getTime() + days * DAY_MS).toISOString();

/** Days from a check's creation to its delivery by courier. */
const EXPRESS_DAYS: Record<string, number> = { FEDEX_OVERNIGHT: 2, FEDEX_TWO_DAY: 3 };

function stepsOf({ createdAt, canceledAt, mailType = '' }: MailedCheck, now: Date): PaymentProgressStep[] {
  const until = canceledAt ?? now.toISOString();
  const steps = STAGES.map(({ name, days }) => {
    const at = daysAfter(createdAt, name === 'Check delivered' ? (EXPRESS_DAYS[mailType] ?? days) : days);
    return at <= until ? reachedStep(name, at) : { name, isReached: false, isErrorState: false };
  });
  if (!canceledAt) return steps;
  const canceled = { ...reachedStep('Check canceled', canceledAt), isCheckCanceled: true };
  return [...steps.filter(({ isReached }) => isReached), canceled];
}

function carrierOf({ mailType, shippingCents }: MailedCheck) {
  if (mailType === 'FEDEX_OVERNIGHT') return 'FedEx Overnight';
  return shippingCents > 0 ? 'FedEx 2Day' : 'USPS First-Class Mail';
}

const hasReached = (steps: PaymentProgressStep[], stage: (typeof STAGES)[number]['name']) =>
  steps.some(({ name, isReached }) => name === stage && isReached);

/** Paid for, and not yet with the landlord. */
export const isCheckOnItsWay = (check: MailedCheck, now: Date) =>
  !check.canceledAt && !hasReached(stepsOf(check, now), 'Check delivered');

const DAYS_TO_REFUND = 2;

/** Canceled so recently that its refund may still be on the way. */
export const isAwaitingRefund = ({ canceledAt }: MailedCheck, now: Date) =>
  canceledAt !== undefined && daysAfter(canceledAt, DAYS_TO_REFUND) > now.toISOString();

export function trackingOf(check: MailedCheck, now: Date): CheckTracking {
  const steps = stepsOf(check, now);
  const isCashed = hasReached(steps, 'Check cashed');
  return {
    checkId: check.id,
    steps,
    checkNumber: check.number,
    carrier: carrierOf(check),
    shippingFeeCents: check.shippingCents,
    refundMethod: check.refundMethod,
    isMailed: hasReached(steps, 'Check mailed'),
    isCashed,
    images: { front: isCashed, back: isCashed },
  };
}

/** Postage that was already spent isn't refunded. */
export const spentPostageOf = (check: MailedCheck, now: Date) =>
  trackingOf(check, now).isMailed ? check.shippingCents : 0;

/** What the method was charged. Points and credits come back as what they were. */
const chargedCentsOf = ({ charge, amountCents, shippingCents }: MailedCheck) =>
  (charge?.methodCents ?? amountCents) + shippingCents;

export const refundCentsOf = (check: MailedCheck, now: Date) => chargedCentsOf(check) - spentPostageOf(check, now);

export function checkRecordOf(check: MailedCheck, now: Date): PaymentRecord {
  const { steps, isMailed, isCashed } = trackingOf(check, now);
  const { canceledAt, bank, charge, amountCents, shippingCents } = check;
  const inTransit = isMailed ? 'Sent' : 'Submitted';
  const status = isCashed ? 'Completed' : inTransit;
  return {
    id: check.id,
    requestId: check.requestId,
    isAutoPay: check.isAutoPay,
    pointsEarned: canceledAt ? undefined : charge?.pointsEarned,
    status: canceledAt ? 'Cancelled' : status,
    paymentFlowType: `OUT_OF_NETWORK_${charge ? 'CARDLESS_' : ''}PHYSICAL_CHECK`,
    paymentMethodDetails: charge?.method ?? {
      moneyAccountType: 'BANK_ACCOUNT',
      name: bank.name,
      lastFour: bank.lastFour,
    },
    paymentProgress: steps,
    cancellation: canceledAt ? { canceledAt, refundCents: refundCentsOf(check, now) } : undefined,
    time: check.createdAt,
    description: check.description,
    recipientName: check.recipientName,
    amountCents: amountCents as Cents,
    feeCents: shippingCents as Cents,
    chargedCents: chargedCentsOf(check) as Cents,
  };
}

/** The bank's scan of a cashed check, as SVG. */
export function drawCashedCheck(check: MailedCheck, side: 'front' | 'back'): string {
  const text = (x: number, y: number, size: number, words: string, style = '') =>
    `<text x="${x}" y="${y}" font-size="${size}" ${style}>${escapeHtml(words)}</text>`;
  const day = (time: string) => new Date(time).toLocaleDateString('en-US', { timeZone: 'America/New_York' });
  const script = 'font-family="serif" font-style="italic" fill="#23408e"';
  const front = [
    text(32, 48, 22, 'Zelk Bill Pay', 'font-weight="700"'),
    text(568, 48, 18, `No. ${check.number}`, 'text-anchor="end"'),
    text(568, 78, 15, day(check.createdAt), 'text-anchor="end"'),
    text(32, 112, 11, 'PAY TO THE ORDER OF'),
    text(32, 138, 22, check.recipientName),
    text(568, 138, 22, formatCents(check.amountCents), 'text-anchor="end" font-weight="700"'),
    text(32, 196, 14, `Memo: ${check.description}`),
    text(400, 196, 26, 'Zelk Payments', script),
    text(32, 240, 17, `000000000  0000000000  ${check.number}`, 'font-family="monospace"'),
    '<path d="M32 148H568M32 204H300M390 204H568" stroke="#77828c"/>',
  ];
  const back = [
    text(32, 48, 11, 'ENDORSE HERE'),
    text(32, 90, 30, check.recipientName, script),
    text(32, 130, 15, 'For deposit only'),
    text(32, 220, 15, `PAID ${day(daysAfter(check.createdAt, STAGES[3].days))}`, 'font-family="monospace"'),
    '<path d="M32 100H360M32 140H360" stroke="#77828c"/>',
  ];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 270" width="1200" height="540" font-family="sans-serif" fill="#1d2730"><rect width="600" height="270" fill="#e9f0f2"/><rect x="8" y="8" width="584" height="254" fill="none" stroke="#a9bcc4" stroke-width="2"/>${(side === 'front' ? front : back).join('')}</svg>`;
}
