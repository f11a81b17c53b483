/*
 * Renders the checklist's screen, card and tasks against a simulated home and canned answers, and
 * checks what a resident can read and press. The answers are keyed by request path, and a path
 * without one serves as a request that fails. Tests that care about order record requests and
 * callbacks in one list and compare the whole list. Because data arrives asynchronously, they wait
 * for a visible text or a stored value before checking that something is absent.
 */
import type { ChecklistItem } from '@core/features/move-in-checklist/types';
import type { FetcherRequest } from '@core/services/network/types';
import { formatDate } from '@core/services/time/date-pattern';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome, type World } from '../../parts/test-support';
import { BookingTask } from './BookingTask';
import { EMPTY_DRAFT, FormTask } from './FormTask';
import { MoveInChecklistCard } from './MoveInChecklistCard';
import MoveInChecklistScreen from './MoveInChecklistScreen';
import { PaymentItemContent } from './PaymentItemContent';

test('a resident without a lease on record has no tasks, and waits for none', async () => {
  // Without a lease there is no checklist to request, so the empty text must come without any
  // answer being set up.
  showAtHome(<MoveInChecklistScreen route={{} as never} />, { home: { leaseId: undefined } });
  expect(await screen.findByText('No move-in tasks')).toBeTruthy();
});

test.each([
  ['2020-01-01', null],
  // Moving day itself, from its first minute.
  [formatDate(new Date(), 'YYYY-MM-DD'), 'You’re ready to move in'],
  ['2999-01-01', 'You’re ready to move in'],
])('My Home says of a finished checklist that is due on %s: %s', async (dueDate, text) => {
  // The one required task is completed, so the due date alone decides whether the card still
  // appears.
  const items = [{ id: 'rules', type: 'form', title: 'House rules', required: true, completionTime: '2020-01-01' }];
  const store = showAtHome(<MoveInChecklistCard />, { answers: { '/leases/lease/checklist': { items, dueDate } } });
  // The first row expects no text, which would also hold before anything has loaded. Waiting for
  // the title in the store makes sure that the card has its data when it is checked.
  await waitFor(() => expect(JSON.stringify(store.getState())).toContain('House rules'));
  expect(screen.queryByText(/ready to move in/)?.textContent ?? null).toBe(text);
});

test('move-in charges can’t be paid where the property takes no payments', async () => {
  const item = { id: 'charges', type: 'PAYMENT', completionTime: null } as ChecklistItem;
  const answers = { '/payment/history/v2': { payments: [] } };
  // The reason has to come from the state of the property, since no ledger answer is given and no
  // balance could explain it.
  showAtHome(<PaymentItemContent item={item} onLeave={() => {}} />, {
    home: { propertyStatus: 'OFFBOARDED' },
    answers,
  });
  expect(await screen.findByText(/isn’t accepting payments/)).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Pay now' }).getAttribute('aria-disabled')).toBe('true');
});

// The ledger total is in whole units and the payment in cents, so 900 and 900_00 are the same
// amount and cancel out. The second row has a credit of 10, and the third leaves the full 900 to
// pay.
test.each([
  ['on their way', 900, [{ amountCents: 900_00 }], /payment is on its way/],
  ['covered by a credit', -10, [], /Nothing is due/],
  ['due', 900, [], null],
])('move-in charges that are %s can be paid only while they are due', async (_, total, onItsWay, reason) => {
  const item = { id: 'charges', type: 'PAYMENT', completionTime: null } as ChecklistItem;
  const answers = {
    '/payment/tenant-ledger': { total },
    '/payment/history/v2': { payments: [], processingPaymentRequests: onItsWay },
  };
  // Paying more than is due is turned off, because otherwise a resident could still pay with a
  // balance of zero and the button would stay on.
  showAtHome(<PaymentItemContent item={item} onLeave={() => {}} />, { home: { overPaymentAllowed: false }, answers });
  // Null in the last row, which is also what getAttribute returns for a button that isn't
  // disabled.
  const isOff = reason && 'true';
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Pay now' }).getAttribute('aria-disabled')).toBe(isOff),
  );
  if (reason) screen.getByText(reason);
});

test('nobody is asked for move-in charges while payments on their way can’t be read', async () => {
  const item = { id: 'charges', type: 'PAYMENT', completionTime: null } as ChecklistItem;
  // The ledger can be read throughout and says 900 is due. On its own it would ask for a payment
  // that has already been made.
  let isDown = true;
  const answers = {
    '/payment/tenant-ledger': { total: 900 },
    // A getter is evaluated at each request, so changing isDown changes the next answer without
    // rendering again.
    get '/payment/history/v2'() {
      if (isDown) throw { status: 500 };
      return { payments: [], processingPaymentRequests: [{ amountCents: 900_00 }] };
    },
  };
  showAtHome(<PaymentItemContent item={item} onLeave={() => {}} />, { home: { overPaymentAllowed: false }, answers });
  await screen.findByText('We couldn’t load your balance.');
  // Must be reset before the click, since the retry sends its request right away.
  isDown = false;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText(/payment is on its way/);
});

test('a task whose form can’t be read isn’t completed by an empty answer', async () => {
  // The single brace isn't JSON, so the form stays text and has no fields. With no required field
  // missing, an empty answer would otherwise count as valid.
  const item = { id: 'quiz', type: 'SUBMIT_FORM', formJson: '{', completionTime: null, attachments: [] } as never;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'quiz' };
  const form = { item, task, draft: EMPTY_DRAFT, onChangeDraft() {}, onDone() {} };
  showAtHome(<FormTask {...form} />, {});
  // Waits for the hint first, so that the missing Submit button is checked on a finished screen.
  expect(await screen.findByText(/Ask your front desk/)).toBeTruthy();
  expect(screen.queryByText('Submit')).toBeNull();
});

test('a form closes once the checklist was read again, where the task is done', async () => {
  // Collects the sending, the reading and the closing in one list, so that their order can be
  // compared and not just their presence.
  const happened: string[] = [];
  const answers = {
    get '/leases/lease/checklist'() {
      happened.push('read');
      return { items: [] };
    },
  };
  async function put() {
    happened.push('sent');
    return { data: null };
  }
  // The field isn't marked as required, so the empty draft can be submitted as it is.
  const formJson = { sections: [{ components: [{ id: 'policy', type: 'TEXT', label: 'Policy number' }] }] };
  const item = { id: 'insurance', formJson, completionTime: null, attachments: [] } as unknown as ChecklistItem;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'insurance' };
  const form = { item, task, draft: EMPTY_DRAFT, onChangeDraft() {}, onDone: () => void happened.push('closed') };
  showAtHome(<FormTask {...form} />, { answers, put });
  fireEvent.click(await screen.findByText('Submit'));
  // The read has to come between the other two. If the form closed straight after sending, the
  // checklist behind it would still show the task as open.
  await waitFor(() => expect(happened).toEqual(['sent', 'read', 'closed']));
});

test('an approved task shows what was submitted, not a change that the resident was still typing', async () => {
  const item = {
    id: 'insurance',
    formJson: { sections: [{ components: [{ id: 'policy', type: 'TEXT', label: 'Policy number' }] }] },
    formResponseJson: { policy: 'HM-1' },
    completionTime: '2027-01-01',
    approvalStatus: 'APPROVED',
    attachments: [],
  } as unknown as ChecklistItem;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'insurance' };
  // Differs from the stored answer in its last digit, so the text on the screen tells which of the
  // two was used.
  const draft = { edits: { policy: 'HM-2' }, files: [] };
  showAtHome(<FormTask item={item} task={task} draft={draft} onChangeDraft={() => {}} onDone={() => {}} />, {});
  await screen.findByText('Policy number');
  // The query throws if several elements match, so this also shows that the draft's HM-2 appears
  // nowhere.
  expect(screen.getByText(/HM-/).textContent).toBe('HM-1');
});

const DAY = 86_400_000;

type Reservations = readonly (readonly [status: string, endsInDays: number])[];

/** The checklist has recorded the first one. */
function showReservations(reservations: Reservations, requests: Pick<World, 'post' | 'put'> = {}) {
  const experience = { id: 'elevator', title: 'Freight elevator', availabilities: [] };
  const bookings = reservations.map(([status, days], index) => {
    // A negative number of days puts the end in the past. Start and end are the same moment, so a
    // reservation is either wholly ahead or wholly over.
    const endsAt = new Date(Date.now() + days * DAY).toISOString();
    return { id: `booking-${index}`, status, startsAt: endsAt, endsAt, experience };
  });
  const item = { id: 'elevator', type: 'EXPERIENCE_BOOKING', bookingId: 'booking-0' } as unknown as ChecklistItem;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'elevator' };
  showAtHome(<BookingTask item={item} task={task} onLeave={() => {}} />, {
    ...requests,
    answers: {
      '/leases/lease/move-in-amenities': [{ id: 'elevator', name: 'Freight elevator' }],
      '/property/alder/amenity-bookings': bookings,
    },
  });
}

// The columns are the situation, the reservations, the badge that is shown and the button on
// offer. An approved reservation that is past keeps its badge but asks for a new time, because
// there is nothing left to move.
test.each<[string, Reservations, string, string]>([
  ['is approved', [['APPROVED', 1]], 'Approved', 'Reschedule'],
  ['was declined', [['REJECTED', 1]], 'Declined', 'Choose a time'],
  ['is past', [['APPROVED', -1]], 'Approved', 'Choose a time'],
  // The second one was made on the amenity's own page.
  [
    'was declined, and replaced elsewhere',
    [
      ['REJECTED', 1],
      ['PENDING', 2],
    ],
    'Pending',
    'Use this reservation',
  ],
])('a task whose reservation %s', async (_, reservations, badge, label) => {
  showReservations(reservations);
  await screen.findByText(badge);
  expect(screen.getByText(label)).toBeTruthy();
});

test('a new time whose response was lost can still take the place of the one before', async () => {
  // Records the address of both kinds of request, post and put, in the order in which they are
  // sent.
  const sent: string[] = [];
  const note = async ({ url }: FetcherRequest) => {
    sent.push(url);
    return { data: {} };
  };
  // The task still names the approved first one, while the second exists without the checklist
  // knowing of it, as after a lost response.
  const reservations: Reservations = [
    ['APPROVED', 1],
    ['PENDING', 2],
  ];
  showReservations(reservations, { post: note, put: note });
  fireEvent.click(await screen.findByText('Use the other time'));
  // The task is pointed to the new reservation before the old one is canceled. In the other order,
  // a failure in between would leave the task with a canceled reservation.
  await waitFor(() =>
    expect(sent).toEqual(['/leases/lease/checklists/move-in/items/elevator', '/amenity-bookings/booking-0/cancel']),
  );
});

test('a task doesn’t say that a reservation is held while nobody can tell', async () => {
  const item = { id: 'elevator', type: 'EXPERIENCE_BOOKING', bookingId: 'booking' } as unknown as ChecklistItem;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'elevator' };
  // The amenities are answered but the reservations are not, so the task knows the id of its
  // booking and nothing about its state.
  const answers = { '/leases/lease/move-in-amenities': [{ id: 'elevator', name: 'Freight elevator' }] };
  // The reservations can't be read.
  showAtHome(<BookingTask item={item} task={task} onLeave={() => {}} />, { answers });
  // Once the retry is on offer the failure has been handled, and only then does a missing
  // "Reschedule" mean anything.
  expect(await screen.findByText('Try again')).toBeTruthy();
  expect(screen.queryByText('Reschedule')).toBeNull();
});
