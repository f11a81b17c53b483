import type { ChecklistFormComponent, ChecklistItem } from '@core/features/move-in-checklist/types';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { ownBookings } from '../amenities/routes.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { issueDownloadUrl, issueUploadUrl, requireUploadedFile } from '../uploads/storage.ts';
import { daysFromNow, homeRecords, requireRecord } from './records.ts';

const ITEM = '/leases/:leaseId/checklists/:checklistId/items/:id';
const form = (id: string, title: string, ...components: ChecklistFormComponent[]): ChecklistItem => ({
  id,
  title,
  type: 'form',
  required: true,
  completionTime: null,
  formJson: JSON.stringify({ sections: [{ components: components.map((one) => ({ ...one, required: true })) }] }),
});
const items = homeRecords<ChecklistItem>('checklists', (exchange) => [
  {
    id: 'charges',
    type: 'PAYMENT',
    title: 'Pay move-in charges',
    description: 'Your move-in charges are paid.',
    required: true,
    completionTime: daysFromNow(exchange, -3),
  },
  form(
    'insurance',
    'Add renters insurance',
    { id: 'insurer', type: 'TEXT', label: 'Insurance company' },
    {
      id: 'proof',
      type: 'FILE',
      label: 'Add proof of coverage',
      validation: { allowed_types: ['application/pdf', 'image/jpeg', 'image/png'] },
    },
  ),
  form(
    'rules',
    'Review the house rules',
    { id: 'document', type: 'COMMUNITY_DOCUMENT_LINK', label: 'Read the house rules', documentId: 'house-rules' },
    {
      id: 'pets',
      type: 'SELECT',
      label: 'Do you have pets?',
      options: [
        { id: 'no', label: 'No pets' },
        { id: 'yes', label: 'I have a pet' },
      ],
    },
    { id: 'agree', type: 'CHECKBOX', label: 'I agree to the house rules' },
  ),
  {
    id: 'elevator',
    type: 'EXPERIENCE_BOOKING',
    title: 'Reserve the freight elevator',
    description: 'Keep it to yourself while you move your things.',
    amenityId: 'elevator',
    completionTime: null,
  },
]);
const itemOf = (exchange: Exchange) => requireRecord(items(exchange), exchange.params.id);
const uploadIdOf = (uri: string) => uri.split('/').at(-1) ?? '';

export const checklistRoutes: Route[] = [
  apiRoute('GET', '/leases/:leaseId/checklist', (exchange) => ({
    id: 'move-in',
    dueDate: daysFromNow(exchange, 9),
    items: items(exchange).map((item) =>
      ownBookings(exchange).some(({ id, status }) => id === item.bookingId && status === 'CANCELLED')
        ? { ...item, bookingId: undefined, completionTime: null }
        : item,
    ),
  })),
  apiRoute(
    'PUT',
    ITEM,
    (exchange, { formResponse = {}, bookingId }) => {
      if (bookingId) requireRecord(ownBookings(exchange), bookingId);
      const attachments = Object.values(formResponse)
        .flatMap((value) => (Array.isArray(value) ? value : []))
        .map((gcsUri) => ({ gcsUri, fileName: requireUploadedFile(exchange, uploadIdOf(gcsUri)).fileName }));
      return Object.assign(itemOf(exchange), {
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
    `${ITEM}/upload-url`,
    (exchange, body) => itemOf(exchange) && issueUploadUrl(exchange, body),
    z.object({ fileName: z.string() }),
  ),
  apiRoute('GET', `${ITEM}/file-urls`, (exchange) =>
    Object.fromEntries(
      (itemOf(exchange).attachments ?? []).map(({ gcsUri }) => [
        gcsUri,
        issueDownloadUrl(exchange, uploadIdOf(gcsUri)),
      ]),
    ),
  ),
  apiRoute(
    'POST',
    `${ITEM}/delete-attachments`,
    (exchange, { gcsUris }) => {
      const item = itemOf(exchange);
      item.attachments = item.attachments?.filter(({ gcsUri }) => !gcsUris.includes(gcsUri));
      item.formResponseJson = Object.fromEntries(
        Object.entries(item.formResponseJson ?? {}).map(([id, value]) => [
          id,
          Array.isArray(value) ? value.filter((uri) => !gcsUris.includes(uri)) : value,
        ]),
      );
      if (item.attachments?.length === 0) item.completionTime = null;
      return item;
    },
    z.object({ gcsUris: z.array(z.string()) }),
  ),
];
