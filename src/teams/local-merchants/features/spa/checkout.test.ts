import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { deviceCalendar } from '@platform/calendar';
import { buildSpaCheckoutResult } from './checkout';
import type { SpaStepData } from './flow';

test('a member can keep their treatment in their own calendar, at the club’s time', async () => {
  const create = jest.spyOn(deviceCalendar, 'createCalendarEvent').mockResolvedValue();
  const option = { id: 1, minutes: 80, price: 200 };
  const booked = {
    selectedLocation: { name: 'Equinox Old Market', timezone: 'America/Los_Angeles' },
    selectedService: { service: { name: 'Deep tissue massage' }, option, enhancements: [] },
    selectedDate: '2027-01-08',
    selectedTime: '10:30',
  } as unknown as SpaStepData;
  const result = buildSpaCheckoutResult(booked, { paymentMethodId: 'card-1' }, undefined, {});
  await addEventToCalendar(result?.calendarEvent as never);
  const { title, start, end } = create.mock.calls[0]?.[0] ?? {};
  const instant = (time = '') => new Date(time).toISOString();
  expect([title, instant(start), instant(end)]).toEqual([
    'Deep tissue massage',
    '2027-01-08T18:30:00.000Z',
    '2027-01-08T19:50:00.000Z',
  ]);
});
