import type {
  HistoryEntry,
  PeriodStatus,
  RentPeriod,
  RentReportingForm,
  RentReportingRecord,
} from '@core/features/rent-reporting/types';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { leaseDetailsOf } from '../leases/offers.ts';
import { openCharges } from '../rent/ledger.ts';
import { parkedRent, postRentThrough, rentOf } from '../rent/world.ts';
import { listingOf, toResidentUnit } from '../residence/buildings.ts';
import { firstHomeUuidOf, homeOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { ADA_ID } from '../start/members.ts';

const PAST_MONTHS = 24;
const DEFAULT_RENT = 1850;

export interface Enrollment {
  id: string;
  memberId: string;
  lease: RentReportingForm;
  network: 'INN' | 'OON';
  unitUuid?: string;
  enrolledAt: string;
  /** The periods that differ from the lease, by month ("YYYY-MM"). */
  exceptions: Record<string, { status: PeriodStatus; amount?: number }>;
}

interface Reporting {
  enrollments: Enrollment[];
  uploadId?: string;
  /** What was read from the latest upload. */
  extracted?: RentReportingForm;
  /** When reported payments were last removed. */
  removedAt?: string;
}

/** The current home's lease, as the property's records or the uploaded document state it. */
export function leaseOf(world: World, memberId: string, home = homeOf(world, memberId)): RentReportingForm {
  if (!home || home.isMortgage) {
    const message = 'Add the home you rent to start reporting your rent.';
    throw decline('NO_RENTED_HOME', message, 409);
  }
  const listing = listingOf(home.uuid);
  const onRecord = listing && leaseDetailsOf(world, home.leaseId ?? '', listing);
  const rentCents = onRecord?.monthlyRentCents;
  const leaseStartDate = onRecord?.startDate ?? dayInMonth(todayOf(world), -8, 1);
  return {
    streetAddress: home.lineOne ?? '',
    streetAddress2: home.name ?? '',
    city: home.city ?? '',
    state: home.state ?? '',
    zipCode: home.zip ?? '',
    leaseStartDate,
    leaseEndDate: onRecord?.endDate ?? dayInMonth(leaseStartDate, 23, 31),
    monthlyRent: rentCents ? rentCents / 100 : DEFAULT_RENT,
    dueDate: 1,
    concessionFlag: false,
    enrollInPastPaymentHistory: false,
  };
}

function adasEnrollments(world: World): Enrollment[] {
  const listing = listingOf(firstHomeUuidOf(ADA_ID));
  if (!listing) return [];
  const home = toResidentUnit(listing);
  // She has been enrolled since she moved in.
  const lease = leaseOf(world, ADA_ID, home);
  const formerStart = dayInMonth(lease.leaseStartDate, -14, 1);
  return [
    {
      id: 'lease-alder-court',
      memberId: ADA_ID,
      lease,
      network: 'INN',
      unitUuid: home.uuid,
      enrolledAt: `${lease.leaseStartDate}T15:00:00Z`,
      // She paid her first month at the signing, outside the app.
      exceptions: { [lease.leaseStartDate.slice(0, 7)]: { status: 'PAYMENT_VERIFICATION_REQUIRED' } },
    },
    {
      id: 'lease-pine-street',
      memberId: ADA_ID,
      lease: {
        ...lease,
        streetAddress: '210 Pine Street',
        streetAddress2: '',
        leaseStartDate: formerStart,
        leaseEndDate: dayInMonth(formerStart, 13, 31),
        monthlyRent: 1780,
      },
      network: 'OON',
      enrolledAt: `${formerStart}T15:00:00Z`,
      exceptions: {},
    },
  ];
}

const reporting = piece('rent-reporting', (): Record<string, Reporting> => ({}));

export function reportingOf({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>): Reporting {
  const all = reporting(world);
  all[memberId] ??= { enrollments: memberId === ADA_ID ? adasEnrollments(world) : [] };
  return all[memberId];
}

export function stopRentReporting(world: World, memberId: string) {
  reportingOf({ world, memberId }).enrollments = [];
}

export function requireEnrollment(exchange: Exchange, id = exchange.params.id): Enrollment {
  const enrollment = reportingOf(exchange).enrollments.find((candidate) => candidate.id === id);
  if (!enrollment) throw refuse({ status: 404, code: 'ENROLLMENT_NOT_FOUND' });
  return enrollment;
}

type Terms = Pick<RentReportingForm, 'leaseStartDate' | 'leaseEndDate' | 'monthlyRent' | 'dueDate'>;

/** The lease's payments that were due from `from` to `to`, newest first. */
export function periodsOf(lease: Terms, from: string, to: string): RentPeriod[] {
  const periods: RentPeriod[] = [];
  for (let monthsAgo = 0; ; monthsAgo++) {
    const dueOn = dayInMonth(to, -monthsAgo, lease.dueDate);
    if (dueOn < from || dueOn < lease.leaseStartDate) return periods;
    if (dueOn <= to && dueOn <= (lease.leaseEndDate ?? to)) periods.push({ dueOn, amount: lease.monthlyRent });
  }
}

/** How far back the bureaus take payments. */
export const earliestPastDay = (day: string) => dayInMonth(day, -PAST_MONTHS, 31);

function reportingStart({ enrolledAt, lease }: Enrollment) {
  const day = enrolledAt.slice(0, 10);
  const start = lease.enrollInPastPaymentHistory ? earliestPastDay(day) : day;
  if (start < lease.leaseStartDate) return lease.leaseStartDate;
  return start;
}

/** The months ("YYYY-MM") whose rent the property still waits for, also in a home that was left or removed. */
function unpaidMonthsOf(world: World, { memberId, unitUuid = '' }: Enrollment): string[] {
  const account =
    withHome(world, memberId, unitUuid, () => rentOf(world, memberId, world.now())) ??
    parkedRent(world).find((parked) => parked.memberId === memberId && parked.unitUuid === unitUuid)?.account;
  if (!account) return [];
  // Only the current home's ledger is kept up to date.
  const ledger = structuredClone(account);
  postRentThrough(ledger, todayOf(world));
  return openCharges(ledger)
    .filter(({ description }) => description.startsWith('Rent, '))
    .map(({ date }) => date.slice(0, 7));
}

/** Each payment goes to the bureaus once its month is over. One that wasn’t seen by then is asked about. */
export function historyOf(world: World, enrollment: Enrollment): HistoryEntry[] {
  const today = todayOf(world);
  const unpaid = unpaidMonthsOf(world, enrollment);
  return periodsOf(enrollment.lease, reportingStart(enrollment), today).flatMap((period) => {
    const month = period.dueOn.slice(0, 7);
    const isOver = month < today.slice(0, 7);
    if (unpaid.includes(month)) {
      if (!isOver) return [];
      return { ...period, status: 'PAYMENT_VERIFICATION_REQUIRED', ...enrollment.exceptions[month] };
    }
    return { ...period, status: isOver ? 'REPORTED' : 'SCHEDULED', ...enrollment.exceptions[month] };
  });
}

export const findPeriodToVerify = (world: World, enrollment: Enrollment) =>
  historyOf(world, enrollment).find(({ status }) => status === 'PAYMENT_VERIFICATION_REQUIRED');

export function recordOf(world: World, enrollment: Enrollment): RentReportingRecord {
  const { id, lease, network } = enrollment;
  const history = historyOf(world, enrollment);
  const hasEnded = lease.leaseEndDate !== undefined && lease.leaseEndDate < todayOf(world);
  const openStatus = findPeriodToVerify(world, enrollment) ? 'PAYMENT_VERIFICATION_REQUIRED' : 'ACTIVE';
  return {
    ...lease,
    id,
    network,
    enrollmentStatus: hasEnded ? 'COMPLETED' : openStatus,
    hasReportedPayments: history.some(({ status }) => status === 'REPORTED'),
    firstPaymentDate: history.at(-1)?.dueOn,
    maxEditableDate: reportingStart(enrollment),
  };
}
