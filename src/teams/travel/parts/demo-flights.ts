import type { AskService } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import type { FlightBookingResponse, FlightOffer } from '@travel/flights/types';
import { addDays } from 'date-fns/addDays';

const daysAhead = (days: number) => toCalendarDate(addDays(new Date(), days));

export const demoFlight = {
  origin: 'JFK',
  destination: 'LAX',
  departureDate: daysAhead(40),
  returnDate: daysAhead(47),
  adults: 1,
  children: 0,
  infants: 0,
};

/** An offer that can be changed after it was booked. */
export async function findDemoOffer(ask: AskService): Promise<FlightOffer> {
  const { offers } = await ask<{ offers: FlightOffer[] }>('POST', '/travel/flights/search', demoFlight);
  const offer = offers.find(({ conditions }) => conditions?.changeBeforeDeparture?.allowed);
  if (!offer) throw new Error('No flight can be changed.');
  return offer;
}

const passenger = {
  id: 'pas_1',
  type: 'adult',
  givenName: 'Ada',
  middleName: null,
  familyName: 'Moreno',
  title: null,
  gender: 'f',
  age: null,
  fareType: null,
  phoneNumber: '+12125550148',
  bornOn: '1991-04-17',
  email: 'ada@zelk.test',
  identityDocuments: [],
  loyaltyProgrammeAccounts: [],
  infantPassengerId: null,
};

export async function bookDemoFlight(ask: AskService): Promise<FlightBookingResponse> {
  const { id: offerId, totalAmount } = await findDemoOffer(ask);
  return ask('POST', '/travel/flights/bookings', {
    offerId,
    amountInUSD: Number(totalAmount),
    currency: 'USD',
    passengers: [passenger],
    services: [],
    cvc: '123',
    cardId: '2101',
    points: 0,
  });
}
