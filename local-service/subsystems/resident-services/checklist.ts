import type { ChecklistFormComponent, ChecklistOffer, FormResponse } from '@core/features/move-in-checklist/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { amenitiesOf, ownBookings } from '../amenities/routes.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { dueOf, sumOf } from '../rent/ledger.ts';
import { type RentAccount, rentOf } from '../rent/world.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { requireResident } from '../residence/homes.ts';
import { ELI_ID } from '../start/members.ts';
import { issueDownloadUrl, issueUploadUrl, requireUploadedFile } from '../uploads/storage.ts';
import { daysFromNow, homeRecords, requireRecord } from './records.ts';
import { documentsOf } from './routes.ts';

export type StoredTask = ChecklistOffer & { id: string; formResponseJson?: FormResponse };

const LEASE = '/leases/:leaseId';
const ITEM = `${LEASE}/checklists/:checklistId/items/:id`;
const APPROVAL_MS = 2 * MINUTE_MS;

const FORMS: Record<string, ChecklistFormComponent[]> = {
  insurance: [
    { id: 'insurer', type: 'TEXT', label: 'Insurance company', required: true },
    { id: 'policy', type: 'TEXT', label: 'Policy number' },
    {
      id: 'proof',
      type: 'FILE',
      label: 'Proof of coverage',
      required: true,
      validation: { allowed_types: ['application/pdf', 'image/jpeg', 'image/png'] },
    },
  ],
  rules: [
    { id: 'document', type: 'COMMUNITY_DOCUMENT_LINK', label: 'Read the house rules', documentId: 'house-rules' },
    {
      id: 'pets',
      type: 'SELECT',
      label: 'Are you bringing a pet?',
      required: true,
      options: [
        { id: 'none', label: 'No pets' },
        { id: 'cat', label: 'A cat' },
        { id: 'dog', label: 'A dog' },
      ],
    },
    { id: 'agree', type: 'CHECKBOX', label: 'I agree to the house rules', required: true },
  ],
};
const form = (id: string) => ({
  id,
  type: 'form',
  required: true,
  formJson: JSON.stringify({ sections: [{ components: FORMS[id] }] }),
});

/** Only someone with a new lease is moving in. */
const tasks = homeRecords<StoredTask>('checklists', (exchange) => {
  if (exchange.memberId !== ELI_ID || amenitiesOf(exchange).length === 0) return [];
  const charges = rentOf(exchange.world, exchange.memberId, exchange.now())?.charges ?? [];
  return [
    {
      id: 'elevator',
      type: 'EXPERIENCE_BOOKING',
      title: 'Reserve the freight elevator',
      description: 'Have it all to yourself on moving day.',
    },
    {
      id: 'charges',
      type: 'smart_submission_payments',
      title: 'Pay move-in charges',
      description: 'These are due before you pick up your keys.',
      required: true,
      charges: charges.map(({ id, description, amountCents }) => ({ id, description, amount: amountCents / 100 })),
    },
    {
      ...form('insurance'),
      title: 'Add renters insurance',
      description: 'Your property will review your policy.',
      approvalRequired: true,
    },
    { ...form('rules'), title: 'Review the house rules' },
  ];
});

function requireLease(exchange: Exchange) {
  const resident = requireResident(exchange);
  if (resident.home.leaseId !== exchange.params.leaseId) throw refuse({ status: 403, code: 'NOT_YOUR_LEASE' });
  return resident;
}

/** Payments cover the oldest charges first, and nothing is older than what is due at move-in. */
function arePaid(moveInCharges: { id: string }[], account: RentAccount): boolean {
  const ids = new Set(moveInCharges.map(({ id }) => id));
  const moveInCents = sumOf(account.charges.filter(({ id }) => ids.has(id)));
  return sumOf(account.charges) - dueOf(account) >= moveInCents;
}

/** Brings a task up to date with the ledger, the reservations and the property's review. */
function settle(exchange: Exchange, task: StoredTask) {
  const now = daysFromNow(exchange, 0);
  const account = rentOf(exchange.world, exchange.memberId, exchange.now());
  // A canceled payment leaves its charges due again.
  if (task.charges && account)
    task.completionTime = arePaid(task.charges, account) ? (task.completionTime ?? now) : null;
  if (ownBookings(exchange).some(({ id, status }) => id === task.bookingId && status === 'CANCELLED'))
    Object.assign(task, { bookingId: undefined, completionTime: null });
  const reviewedAt = Date.parse(task.completionTime ?? '') + APPROVAL_MS;
  if (task.approvalRequired && reviewedAt < +exchange.now()) {
    task.approvalStatus = 'APPROVED';
    for (const file of task.attachments ?? [])
      Object.assign(file, { approvalStatus: 'APPROVED', approvalDate: new Date(reviewedAt).toISOString() });
  }
  return task;
}

function tasksOf(exchange: Exchange) {
  requireLease(exchange);
  return tasks(exchange).map((task) => settle(exchange, task));
}
const taskOf = (exchange: Exchange) => requireRecord(tasksOf(exchange), exchange.params.id);

function editableTaskOf(exchange: Exchange) {
  const task = taskOf(exchange);
  if (task.charges || task.approvalStatus === 'APPROVED') throw refuse({ status: 409, code: 'TASK_NOT_EDITABLE' });
  return task;
}

const uploadIdOf = (uri: string) => uri.split('/').at(-1) ?? '';
const isComplete = ({ id: taskId }: StoredTask, answers: FormResponse) =>
  FORMS[taskId]?.every(({ id, required }) => !required || [answers[id]].flat().some(Boolean));

export const checklistRoutes: Route[] = [
  apiRoute('GET', `${LEASE}/checklist`, (exchange) => {
    const dueDate = dayInMonth(todayOf(exchange.world), 1, 1);
    return { id: 'move-in', name: 'Move-in checklist', dueDate, items: tasksOf(exchange) };
  }),
  apiRoute(
    'GET',
    `${LEASE}/community-documents`,
    (exchange) => requireLease(exchange) && { documents: documentsOf(exchange) },
  ),
  apiRoute('GET', `${LEASE}/move-in-amenities`, (exchange) => {
    const propertyAddress = requireLease(exchange).building.address.street;
    return amenitiesOf(exchange)
      .filter(({ id }) => id === 'elevator')
      .map(({ id, title, media }) => ({ id, title, propertyAddress, imageUrl: media?.imagesAndVideos[0] }));
  }),
  apiRoute(
    'PUT',
    ITEM,
    (exchange, { formResponse = {}, bookingId }) => {
      const task = editableTaskOf(exchange);
      if (task.type === 'EXPERIENCE_BOOKING') requireRecord(ownBookings(exchange), bookingId);
      else if (!isComplete(task, formResponse)) throw refuse({ status: 422, code: 'FORM_INCOMPLETE' });
      const attachments = Object.values(formResponse)
        .flatMap((value) => (Array.isArray(value) ? value : []))
        .map((gcsUri) => ({ gcsUri, fileName: requireUploadedFile(exchange, uploadIdOf(gcsUri)).fileName }));
      return Object.assign(task, {
        bookingId,
        attachments,
        formResponseJson: formResponse,
        completionTime: daysFromNow(exchange, 0),
      });
    },
    z
      .object({
        bookingId: z.string().optional(),
        formResponse: z.record(z.string(), z.union([z.string(), z.boolean(), z.array(z.string())])).optional(),
      })
      .refine(({ bookingId, formResponse }) => !bookingId !== !formResponse),
  ),
  apiRoute(
    'POST',
    `${ITEM}/upload-urls`,
    (exchange, { fieldId, fileNames }) => {
      const { id } = requireRecord(FORMS[editableTaskOf(exchange).id] ?? [], fieldId);
      const uploadUrls = fileNames.map((fileName) => issueUploadUrl(exchange, { fileName }).signedUrl);
      return { sections: [{ fields: [{ id, uploadUrls }] }] };
    },
    z.object({ fieldId: z.string(), fileNames: z.array(z.string()).min(1).max(10) }),
  ),
  apiRoute('GET', `${ITEM}/file-urls`, (exchange) =>
    Object.fromEntries(
      (taskOf(exchange).attachments ?? []).map(({ gcsUri }) => [
        gcsUri,
        issueDownloadUrl(exchange, uploadIdOf(gcsUri)),
      ]),
    ),
  ),
  apiRoute(
    'POST',
    `${ITEM}/delete-attachments`,
    (exchange, { gcsUris }) => {
      const task = editableTaskOf(exchange);
      const answers: FormResponse = task.formResponseJson ?? {};
      task.attachments = task.attachments?.filter(({ gcsUri }) => !gcsUris.includes(gcsUri));
      for (const [id, value] of Object.entries(answers))
        if (Array.isArray(value)) answers[id] = value.filter((uri) => !gcsUris.includes(uri));
      if (!isComplete(task, answers)) task.completionTime = null;
      return task;
    },
    z.object({ gcsUris: z.array(z.string()) }),
  ),
];
