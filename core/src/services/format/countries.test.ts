import { allCountries, matchingCountries } from './countries';

test.each([
  ['Trinidad and To', 'TT'],
  ['antigua & barbuda', 'AG'],
  ['sao tome', 'ST'],
  ['gb', 'GB'],
  ['USA', 'US'],
  ['England', 'GB'],
  ['Turkey', 'TR'],
  ['U.S.A.', 'US'],
  ['saint lucia', 'LC'],
  ['st lucia', 'LC'],
  ['trinidad tobago', 'TT'],
])('a search for "%s" finds %s', (typed, code) => {
  expect(matchingCountries(allCountries(), typed).map((country) => country.code)).toEqual([code]);
});
