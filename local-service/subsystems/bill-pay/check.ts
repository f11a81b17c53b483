import type { RentPaymentRequest } from '@core/features/pay-rent/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { CHECK_FEES, type MailedCheck } from '../rent/mailed-checks.ts';
import { trackedByHome, trackedOf } from '../rent/past-payments.ts';
import type { Payer } from '../rent/pay.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { mailingAddress } from '../residence/landlord-routes.ts';
import { defaultDescriptionOf, requireBillPayHome } from './homes.ts';
import { chargeBillPayment, findZelkCard, refuseRepeat } from './payments.ts';

const FIRST_CHECK_NUMBER = 9001;

/** Prints and mails a check to the landlord on file, once per `requestId`. */
export function payByCheck(payer: Payer, body: RentPaymentRequest): MailedCheck {
  const { home } = requireBillPayHome({
    ...payer,
    params: body.desiredUnitUuid ? { unitUuid: body.desiredUnitUuid } : {},
  });
  const { checks } = trackedOf(payer.world, payer.memberId);
  const existing = checks.find(({ requestId }) => requestId === body.requestId);
  if (existing) return existing;

  const { name, address, checkMemo, checkMailType } = home.landlord ?? {};
  if (!name || !address) throw decline('NO_PROPERTY_MANAGER', 'Add your landlord’s name and mailing address first.');
  const amountCents = toCents(body.amount);
  if (!body.forcePaymentInitiation) refuseRepeat(payer, amountCents);

  const card = findZelkCard(payer, body.creditCardId);
  const description = checkMemo || defaultDescriptionOf(payer);
  const shippingCents = toCents(CHECK_FEES.find(({ mailType }) => mailType === checkMailType)?.fee ?? 0);
  const { entryId, method, funding, pointsEarned, settlesAt } = chargeBillPayment(
    payer,
    {
      requestId: body.requestId,
      description,
      amountCents,
      cardId: card.id,
      points: body.pointAmount,
      useCredit: body.useRentCredit !== false,
      useZelkCash: body.useZelkCash === true,
    },
    shippingCents,
  );
  // A check is found by its number, whichever home it pays for.
  const mailed = trackedByHome(payer.world, payer.memberId).flatMap(([, records]) => records.checks);
  const number = String(Math.max(FIRST_CHECK_NUMBER, ...mailed.map((check) => Number(check.number) + 1)));
  const check: MailedCheck = {
    id: `check-${number}`,
    number,
    requestId: body.requestId,
    description,
    recipientName: name,
    amountCents,
    shippingCents,
    mailType: checkMailType,
    bank: { id: card.id, name: card.alias ?? 'Zelk Card', lastFour: card.cardNumberLastFour },
    charge: { entryId, method: method.details, methodCents: funding.methodCents, pointsEarned, settlesAt },
    refundMethod: 'ORIGINAL_METHOD',
    createdAt: payer.now().toISOString(),
  };
  checks.unshift(check);
  return check;
}

const payee = z.strictObject({
  name: z.string().min(1).max(40),
  memo: z.string().max(40),
  address: mailingAddress,
  mailType: z.enum(CHECK_FEES.map(({ mailType }) => mailType)),
  forceUpdate: z.boolean(),
});

/** No ZIP code starts below 005. */
const isDeliverable = (zip: string) => zip >= '00500';

function savePayee(exchange: Exchange, { name, memo, address, mailType, forceUpdate }: z.infer<typeof payee>) {
  const { home } = requireBillPayHome(exchange);
  if (!isDeliverable(address.zip)) {
    throw decline('INVALID_PM_ADDRESS', 'We couldn’t find that mailing address. Check it and try again.');
  }
  if (home.landlord?.name && !forceUpdate) throw refuse({ status: 409, code: 'PROPERTY_MANAGER_ALREADY_EXISTS' });
  home.landlord = { ...home.landlord, name, checkMemo: memo, address, checkMailType: mailType };
  home.propertyManagerName = name;
  home.propertyManagerPaymentMethod = 'PHYSICAL_CHECK';
  return home.landlord;
}

export const checkPayeeRoutes: Route[] = [apiRoute('PUT', '/unit/:unitUuid/check-payee', savePayee, payee)];
