/*
 * Checks the order in which `findRideProblem` gives its reasons once both places are known: a
 * chosen car comes before a failed fare request, and so do listed cars. Both ends are the same
 * place with an address, so the checks on places never answer here.
 */
import { findRideProblem } from './find-ride-problem';

const car = { rideType: 'lyft' };
const place = { address: '48 Alder Court' };

interface Ride {
  cars: object[];
  fareEstimate?: object;
  isError?: boolean;
  cardProblem?: string;
}

test.each<[Ride, string | undefined]>([
  [{ fareEstimate: car, cars: [car], isError: true }, undefined],
  [{ cars: [], isError: true }, 'We couldn’t find a car. Please try again.'],
  [{ cars: [car], isError: true }, 'Choose a car'],
  [{ cars: [] }, 'There’s no car for this ride yet'],
  [{ fareEstimate: car, cars: [car], cardProblem: 'Choose a card' }, 'Choose a card'],
])('what keeps a ride with %j from being called', ({ cars, isError = false, ...ride }, expected) => {
  const fares = { isError, data: { fareEstimates: cars } };
  expect(findRideProblem({ origin: place, destination: place, fares, ...ride })).toBe(expected);
});
