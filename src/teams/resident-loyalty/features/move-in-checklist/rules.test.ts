/*
 * Checks the rules for checklists and upload slots as pure functions, without rendering or
 * network. Most tasks are built by sending partial offers through transformOfferGroup, so the
 * tests also cover how the service's data is normalized before the rules see it.
 */
import type { ChecklistOffer } from '@core/features/move-in-checklist/types';
import { extractSlots, findFreeSlots, validateFileType } from './files';
import {
  answersOf,
  componentsOf,
  computeChecklistStats,
  computeDaysRemaining,
  describeTimeLeft,
  isAnswered,
  orderForCard,
  transformOfferGroup,
} from './rules';

const DONE = '2027-01-01T12:00:00Z';
/**
 * Fills in a type and a title, which a test may override. Offers without an id are named by
 * position: item-0, item-1 and so on.
 */
const itemsOf = (...offers: Partial<ChecklistOffer>[]) =>
  transformOfferGroup({ offers: offers.map((offer) => ({ type: 'form', title: '', ...offer })) }, 'lease').items;

test('a task names its reservation as the reservations do', () => {
  // The number 41 has to become text, or comparing it with a reservation's id would fail.
  expect(itemsOf({ bookingId: 41 as never })[0]?.bookingId).toBe('41');
});

test('progress counts required tasks, and those that need approval only once approved', () => {
  const reviewed = { required: true, completionTime: DONE, approvalRequired: true };
  const items = itemsOf(
    { ...reviewed, approvalStatus: 'approved' },
    { ...reviewed, approvalStatus: 'REJECTED' },
    { required: true },
    { completionTime: DONE },
  );
  // Three of the four tasks are required, and one of them is both completed and approved: 100 / 3
  // rounds to 33. The lower-case "approved" counts too.
  expect(computeChecklistStats(items)).toEqual({ completedCount: 1, totalCount: 3, percentage: 33 });
  // Only the optional task is left here. With no required task the share is 0 rather than a
  // division by zero.
  expect(computeChecklistStats(items.slice(3)).percentage).toBe(0);
});

test('the card lists open tasks first, required before optional', () => {
  const items = itemsOf(
    { id: 'd', completionTime: DONE },
    { id: 'c', required: true, completionTime: DONE },
    { id: 'b' },
    { id: 'a', required: true },
  );
  expect(orderForCard(items).map(({ id }) => id)).toEqual(['a', 'b', 'c', 'd']);
});

test('a form arrives as text, and one that isn’t JSON or lacks them has no fields', () => {
  const formJson = JSON.stringify({ sections: [{ components: [{ id: 'proof', type: 'FILE' }] }] });
  // The first broken text can't be parsed and stays a string, the second parses to null, and the
  // third has null where a list belongs. All three must give an empty list instead of throwing.
  const items = itemsOf(
    { formJson },
    ...['{', 'null', '{"sections":[{"components":null}]}'].map((text) => ({ formJson: text })),
  );
  expect(items.map(componentsOf)).toEqual([[{ id: 'proof', type: 'FILE_UPLOAD' }], [], [], []]);
});

test('a deleted file no longer answers its field', () => {
  const attachments = [{ gcsUri: 'gs://a/kept', fileName: 'kept.pdf' }];
  const formResponseJson = { insurer: 'Harbor', proof: ['gs://a/kept', 'gs://a/deleted'] };
  // The text answer passes unchanged, while the list loses the file that is no longer among the
  // attachments.
  expect(itemsOf({ attachments, formResponseJson }).map(answersOf)).toEqual([
    { insurer: 'Harbor', proof: ['gs://a/kept'] },
  ]);
});

test.each([
  [{ type: 'INPUT_TEXT' }, '  ', false],
  [{ type: 'INPUT_TEXT', required: false }, '', true],
  [{ type: 'FILE_UPLOAD', validation: { min_files: 2 } }, ['gs://a/b'], false],
  [{ type: 'FILE_UPLOAD' }, ['gs://a/b'], true],
  [{ type: 'CHECKBOX' }, false, false],
  [{ type: 'LINK' }, undefined, true],
])('%j answered with %j passes: %s', (component, answer, passes) => {
  // The fields are required unless the row says otherwise, as the second one does.
  expect(isAnswered({ id: '', label: '', required: true, ...component }, answer)).toBe(passes);
});

test('days remaining round up and never go below zero', () => {
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();
  // An hour is 0.04 days and rounds up to 1, and 25 hours give 2. Thirty hours ago gives -1, which
  // is raised to 0, and a date that can't be read also counts as 0.
  expect([inHours(1), inHours(25), inHours(-30), 'soon', undefined].map(computeDaysRemaining)).toEqual([1, 2, 0, 0, 0]);
});

test.each([
  [new Date(2027, 0, 4, 20), '1 day left'],
  [new Date(2027, 0, 5, 1), 'Due now'],
])('a day that is due on January 5 has, at %s, %s', (now, text) => {
  // The clock is fixed in local time: four hours before midnight still round up to one day, and an
  // hour after it the day has begun.
  jest.useFakeTimers({ now });
  expect(describeTimeLeft('2027-01-05')).toBe(text);
  jest.useRealTimers();
});

test('upload slots name the stored object, and a wildcard admits its own kind only', () => {
  const uploadUrls = ['https://files.test/bucket/a%20b/1.pdf?sig=1', 'https://files.test/bucket'];
  // The first section has no fields and must be skipped without an error.
  const response = { sections: [{}, { fields: [{ id: 'proof', uploadUrls }] }] };
  const slots = extractSlots(response);
  expect(slots.map(({ slotIndex, gcsUri }) => [slotIndex, gcsUri])).toEqual([
    [0, 'gs://bucket/a%20b/1.pdf'],
    [1, 'gs://bucket/'],
  ]);
  // A second file must not replace the first one.
  expect(findFreeSlots(response, 'proof', ['gs://bucket/a%20b/1.pdf'])).toEqual([slots[1]]);
  expect(['image/heic', 'application/pdf'].map((type) => validateFileType(type, ['image/*']))).toEqual([true, false]);
});
