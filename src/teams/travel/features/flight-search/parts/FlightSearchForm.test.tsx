/*
 * Checks that the search button respects the limits on a party: a party that breaks one sees the
 * reason and doesn't navigate, and one that fits navigates once. Airports and a departure nine
 * days ahead are filled in, so the travelers are what decides.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { DAY_MS } from '@core/services/time/durations';
import { fireEvent, screen } from '@testing-library/react';
import { createAirportOrAreaItemFromCode } from '@travel/flights/airports';
import { FlightType } from '@travel/search/enums';
import { FlightSearchForm } from './FlightSearchForm';

// Infants take no seat: 8 adults and 1 child fill 9 seats, and 2 infants still fit. 8 adults and 2
// children need 10 seats and are refused.
test.each([
  ['more people than one booking can hold', [8, 2, 0], 'Choose up to 9 seats at a time'],
  ['more infants than laps', [1, 0, 2], 'Choose an adult for each infant'],
  ['a party that fits', [8, 1, 2], undefined],
])('the search from a trip of %s', (_, [numAdults = 1, numChildren = 0, numInfants = 0], reason) => {
  const navigateTo = jest.fn();
  const store = createAppStore({ fetcher: { get: async () => ({}) }, handleError() {} } as unknown as ThunkExtra);
  const form = (
    <FlightSearchForm
      navigateTo={navigateTo}
      defaultTripType={FlightType.OneWay}
      defaultFromAirport={createAirportOrAreaItemFromCode('JFK')}
      defaultToAirport={createAirportOrAreaItemFromCode('FCO')}
      defaultDepartureDate={new Date(Date.now() + 9 * DAY_MS).toISOString().slice(0, 10)}
      defaultTravelers={{ numAdults, numChildren, numInfants }}
    />
  );
  renderScreen(store, { TravelHome: form });
  fireEvent.click(screen.getByRole('button', { name: 'Search flights' }));
  expect(navigateTo).toHaveBeenCalledTimes(reason ? 0 : 1);
  if (reason) expect(screen.getByText(reason)).toBeTruthy();
});
