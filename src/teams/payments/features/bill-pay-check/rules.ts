import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import type { Landlord } from '@core/features/residence/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { findLatestPayment } from '../payment-block/rules';
import { matchesStatus } from '../payment-history/rules';

export const STANDARD_MAIL = 'USPS_FIRST_CLASS';

export const MAIL_OPTIONS = [
  { mailType: STANDARD_MAIL, name: 'USPS First-Class', arrival: 'Usually arrives in 5–7 business days' },
  { mailType: 'FEDEX_TWO_DAY', name: 'FedEx 2-day', arrival: 'Arrives within 3 business days' },
  { mailType: 'FEDEX_OVERNIGHT', name: 'FedEx overnight', arrival: 'Arrives within 2 business days' },
] as const;

export const mailOptionOf = (mailType?: string) =>
  MAIL_OPTIONS.find((option) => option.mailType === mailType) ?? MAIL_OPTIONS[0];

/** Whether a check would reach the same person in the same way. */
export const isSameDelivery = (one: Landlord = {}, other: Landlord = {}) =>
  one.name === other.name &&
  one.checkMailType === other.checkMailType &&
  JSON.stringify(one.address) === JSON.stringify(other.address);

/** The latest check that reached the payee, or is on its way. */
export const findLastCheck = (payments: PaymentHistoryItem[], payee?: string) =>
  findLatestPayment(
    payments.filter((payment) => !matchesStatus(payment, 'Not completed')),
    'CHECK',
    payee,
  );

export type PayeeResult = { kind: 'saved' } | { kind: 'confirm-card' } | { kind: 'failed'; message: string };

/** Saves the payee, overwriting the one on file if the service says that there is one. */
export async function savePayee(
  send: (forceUpdate: boolean) => Promise<unknown>,
  forceUpdate = false,
): Promise<PayeeResult> {
  try {
    await send(forceUpdate);
    return { kind: 'saved' };
  } catch (error) {
    const { code, message } = getZelkError(error);
    if (code === 'CARD_CONFIRMATION_REQUIRED') return { kind: 'confirm-card' };
    if (code === 'INVALID_PM_ADDRESS') return { kind: 'failed', message };
    if (code !== 'PROPERTY_MANAGER_ALREADY_EXISTS') {
      return { kind: 'failed', message: getErrorMessage(error, 'Something went wrong. Please try again.') };
    }
    if (!forceUpdate) return savePayee(send, true);
    return { kind: 'failed', message: 'Unable to update property manager. Please try again.' };
  }
}
