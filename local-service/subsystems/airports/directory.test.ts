import { searchAirports } from './directory.ts';

test.each([
  ['jfk', 'JFK'],
  ['New York JFK', 'JFK'],
  ['JFK airport', 'JFK'],
  ["O'Hare", 'ORD'],
  ['la guardia', 'LGA'],
  ['London Heathrow', 'LHR'],
  ['Austin, TX', 'AUS'],
  ['new yo', 'NYC'],
  ['New York City', 'NYC'],
  ['Washington, D.C.', 'WAS'],
  ['LA', 'LAX'],
  ['Boston, Massachusetts', 'BOS'],
  ['Rome, Italy', 'FCO'],
  ['london uk', 'LON'],
  ['Paris, TX', undefined],
  ['sao pau', 'GRU'],
])('a search for “%s” finds %s first', (typed, code) => {
  expect(searchAirports(typed, { limit: 10, loungesOnly: false })[0]?.iataCode).toBe(code);
});
