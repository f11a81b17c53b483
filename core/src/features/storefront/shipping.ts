import { asDollars, type DollarAmount } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';

export const AddressType = { Billing: 'BILLING', Delivery: 'DELIVERY' } as const;
export type AddressType = (typeof AddressType)[keyof typeof AddressType];

export const labels: Record<AddressType, { addressSheetTitle: string; methodSheetTitle: string }> = {
  DELIVERY: { addressSheetTitle: 'Select shipping address', methodSheetTitle: 'Select shipping method' },
  BILLING: { addressSheetTitle: 'Select billing address', methodSheetTitle: '' },
};

export const shippingPaymentOptions = [
  { id: 'points', name: 'Points' },
  { id: 'card', name: 'Card' },
] as const;

interface ShippingAddress {
  lineOne: string;
  unitName?: string;
  city: string;
  state: string;
  zip: string;
}

interface ShippingMethod {
  shortName: string;
  price: DollarAmount;
  priceInPoints: number;
}

/** "Est. delivery Tue, Mar 5" */
export const formatEstDelivery = (date: Date | number | string) =>
  `Est. delivery ${formatDate(typeof date === 'number' ? new Date(date) : toLocalDay(date), 'ddd, MMM D')}`;

export const formatPriceLabel = (paymentOption: string, price: DollarAmount, priceInPoints: number) =>
  paymentOption === 'points' ? `${formatNumber(priceInPoints)} pts` : toCurrencyString(asDollars(price));

const join = (separator: string, ...parts: (string | undefined)[]) => parts.filter(Boolean).join(separator);

/** Leaves out what the address lacks. */
export const formatAddressTwoLines = ({ lineOne, unitName, city, state, zip }: Partial<ShippingAddress> = {}) => ({
  lineOne: join(', ', lineOne, unitName),
  lineTwo: join(', ', city, join(' ', state, zip)),
});

export const formatShippingMethod = ({ shortName, price, priceInPoints }: ShippingMethod, paymentOption: string) =>
  `${shortName} • ${formatPriceLabel(paymentOption, price, priceInPoints)}`;
