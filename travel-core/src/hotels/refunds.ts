import { CurrencyCode, type DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { compareMoment, getCurrentTimestamp } from '@core/services/time/current-time';
import { DAY_AND_TIME, formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { isSameDay } from 'date-fns/isSameDay';
import { hotelStrings } from '../texts/hotels';
import { travelStrings } from '../texts/travel';
import { RefundType } from './enums';
import type { CancellationDeadline, HotelPriceDetails, HotelRate } from './types';

/** A rate, or a booking of one. */
interface Cancelable {
  priceDetails?: HotelPriceDetails;
  cancellationTimeline?: CancellationDeadline[];
}

const REFUNDABLE_ICON = 'shield-check-fill';
const NON_REFUNDABLE_ICON = 'minus-circle-bold';

export interface RefundabilityInfo {
  refundable: RefundType;
  /** "Fri, Mar 7", or "6:00 PM today"; absent when nothing is refunded. */
  refundDate?: string;
  /** "Mar 7, 2025", or "6:00 PM today" */
  refundDateTime?: string;
  refundText: string;
  /** Refunded until the date, in `currency`. */
  amount: DollarAmount;
  currency: string;
  refundIconToken: typeof REFUNDABLE_ICON | typeof NON_REFUNDABLE_ICON;
}

const currencyOf = (entry: CancellationDeadline, price?: HotelPriceDetails) =>
  entry.currency || price?.currencyCode || CurrencyCode.USD;

/** The total in one currency, to compare a refund with. */
function totalIn(currency: string, price?: HotelPriceDetails): DollarAmount | undefined {
  if (currency === CurrencyCode.USD) return price?.usdAmounts.total;
  return currency === price?.currencyCode ? price.foreignAmounts?.total : undefined;
}

const isFullRefund = (entry: CancellationDeadline, price?: HotelPriceDetails) =>
  entry.refundAmount > 0 && entry.refundAmount === totalIn(currencyOf(entry, price), price);

/** An entry whose deadline can't be read promises nothing. */
const getTimeline = ({ cancellationTimeline = [] }: Cancelable): CancellationDeadline[] =>
  cancellationTimeline.filter(({ before }) => !Number.isNaN(Date.parse(before)));

/** On a deadline's own day its hour decides: "6:00 PM today". */
function formatDeadline(before: string, pattern: string, now: number): string {
  const deadline = new Date(before);
  return isSameDay(deadline, now) ? `${formatDate(deadline, 'h:mm A')} today` : formatDate(deadline, pattern);
}

const PLAIN_LABEL = 'ddd, MMM D';

/** What a cancellation would refund from now on. Deadlines that have passed don't count. */
export function getRefundabilityInfo(rate?: Cancelable, now = getCurrentTimestamp()): RefundabilityInfo {
  const { priceDetails } = rate ?? {};
  const open = getTimeline(rate ?? {}).filter(
    (entry) => !compareMoment(now, entry.before).isAfter && entry.refundAmount > 0,
  );
  const full = open.find((entry) => isFullRefund(entry, priceDetails));
  const entry = full ?? open[0];
  if (!entry) {
    return {
      refundable: RefundType.NON_REFUNDABLE,
      refundText: rate ? 'Non-refundable' : '',
      ...(!rate && { refundDateTime: '' }),
      amount: 0,
      currency: CurrencyCode.USD,
      refundIconToken: NON_REFUNDABLE_ICON,
    };
  }
  return {
    refundable: full ? RefundType.FULL : RefundType.PARTIAL,
    refundDate: formatDeadline(entry.before, PLAIN_LABEL, now),
    refundDateTime: formatDeadline(entry.before, 'MMM D, YYYY', now),
    refundText: full ? 'Fully refundable' : 'Partially refundable',
    ...(full
      ? { amount: priceDetails?.usdAmounts.total ?? 0, currency: CurrencyCode.USD }
      : { amount: entry.refundAmount, currency: currencyOf(entry, priceDetails) }),
    refundIconToken: REFUNDABLE_ICON,
  };
}

const BOARD_TITLES: Readonly<Record<string, string>> = {
  BREAKFAST: 'with breakfast',
  HALF_BOARD: 'with breakfast and dinner',
  ALL_INCLUSIVE: 'all-inclusive',
};

export const getBoardTitle = (boardType = ''): string | undefined =>
  Object.hasOwn(BOARD_TITLES, boardType) ? BOARD_TITLES[boardType] : undefined;

export function formatRateTitle(rate: HotelRate, now = getCurrentTimestamp()): string {
  const isFlexible = getRefundabilityInfo(rate, now).refundable === RefundType.FULL;
  const byTerms = isFlexible ? 'Flexible rate' : 'Standard rate';
  return [rate.dealTypes?.length ? travelStrings.ZELK_RATE : byTerms, getBoardTitle(rate.boardType)]
    .filter(Boolean)
    .join(' ');
}

export interface RefundTimelineRow {
  label: string;
  description: string;
  type: RefundType | 'check-in';
}

/** What a cancellation refunds from now to check-in. Labels are in the property's zone when that is given. */
export function getRefundTimeline(
  rate: Cancelable,
  checkIn?: Date,
  timeZone?: string,
  now = getCurrentTimestamp(),
): RefundTimelineRow[] {
  const { priceDetails } = rate;
  const cancellationTimeline = getTimeline(rate);
  const { NON_REFUNDABLE_DESCRIPTION } = hotelStrings;
  const checkInText = checkIn ? formatDate(checkIn, PLAIN_LABEL) : '';
  const last = cancellationTimeline.at(-1);
  if (!last) {
    return [
      { label: 'Today', description: NON_REFUNDABLE_DESCRIPTION, type: RefundType.NON_REFUNDABLE },
      { label: checkInText, description: 'Check-in', type: 'check-in' },
    ];
  }
  const write = ({ before }: CancellationDeadline) =>
    timeZone ? parseInTimezone(before, timeZone).format(`${DAY_AND_TIME} z`) : formatDeadline(before, PLAIN_LABEL, now);
  const refunds = cancellationTimeline.map((entry, index): RefundTimelineRow => {
    const previous = cancellationTimeline[index - 1];
    const label = previous ? write(previous) : `Before ${write(entry)}`;
    if (!entry.refundAmount) return { label, description: NON_REFUNDABLE_DESCRIPTION, type: RefundType.NON_REFUNDABLE };
    const isFull = isFullRefund(entry, priceDetails);
    const amount = toCurrencyString(entry.refundAmount, { currency: currencyOf(entry, priceDetails) });
    return {
      label,
      description: `${isFull ? 'Full' : 'Partial'} refund • ${amount}`,
      type: isFull ? RefundType.FULL : RefundType.PARTIAL,
    };
  });
  const isBeforeDeadline = checkIn !== undefined && checkIn < new Date(last.before);
  return [
    ...refunds,
    { label: write(last), description: NON_REFUNDABLE_DESCRIPTION, type: RefundType.NON_REFUNDABLE },
    isBeforeDeadline
      ? { label: 'Check-in', description: '', type: 'check-in' }
      : { label: checkInText || 'Check-in', description: 'Check-in', type: 'check-in' },
  ];
}

export interface CancellationPolicyTexts {
  headerText: string;
  subheaderText: string;
  badgeText: string;
}

export function formatCancellationPolicyText({
  refundable,
  refundDateTime,
  amount,
  currency,
}: Pick<RefundabilityInfo, 'refundable' | 'refundDateTime' | 'amount'> & {
  currency?: string;
}): CancellationPolicyTexts {
  if (refundable === RefundType.FULL) {
    return {
      headerText: `Fully refundable before ${refundDateTime}`,
      badgeText: 'Fully refundable',
      subheaderText: 'Flexibility to change or cancel this reservation at no additional charge.',
    };
  }
  if (refundable === RefundType.PARTIAL) {
    const refund = toCurrencyString(amount, { currency });
    return {
      headerText: 'Partially refundable',
      badgeText: 'Partially refundable',
      subheaderText: `Cancel before ${refundDateTime}, to receive a refund of ${refund}. No-shows are subject to the same fees as late cancellations.`,
    };
  }
  if (refundable === RefundType.NON_REFUNDABLE) {
    return {
      headerText: 'Non-refundable',
      badgeText: 'Non-refundable',
      subheaderText:
        'This reservation is non-refundable. No refunds will be issued for changes, cancellations, or no-shows.',
    };
  }
  return { headerText: '', subheaderText: '', badgeText: '' };
}

type PolicyField = 'NonRefundable' | 'PartiallyRefundable' | 'FullyRefundable';

/** Texts of the content service. */
export type CancellationPolicyContent = Partial<
  Record<`cancelTitle${PolicyField}` | `cancelContent${PolicyField}`, string | null>
>;

export interface CancellationPolicyCardData {
  cancellationPolicyTitle?: string | null;
  cancellationPolicyDescription?: string | null;
  refundType: RefundType;
}

/** What the member reads before canceling, by what they would get back. */
export function getCancellationPolicyCardData(
  totalAmount: DollarAmount,
  content?: CancellationPolicyContent | null,
  refundQuote?: { totalRefundAmountUsd: DollarAmount },
): CancellationPolicyCardData {
  const refund = (content && refundQuote?.totalRefundAmountUsd) || 0;
  if (refund > 0 && refund === totalAmount) {
    return {
      cancellationPolicyTitle: content?.cancelTitleFullyRefundable,
      cancellationPolicyDescription: content?.cancelContentFullyRefundable,
      refundType: RefundType.FULL,
    };
  }
  if (refund > 0) {
    return {
      cancellationPolicyTitle: content?.cancelTitlePartiallyRefundable,
      cancellationPolicyDescription: content?.cancelContentPartiallyRefundable,
      refundType: RefundType.PARTIAL,
    };
  }
  return {
    cancellationPolicyTitle: content?.cancelTitleNonRefundable,
    cancellationPolicyDescription: content?.cancelContentNonRefundable,
    refundType: RefundType.NON_REFUNDABLE,
  };
}

/** The end of the free cancellation, until which a stay can be changed as well. */
export const getChangeDeadline = (rate: Cancelable): string | undefined =>
  getTimeline(rate).find((entry) => isFullRefund(entry, rate.priceDetails))?.before;

/** A stay can be changed until its deadline. */
export const isModificationEligible = (deadline?: string): boolean =>
  deadline !== undefined && Date.parse(deadline) > getCurrentTimestamp();
