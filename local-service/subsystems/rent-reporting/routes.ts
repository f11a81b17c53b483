/*
 * Handles enrolling a lease in rent reporting, changing or removing it, and reading its history.
 * Outside the network the order of calls matters: the member gets an upload URL, uploads the lease
 * and runs the extractor, and only then can prefill the form and enroll. State lives in the
 * member's reporting record, which holds the enrollments, the current upload, the extracted lease
 * and the time of the last removal. Amounts and statuses in a history are worked out from the
 * lease, and an enrollment's exceptions, kept by month, override them.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { HOUR_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { todayOf } from '../autopay/world.ts';
import { homeOf } from '../residence/homes.ts';
import { issueUploadUrl, requireUploadedFile } from '../uploads/storage.ts';
import { scoreRoutes } from './score.ts';
import { verificationRoutes } from './verification.ts';
import {
  type Enrollment,
  earliestPastDay,
  historyOf,
  leaseOf,
  periodsOf,
  recordOf,
  reportingOf,
  requireEnrollment,
} from './world.ts';

/**
 * Counted from the moment of enrollment. Exactly 48 hours is still in time.
 */
const REMOVAL_HOURS = 48;
const REENROLL_HOURS = 90 * 24;
const BASE = '/rent-credit-reporting';

const nothing = z.strictObject({});
/**
 * Unknown fields are dropped, not refused, so an update that repeats the whole enrollment form
 * passes. A rent of exactly 100 is refused, and 100,000 is accepted.
 */
const terms = z.object({
  leaseStartDate: z.iso.date(),
  leaseEndDate: z.iso.date().optional(),
  monthlyRent: z.number().gt(100).max(100_000),
  dueDate: z.int().min(1).max(31),
  concessionFlag: z.boolean().optional(),
});
const form = terms.extend({ enrollInPastPaymentHistory: z.boolean().optional() });

/**
 * Keeps fractions, so 90 minutes count as 1.5 hours.
 */
const hoursSince = ({ now }: Exchange, time: string) => (now().getTime() - Date.parse(time)) / HOUR_MS;

function checkEndDate({ world, body }: Exchange<z.infer<typeof terms>>) {
  const { leaseStartDate, leaseEndDate } = body;
  // ISO dates sort as text, so plain comparison works. A lease may end today, but not on the day
  // it starts.
  if (leaseEndDate && (leaseEndDate <= leaseStartDate || leaseEndDate < todayOf(world))) {
    throw decline('INVALID_LEASE_DATES', 'Check your lease dates and try again.', 400);
  }
}

function enroll(exchange: Exchange<z.infer<typeof form>>) {
  const { world, memberId, body, now } = exchange;
  const reporting = reportingOf(exchange);
  const home = homeOf(world, memberId);
  // The form overrides the lease on record. The end date is cleared first, so leaving it out means
  // there is none, instead of bringing back the recorded one.
  const lease = { ...leaseOf(world, memberId), leaseEndDate: undefined, ...body };
  checkEndDate(exchange);
  if (!home?.inNetwork && !reporting.extracted) throw decline('LEASE_REQUIRED', 'Upload your lease first.', 409);
  // The time is set only when a removed enrollment had reported payments; other removals don't
  // block a new start.
  if (reporting.removedAt && hoursSince(exchange, reporting.removedAt) < REENROLL_HOURS) {
    throw decline('REENROLLMENT_BLOCKED', 'You can enroll again 90 days after your payments were removed.', 409);
  }
  // A completed enrollment doesn't stand in the way of a new one for the same unit. Without a home
  // both ids are undefined and count as equal, so such a member can have one open enrollment at a
  // time.
  const existing = reporting.enrollments.find(
    (other) => other.unitUuid === home?.uuid && recordOf(world, other).enrollmentStatus !== 'COMPLETED',
  );
  if (existing) {
    // The same form again is a retry after a lost response.
    if (JSON.stringify(existing.lease) === JSON.stringify(lease)) return recordOf(world, existing);
    throw decline('ALREADY_ENROLLED', 'This lease is already enrolled in rent reporting.', 409);
  }
  const enrollment: Enrollment = {
    id: randomUUID(),
    memberId,
    lease,
    network: home?.inNetwork ? 'INN' : 'OON',
    unitUuid: home?.uuid,
    enrolledAt: now().toISOString(),
    exceptions: {},
  };
  // No property confirms a payment outside the network, so the member proves the latest one.
  const [latest] = historyOf(world, enrollment);
  // The key is the month of the due date, so 2027-02-01 is kept under 2027-02.
  if (latest && enrollment.network === 'OON') {
    enrollment.exceptions[latest.dueOn.slice(0, 7)] = { status: 'PAYMENT_VERIFICATION_REQUIRED' };
  }
  // New enrollments go to the front, so the list runs from newest to oldest.
  reporting.enrollments.unshift(enrollment);
  return recordOf(world, enrollment);
}

function remove(exchange: Exchange) {
  const enrollment = requireEnrollment(exchange);
  if (hoursSince(exchange, enrollment.enrolledAt) > REMOVAL_HOURS) {
    throw refuse({ status: 409, code: 'UPDATE_TIME_EXCEEDED' });
  }
  const reporting = reportingOf(exchange);
  // Has to be known before the enrollment is dropped, because its record tells whether anything
  // was reported.
  if (recordOf(exchange.world, enrollment).hasReportedPayments) reporting.removedAt = exchange.now().toISOString();
  reporting.enrollments = reporting.enrollments.filter((other) => other !== enrollment);
}

async function extract(exchange: Exchange) {
  const reporting = reportingOf(exchange);
  const { file } = requireUploadedFile(exchange, reporting.uploadId ?? '');
  // A PDF starts with these four characters. Only they are checked, and a missing file fails the
  // same way. The terms themselves come from the member's lease on record, not from the file's
  // text.
  if ((await file?.slice(0, 4).text()) !== '%PDF') throw refuse({ status: 422, code: 'LEASE_NOT_READABLE' });
  reporting.extracted = leaseOf(exchange.world, exchange.memberId);
}

export const rentReportingRoutes: Route[] = [
  ...scoreRoutes,
  ...verificationRoutes,
  {
    host: 'api',
    method: 'GET',
    path: `${BASE}/enrollments`,
    handle: (exchange) => {
      const records = reportingOf(exchange).enrollments.map((enrollment) => recordOf(exchange.world, enrollment));
      // Completed enrollments are still listed, but don't make the member count as enrolled.
      return { isEnrolled: records.some(({ enrollmentStatus }) => enrollmentStatus !== 'COMPLETED'), records };
    },
  },
  { host: 'api', method: 'POST', path: `${BASE}/enrollments`, body: form, handle: enroll },
  {
    host: 'api',
    method: 'PUT',
    path: `${BASE}/enrollments/:id`,
    body: terms,
    handle: (exchange: Exchange<z.infer<typeof terms>>) => {
      const enrollment = requireEnrollment(exchange);
      // Checked before anything changes, so refused dates leave the enrollment as it was.
      checkEndDate(exchange);
      // Payments that were already reported keep their amounts.
      for (const { dueOn, amount, status } of historyOf(exchange.world, enrollment)) {
        // Must happen before the lease changes, while the history still shows the old rent. If
        // January was reported at 2,000 and the rent becomes 2,100, January's exception holds the
        // 2,000.
        if (status === 'REPORTED') enrollment.exceptions[dueOn.slice(0, 7)] = { status, amount };
      }
      enrollment.lease = { ...enrollment.lease, leaseEndDate: undefined, ...exchange.body };
    },
  },
  { host: 'api', method: 'DELETE', path: `${BASE}/enrollments/:id`, handle: remove },
  {
    host: 'api',
    method: 'GET',
    path: `${BASE}/enrollments/:id/history`,
    handle: (exchange) => ({ history: historyOf(exchange.world, requireEnrollment(exchange)) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: `${BASE}/past-payments/preview`,
    body: terms,
    handle: ({ world, body }: Exchange<z.infer<typeof terms>>) => {
      const today = todayOf(world);
      // Works from the submitted terms alone and stores nothing, so the form can ask again after
      // each change.
      return { payments: periodsOf(body, earliestPastDay(today), today) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: `${BASE}/lease/upload-url`,
    body: nothing,
    handle: (exchange) => {
      const { uploadId, signedUrl } = issueUploadUrl(exchange, {
        fileName: 'lease.pdf',
        contentType: 'application/pdf',
      });
      // A new upload discards the earlier extraction, so enrolling outside the network needs the
      // extractor to run again.
      Object.assign(reportingOf(exchange), { uploadId, extracted: undefined });
      return { uploadUrl: signedUrl };
    },
  },
  { host: 'api', method: 'POST', path: `${BASE}/lease/extractor`, body: nothing, handle: extract },
  {
    host: 'api',
    method: 'GET',
    path: `${BASE}/user/opt-in/prefill`,
    handle: (exchange) => {
      const { world, memberId } = exchange;
      // Members in the network get their lease from the record and never need an upload.
      if (homeOf(world, memberId)?.inNetwork) return leaseOf(world, memberId);
      const { extracted } = reportingOf(exchange);
      if (!extracted) throw refuse({ status: 404, code: 'LEASE_NOT_EXTRACTED' });
      return extracted;
    },
  },
];
