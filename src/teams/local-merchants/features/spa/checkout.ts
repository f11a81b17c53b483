import type { EventToAdd } from '@app/shared/calendar/add-to-calendar';
import { getPaymentMethodPayload } from '@core/features/gym/checkout-form';
import { priceSpaService } from '@core/features/spa/rules';
import type { SpaAppointment, SpaAppointmentRequest } from '@core/features/spa/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { normalizeState } from '@core/services/format/us-states';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { formatClockTime, formatDate } from '@core/services/time/date-pattern';
import * as z from '@platform/validation/zod.ahead';
import { addMinutes } from 'date-fns/addMinutes';
import type { SpaStepData } from './flow';

export const spaCheckoutValidationSchema = z.object({
  paymentMethodId: z.string().min(1, 'Please select a payment method'),
  paymentMethodUuid: z.string().optional(),
  paymentMethodBrand: z.string().optional(),
  terms: z.object({
    cancellationPolicy: z.boolean().refine(Boolean, 'Please accept the cancellation policy'),
  }),
});

export type SpaCheckoutFormValues = z.infer<typeof spaCheckoutValidationSchema>;

export const initialSpaCheckoutFormValues: SpaCheckoutFormValues = {
  paymentMethodId: '',
  terms: { cancellationPolicy: false },
};

/** Undefined while a step is incomplete. */
export function buildCreateSpaAppointmentRequest(
  { selectedLocation, selectedService, selectedDate, selectedTime, selectedPractitioner, mailingAddress }: SpaStepData,
  { paymentMethodId, paymentMethodUuid, paymentMethodBrand, terms }: SpaCheckoutFormValues,
): SpaAppointmentRequest | undefined {
  const paymentMethod = getPaymentMethodPayload(paymentMethodId, paymentMethodUuid, paymentMethodBrand);
  if (!selectedLocation || !selectedService || !selectedDate || !selectedTime || !mailingAddress || !paymentMethod) {
    return undefined;
  }
  const { lineOne, lineTwo, city, state, zip } = mailingAddress;
  return {
    locationId: selectedLocation.zelkLocationId,
    serviceId: selectedService.option.id,
    enhancementIds: selectedService.enhancements.map(({ id }) => id),
    date: selectedDate,
    time: selectedTime,
    ...(selectedPractitioner && { practitionerId: selectedPractitioner.id }),
    paymentMethod,
    address: {
      street: lineOne,
      ...(lineTwo && { lineTwo }),
      city,
      state: normalizeState(state),
      zip,
      country: 'US',
    },
    terms,
    totalAmount: priceSpaService(selectedService).total,
  };
}

/** "Mon, Dec 28 at 2:30 PM" */
export const formatSpaDateTime = ({ date, time }: Pick<SpaAppointmentRequest, 'date' | 'time'>) =>
  `${formatCalendarDate(date, 'ddd, MMM D')} at ${formatClockTime(time)}`;

export const COMPLIMENTARY = 'Complimentary session';

export interface SpaCheckoutResult {
  clubName: string;
  dateTime: string;
  treatment: string;
  practitionerName?: string;
  lines: { label: string; amount: string }[];
  total: string;
  /** As the form holds it: "card-12". */
  paymentMethodId: string;
  /** The app lists no treatments, so the member can keep it in a calendar of their own. */
  calendarEvent: EventToAdd;
}

/** Undefined while a step is incomplete. */
export function buildSpaCheckoutResult(
  { selectedLocation, selectedService, selectedDate, selectedTime, selectedPractitioner }: SpaStepData,
  { paymentMethodId }: Pick<SpaCheckoutFormValues, 'paymentMethodId'>,
  appointment: Partial<SpaAppointment> | undefined,
  { taxRate }: { taxRate?: number },
): SpaCheckoutResult | undefined {
  if (!selectedService || !selectedDate || !selectedTime) return undefined;
  const { service, option, enhancements } = selectedService;
  const { subtotal, complimentary, taxes, total } = priceSpaService(selectedService);
  const treatment = `${service.name}, ${option.minutes} min`;
  const clubName = selectedLocation?.name ?? '';
  const startTime = `${selectedDate}T${selectedTime}`;
  return {
    clubName,
    dateTime: formatSpaDateTime({ date: selectedDate, time: selectedTime }),
    treatment,
    practitionerName: appointment?.practitionerName ?? selectedPractitioner?.name,
    lines: [
      {
        label: [treatment, ...enhancements.map(({ name }) => name)].join(' + '),
        amount: toCurrencyString(subtotal),
      },
      ...(complimentary ? [{ label: COMPLIMENTARY, amount: toCurrencyString(-complimentary) }] : []),
      ...(taxRate || taxes ? [{ label: 'Taxes', amount: toCurrencyString(taxes) }] : []),
    ],
    total: toCurrencyString(total),
    paymentMethodId,
    calendarEvent: {
      title: service.name,
      locationName: clubName,
      startTime,
      endTime: formatDate(addMinutes(new Date(startTime), option.minutes), 'YYYY-MM-DDTHH:mm'),
      timeZone: selectedLocation?.timezone,
    },
  };
}
