import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletCreditCard } from '@core/features/wallet/types';
import { asCents, type Cents } from '@core/services/format/money';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate as formatInPattern } from '@core/services/time/date-pattern';
import type { HousingInvoice } from './types';

export const MISSING_VALUE = '—';
export const SHORT_MONTH_FORMAT = 'MMM DD, YYYY';
export const LONG_MONTH_FORMAT = 'MMMM D, YYYY';

export const INVOICE_IN_FLIGHT_STATUSES = ['processing', 'paid'];
const OON_TYPES = ['HOUSING_VENMO', 'HOUSING_RPPS', 'HOUSING_VACCOUNT'];

/** Whether it is owed for a home in the network, which may no longer be the member's present one. */
export const isInNetworkInvoice = ({ invoiceType }: Pick<HousingInvoice, 'invoiceType'>): boolean | undefined =>
  invoiceType ? !OON_TYPES.includes(invoiceType) : undefined;

export const isInvoiceInProcessingState = (status?: string) => INVOICE_IN_FLIGHT_STATUSES.includes(status ?? '');

export const splitInvoices = (invoices: HousingInvoice[]) => ({
  innInvoices: invoices.filter(({ invoiceType }) => invoiceType === 'INN_RENT'),
  oonInvoices: invoices.filter(({ invoiceType = '' }) => OON_TYPES.includes(invoiceType)),
});

export function getInvoiceStatus(invoices: Pick<HousingInvoice, 'status'>[]): 'none' | 'open' | 'processing' {
  if (invoices.length === 0) return 'none';
  return invoices.every(({ status }) => isInvoiceInProcessingState(status)) ? 'processing' : 'open';
}

/** Undefined when the service names no amount, which doesn't mean that nothing is due. */
export const findInvoiceAmountCents = (invoice?: Partial<HousingInvoice>): Cents | undefined =>
  invoice?.amountRemainingCents ?? invoice?.totalAmountCents;

export const getInvoiceAmountCents = (invoice?: Partial<HousingInvoice>): Cents =>
  findInvoiceAmountCents(invoice) ?? asCents(0);

export const getInvoiceReturnFeeCents = (invoice?: Partial<HousingInvoice>): Cents =>
  asCents(
    (invoice?.lineItems ?? []).reduce(
      (sum, { type, amountCents }) => sum + (type === 'fee' ? (amountCents ?? 0) : 0),
      0,
    ),
  );

/** Takes an instant or a calendar date. Undefined when it is neither. */
export function formatDate(date: string | undefined, pattern: string): string | undefined {
  if (!date || Number.isNaN(Date.parse(date))) return undefined;
  return formatInPattern(/^\d{4}-\d\d-\d\d$/.test(date) ? toLocalDay(date) : new Date(date), pattern);
}

export function getPaymentMethodLabel(method: WalletAccount, lastFourSeparator = ' '): string {
  const { alias, cardNumberLastFour } = method as Partial<WalletCreditCard>;
  const parts = checkIsBankAccount(method) ? [method.name, method.achAccount?.slice(-4)] : [alias, cardNumberLastFour];
  return parts.filter(Boolean).join(lastFourSeparator);
}
