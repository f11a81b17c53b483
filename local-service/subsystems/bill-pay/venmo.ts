import { randomUUID } from 'node:crypto';
import type { VenmoRecipient } from '@core/features/bill-pay/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import type { ContentField } from '../../kit/content.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { recordOf } from '../rent/history.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { DEV_ID } from '../start/members.ts';
import { documentsFor } from '../uploads/verification-documents.ts';
import { factsOf } from '../wallet/records.ts';
import { defaultDescriptionOf, hasMortgage, requireBillPayHome } from './homes.ts';
import { idempotencyKeyOf, sendBillPayment } from './payments.ts';

const recipients = piece(
  'venmoRecipients',
  (): Record<string, VenmoRecipient[]> => ({
    [DEV_ID]: [
      {
        id: 'recipient-rosa',
        recipientName: 'Rosa Petrakis',
        recipientType: 'handle',
        recipientValue: '@Rosa-Petrakis',
      },
    ],
  }),
);

function recipientsOf({ world, memberId }: Exchange) {
  const all = recipients(world);
  all[memberId] ??= [];
  return all[memberId];
}

const recipient = z.strictObject({
  recipientName: z.string().min(1).max(80),
  recipientType: z.enum(['phone', 'email', 'handle']),
  recipientValue: z.string().min(1),
});

/** Saving the same account again only renames it. */
function saveRecipient(exchange: Exchange, body: z.infer<typeof recipient>) {
  const saved = recipientsOf(exchange);
  const known = saved.find(({ recipientValue }) => recipientValue.toLowerCase() === body.recipientValue.toLowerCase());
  if (known) return Object.assign(known, body);
  saved.unshift({ id: randomUUID(), ...body });
  return saved[0];
}

const payment = z.strictObject({
  recipientId: z.string(),
  amountCents: z.int().positive(),
  cardId: z.string(),
  bankAccountId: z.string(),
  useZelkCash: z.boolean(),
  note: z.string().max(280),
  useCredit: z.boolean(),
  userConsent: z.literal(true).optional(),
  forcePaymentInitiation: z.literal(true).optional(),
});

function payByVenmo(exchange: Exchange, body: z.infer<typeof payment>) {
  const { world, memberId } = exchange;
  const { unitUuid } = requireBillPayHome(exchange);
  const payee = recipientsOf(exchange).find(({ id }) => id === body.recipientId);
  if (!payee) throw decline('RECIPIENT_NOT_FOUND', 'Choose who you’re paying and try again.', 404);
  if (!factsOf(exchange).venmo) throw decline('VENMO_NOT_LINKED', 'Link your Venmo account before you pay with it.');
  const hasLease = documentsFor(world, { memberId, externalId: unitUuid, documentType: 'LEASE' }).length > 0;
  if (!hasLease && !hasMortgage(exchange)) {
    throw decline('LEASE_VERIFICATION_NEEDED', 'Upload your lease to pay rent through Venmo.');
  }
  return recordOf(
    sendBillPayment(exchange, {
      ...body,
      requestId: idempotencyKeyOf(exchange),
      description: body.note || defaultDescriptionOf(exchange),
      flow: 'OUT_OF_NETWORK_VENMO',
      recipientName: payee.recipientName,
    }),
  );
}

export const venmoBillPayRoutes: Route[] = [
  apiRoute('GET', '/venmo/recipients', (exchange) => ({ recipients: recipientsOf(exchange) })),
  apiRoute('POST', '/venmo/recipients', saveRecipient, recipient),
  apiRoute('POST', '/venmo/payments', payByVenmo, payment),
];

export const venmoContent: ContentField[] = [
  {
    name: 'allVenmoLinkingCopies',
    resolve: () => [
      { iconName: 'credit-card-regular', message: 'Pay with a Zelk Card, with no transaction fee' },
      { iconName: 'lightning-regular', message: 'Whoever you pay gets the money in Venmo, just like always' },
      {
        iconName: 'document-lines-regular',
        message: 'If you rent, have a PDF of your lease ready for your first payment',
      },
      { iconName: 'lock-regular', message: 'We only send the payments you approve' },
    ],
  },
];
