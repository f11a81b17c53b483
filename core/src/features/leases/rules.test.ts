/*
 * Pins down the lease rules and wordings with tables of cases, from autopay texts and deadlines to
 * the choice of signer and document. Whatever depends on the time is measured against one fixed
 * `NOW` that is passed in, so the results don't change with the day of the run. The tests keep no
 * state between them and can run in any order.
 */
import { buildApplicationForm } from './application-form';
import { findDocumentToSign, getLeaseExpiration, matchSignerByZelkMemberId } from './rules';
import type { EsignatureStatus } from './statuses';
import {
  describeAutopayShortfall,
  formatLeaseDateRange,
  getAutopayStatusText,
  getLeaseRenewalDeadlineText,
  getNewLeaseTitle,
  getTimeLeftText,
  wrapText,
} from './texts';

/**
 * Noon on March 5, 2025 in local time, since months count from zero. At noon, a date that starts
 * at midnight of the same day has already begun.
 */
const NOW = new Date(2025, 2, 5, 12);

test.each([
  ['Processing', 'Autopay is processing'],
  ['Success', 'Autopay successful'],
  ['Completed', 'Autopay successful'],
  ['Scheduled', 'Autopay scheduled'],
  ['Failed', 'Autopay failed'],
  ['Returned', 'Autopay failed'],
  ['Cancelled', 'Autopay canceled'],
  ['Disputed', 'Autopay update'],
])('today’s autopayment in status %s reads "%s"', (status, title) => {
  // The first payment succeeded on the same day but isn't an autopayment. If it were taken for
  // one, the rows that expect another title would fail.
  const payments = [
    { status: 'Success', time: NOW.toISOString() },
    { isAutopayment: true, status, time: NOW.toISOString() },
  ];
  expect(getAutopayStatusText({ status: 'ACTIVE', payInFull: true }, payments, NOW).title).toBe(title);
});

test('without a run today, an active autopay names its next date', () => {
  const autopay = { status: 'ACTIVE', percentageOfBalance: 50, nextProcessingDate: '2025-04-01' };
  expect(getAutopayStatusText(autopay, [], NOW).description).toBe(
    'Your autopay for 50% of your balance is scheduled for April 1',
  );
  // An autopay that isn't active gives neither title nor description, even with a next date set.
  expect(getAutopayStatusText({ ...autopay, status: 'INACTIVE' }, [], NOW)).toEqual({});
  // The last argument says why the autopay is on hold, and it wins over the next date.
  expect(getAutopayStatusText(autopay, [], NOW, 'while your Zelk Card is frozen')).toEqual({
    title: 'Autopay on hold',
    description: 'It can’t pay while your Zelk Card is frozen',
  });
});

// The terms are in dollars, the rents passed below in cents. A text is due only if the payments
// match the old rent: 900 + 950 = 1,850 does, while 900 + 1,050 = 1,950 already covers the new
// one.
test.each([
  [{ amount: 1850 }, null, 'It pays $1,850.00 a month, and your new rent is $1,950.00'],
  [{ amount: 900 }, 950, 'Your household’s autopay pays $1,850.00 a month, and your new rent is $1,950.00'],
  // A roommate pays the rest in another way.
  [{ amount: 900 }, null, undefined],
  [{ amount: 900 }, 1050, undefined],
  [{ amount: 2000 }, null, undefined],
  [{ payInFull: true, amount: 1850 }, null, undefined],
])('when the rent goes from $1,850 to $1,950, an autopay of %j beside a roommate’s %s: %s', (terms, amount, text) => {
  expect(describeAutopayShortfall({ status: 'ACTIVE', ...terms }, 185_000, 195_000, [{ amount }])).toBe(text);
});

// Covers both sides of each limit: 31 days is too far off to mention and 30 is not. From 1,440
// minutes up whole days are counted; below that, 1,439 minutes is 23 × 60 + 59. Zero minutes are
// left out, and so is a deadline that has passed.
test.each([
  [31 * 1440, undefined],
  [30 * 1440, '30 days left'],
  [1440, '1 day left'],
  [1439, '23h 59m left'],
  [120, '2h left'],
  [45, '45m left'],
  [-5, undefined],
])('a deadline in %d minutes reads %s', (minutes, text) => {
  expect(getTimeLeftText(new Date(NOW.getTime() + minutes * 60_000).toISOString(), NOW.getTime())).toBe(text);
});

test.each([
  ['esign_on_none', 'Renew by Mar 5'],
  ['esign_off_pending', 'Thanks for confirming!'],
  ['esign_on_vacate_pending', 'Thanks for confirming'],
  ['esign_on_countersigned', 'Congrats on renewing!'],
  ['esign_on_esign_deadline_missed', 'Renewal expired'],
  [undefined, 'Renew your lease'],
] as const)('a renewal in %s reads "%s"', (status, text) => {
  expect(getLeaseRenewalDeadlineText({ status, expirationDate: '2025-03-05' })).toBe(text);
});

test.each([
  ['esign_off_denied', 'Your application'],
  ['esign_off_applied', 'Your lease application'],
  ['esign_off_approved', 'Your lease'],
  ['esign_on_countersigned', 'Sign your new lease'],
  ['esign_on_moved_in', 'Your new lease'],
  ['esign_off_offer_deadline_missed', 'Lease offer expired'],
] as const)('a new lease in %s is titled "%s"', (status, text) => {
  expect(getNewLeaseTitle({ status })).toBe(text);
});

test('lease dates are calendar dates, and an invalid one is left out', () => {
  expect(formatLeaseDateRange('2025-01-05', '2026-01-04')).toBe('Jan 5, 2025 - Jan 4, 2026');
  expect(formatLeaseDateRange('soon', '2026-01-04')).toBe('Ending Jan 4, 2026');
  // The lease ends on the day of `NOW`: no days are left, and as its date began at midnight,
  // twelve hours earlier, it also counts as past.
  expect(getLeaseExpiration('2025-03-05', NOW)).toMatchObject({
    leaseExpirationDaysLeft: 0,
    isLeasePastExpiryDate: true,
  });
  expect(getLeaseExpiration('2025-03-10', NOW)).toMatchObject({
    leaseExpirationDaysLeft: 5,
    isLeasePastExpiryDate: false,
  });
});

/**
 * Makes a document on which the member `ada` appears once for each id given, so two ids stand for
 * the same member listed twice.
 */
const signedBy = (...ids: string[]) => ({
  status: 'IN_PROGRESS' as const,
  signers: ids.map((id) => ({ zelk_member_id: 'ada', signer_entity_id: id })),
});

// In order: the expired document is ignored, so `r1` is the only id; one document lists the member
// twice; two documents disagree on the id; the id found isn't among the resident ids known.
test.each([
  [[signedBy('r1'), { ...signedBy('r2'), status: 'EXPIRED' as const }], [], { residentId: 'r1' }],
  [[signedBy('r1', 'r2')], [], { reason: 'multiple' }],
  [[signedBy('r1'), signedBy('r2')], [], { reason: 'inconsistent' }],
  [[signedBy('r1')], ['r9'], { reason: 'no_match' }],
])('the signer is matched: case %#', (documents, residentIds, match) => {
  expect(matchSignerByZelkMemberId(documents, 'ada', residentIds)).toEqual(match);
});

// In the first row the expired and the signed document are passed over, which leaves number 2 as
// the last. In the third nothing is open, so the first document that hasn't expired is returned.
test.each<[EsignatureStatus[], number, isLast: boolean]>([
  [['EXPIRED', 'SIGNED', 'NOT_STARTED'], 2, true],
  [['IN_PROGRESS', 'NOT_STARTED'], 0, false],
  [['EXPIRED', 'COMPLETED'], 1, true],
])('of documents that are %j, number %i is the one to sign', (statuses, index, isLast) => {
  const documents = statuses.map((status) => ({ esignatureId: status, status }));
  expect(findDocumentToSign(documents)).toEqual({ document: documents[index], isLast });
});

test('an application group lists a repeated field once, and an empty group not at all', () => {
  // The same field is in two instances of the group but is expected once, and the section's id is
  // the group name in lower case with a hyphen.
  const entry = { field: { rawName: 'born', format: 'date', choices: ['a'] } };
  const groupFields = [
    { rawGroupName: 'Pet Details', instances: [[entry], [entry]] },
    { rawGroupName: 'Cars', instances: [[]] },
  ];
  expect(buildApplicationForm({ groupFields }).sections).toMatchObject([
    { id: 'pet-details', fields: [{ id: 'born', type: 'date' }] },
  ]);
});

// "aa bb" fits a length of 5 exactly. Where text must be cut, the three dots count too: "aa..."
// has 5 characters and "abcde..." has 8.
test.each([
  ['aa bb cc', 5, 2, ['aa bb', 'cc']],
  ['aa bb cc', 5, 1, ['aa...']],
  ['abcdefghijkl', 8, 2, ['abcde...']],
  ['', 5, 2, []],
])('"%s" wraps at %d in %d lines', (text, length, lines, wrapped) => {
  expect(wrapText(text, length, lines)).toEqual(wrapped);
});
