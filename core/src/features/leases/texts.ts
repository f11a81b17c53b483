/*
 * Turns lease stages, dates, deadlines and autopay settings into short English texts for a member.
 * The functions keep no state and most depend only on their arguments, with the clock passed in as
 * `now` where time matters. Dates to be shown go through `formatLeaseDate`, which gives nothing
 * for a date it can't read, and the callers pick a wording without it. Where there is nothing
 * worth saying, several functions return undefined rather than an empty text, so a caller must be
 * ready to show nothing.
 */
import type { AutopayConfig, CorvantaAutopayConfig } from '@core/features/autopay/types';
import { formatCents, toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';
import { getLeaseStage, isOneOf, parseLeaseDate } from './rules';
import { type LeaseRenewalStatus, NewLeaseStatus } from './statuses';

function formatLeaseDate(text: string | undefined, pattern: string): string | undefined {
  const date = text ? parseLeaseDate(text) : undefined;
  // An unreadable date is still a truthy `Date` object, so only the `NaN` check keeps it away from
  // `formatDate`.
  return date && !Number.isNaN(date.getTime()) ? formatDate(date, pattern) : undefined;
}

export function getNewLeaseTitle({ status }: { status?: NewLeaseStatus }): string {
  // The endings of the status are tested before its stage, so a denied, cancelled or missed lease
  // gets its own title whatever stage it maps to. Without a status these tests all fail and the
  // stage decides.
  if (status?.endsWith('_denied')) return 'Your application';
  if (status?.endsWith('_cancelled') || status === NewLeaseStatus.ESIGN_OFF_APPROVED) return 'Your lease';
  if (status?.endsWith('_deadline_missed')) return 'Lease offer expired';
  if (status === NewLeaseStatus.ESIGN_OFF_APPLIED) return 'Your lease application';
  const stage = getLeaseStage(status);
  if (isOneOf(stage, ['awaiting-roommates', 'awaiting-property'])) return 'Lease signing in progress';
  return stage === 'complete' && status !== NewLeaseStatus.ESIGN_ON_COUNTERSIGNED
    ? 'Your new lease'
    : 'Sign your new lease';
}

export function getLeaseRenewalDeadlineText({
  status,
  expirationDate,
}: {
  status?: LeaseRenewalStatus;
  expirationDate?: string;
}): string {
  const deadline = formatLeaseDate(expirationDate, 'MMM D');
  switch (getLeaseStage(status)) {
    case 'closed':
      return status?.endsWith('_deadline_missed') ? 'Renewal expired' : 'Renew your lease';
    case 'vacating':
      return 'Thanks for confirming';
    case 'undecided':
      return deadline ? `Renew by ${deadline}` : 'Renew your lease';
    case 'pending':
      return 'Thanks for confirming!';
    // Every stage without a case above lands here, so a new stage would be congratulated until it
    // gets its own case.
    default:
      return 'Congrats on renewing!';
  }
}

/** Nothing where neither date is known. */
export function describeLeaseDates({ startDate, endDate }: { startDate?: string; endDate?: string }) {
  // A date that can't be read counts as one that isn't known.
  const [start, end] = [startDate, endDate].map((date) => formatLeaseDate(date, 'MMM D, YYYY'));
  if (start) return end ? `${start} - ${end}` : `Starting ${start}`;
  return end && `Ending ${end}`;
}

/** For a labeled value, which needs a text. */
export const formatLeaseDateRange = (startDate?: string, endDate?: string) =>
  describeLeaseDates({ startDate, endDate }) ?? '—';

export const formatLeaseLength = (months: number) => `${months} ${months === 1 ? 'month' : 'months'}`;

/** Nothing for a deadline that has passed or is more than 30 days away. */
export function getTimeLeftText(deadline?: string, now = Date.now()): string | undefined {
  // No deadline counts as no time left. An unreadable one makes all three numbers `NaN`.
  const left = deadline ? parseLeaseDate(deadline).getTime() - now : 0;
  const days = Math.trunc(left / DAY_MS);
  const minutes = Math.trunc(left / MINUTE_MS);
  // Written as `!(minutes > 0)` so that `NaN` also ends here. Days are cut, not rounded: 30 days
  // and 23 hours still read "30 days left", and 31 full days give nothing.
  if (days > 30 || !(minutes > 0)) return undefined;
  if (days >= 1) return `${days} ${days === 1 ? 'day' : 'days'} left`;
  // 125 minutes give "2h 5m", 120 give "2h" and 45 give "45m". One part is always there, as at
  // least one minute is left.
  const parts = [minutes >= 60 && `${Math.trunc(minutes / 60)}h`, minutes % 60 > 0 && `${minutes % 60}m`];
  return `${parts.filter(Boolean).join(' ')} left`;
}

/**
 * Paying in full outranks a percentage, and a percentage outranks an amount. A zero counts as not
 * set.
 */
function autopaySubject({ payInFull, percentageOfBalance, amount }: AutopayConfig): string {
  if (payInFull) return 'Your full balance autopay';
  if (percentageOfBalance) return `Your autopay for ${percentageOfBalance}% of your balance`;
  return amount ? `Your payment of ${toCurrencyString(amount)}` : 'Your payment';
}

/** Today's autopayment by status: its title, and what follows the subject. */
const AUTOPAY_RUNS: [status: RegExp, title: string, predicate: string][] = [
  [/^(processing|submitted|sent)$/i, 'Autopay is processing', 'is processing today'],
  [/^(success|processed|completed?)$/i, 'Autopay successful', 'was processed today'],
  [/^(scheduled|pending|)$/i, 'Autopay scheduled', 'is scheduled for today'],
  [/^cancel/i, 'Autopay canceled', 'was canceled today'],
  [/fail|return|declin|reject/i, 'Autopay failed', 'failed today'],
];

export function getAutopayStatusText(
  autopay: AutopayConfig | undefined,
  payments: { isAutopayment?: boolean; time?: string; status?: string }[],
  now = new Date(),
  /** Why its payment method can't be charged now: "while your Zelk Card is frozen". */
  obstacle = '',
): { title?: string; description?: string } {
  if (autopay?.status !== 'ACTIVE') return {};
  const subject = autopaySubject(autopay);
  // Compares calendar days, not times. A missing date gives undefined, which equals no day.
  const isToday = (text?: string) => formatLeaseDate(text, 'YYYY-MM-DD') === formatDate(now, 'YYYY-MM-DD');
  // Takes the first autopayment of the list and looks no further, so today's is found only if it
  // stands before older ones.
  const latest = payments.find(({ isAutopayment }) => isAutopayment);
  if (latest && isToday(latest.time)) {
    // The first matching row wins. A missing status becomes an empty text, which the empty
    // alternative in the "scheduled" row matches.
    const run = AUTOPAY_RUNS.find(([status]) => status.test(latest.status ?? ''));
    if (!run) return { title: 'Autopay update', description: 'Check your payment history for today’s autopay' };
    return { title: run[1], description: `${subject} ${run[2]}` };
  }
  // Comes after today's run: a payment already made or tried today is reported even if the method
  // can't be charged now.
  if (obstacle) return { title: 'Autopay on hold', description: `It can’t pay ${obstacle}` };
  const when = isToday(autopay.nextProcessingDate) ? 'today' : formatLeaseDate(autopay.nextProcessingDate, 'MMMM D');
  return { title: 'Autopay scheduled', description: `${subject} is scheduled${when ? ` for ${when}` : ''}` };
}

/** For an autopay of a fixed amount that pays the whole rent now, alone or with the roommates', and won't once it goes up. */
export function describeAutopayShortfall(
  autopay: AutopayConfig | undefined,
  rentCents = Number.POSITIVE_INFINITY,
  newRentCents = 0,
  roommates: Pick<CorvantaAutopayConfig, 'amount'>[] = [],
): string | undefined {
  const { status, payInFull, percentageOfBalance, amount = 0 } = autopay ?? {};
  const isFixed = status === 'ACTIVE' && !payInFull && !percentageOfBalance;
  const roommatesCents = roommates.reduce((sum, roommate) => sum + toCents(roommate.amount ?? 0), 0);
  const paidCents = toCents(amount) + roommatesCents;
  // The defaults end here too: no amount reaches an infinite rent, and every amount covers a new
  // rent of 0. With 150000 cents paid and the same rent now, a new rent of 160000 gives a text and
  // one of 150000 gives none.
  if (!isFixed || paidCents < rentCents || paidCents >= newRentCents) return undefined;
  const payer = roommatesCents > 0 ? 'Your household’s autopay' : 'It';
  return `${payer} pays ${formatCents(paidCents)} a month, and your new rent is ${formatCents(newRentCents)}`;
}

/** Breaks a text into lines, with an ellipsis where it is cut. */
export function wrapText(text: string, maxLength: number, maxLines = 2): string[] {
  // Leaves room for the three dots, so the result never exceeds `maxLength`, which must be at
  // least 3.
  const cut = (line: string) => `${line.slice(0, maxLength - 3)}...`;
  const words = text.split(' ');
  const lines: string[] = [];
  while (words.length > 0 && lines.length < maxLines) {
    let line = words.shift() ?? '';
    if (line.length > maxLength) line = cut(line);
    // With `maxLength` 10, "Your new lease starts soon" gives "Your new" and "lease", as "lease
    // starts" has 12 characters. Words remain after two lines, so the second becomes "lease...".
    while (words.length > 0 && `${line} ${words[0]}`.length <= maxLength) line += ` ${words.shift()}`;
    if (line) lines.push(line);
  }
  // Cutting a line that was already cut for an overlong word changes nothing, as its dots are
  // replaced by the same dots.
  return words.length > 0 ? [...lines.slice(0, -1), cut(lines.at(-1) ?? '')] : lines;
}
