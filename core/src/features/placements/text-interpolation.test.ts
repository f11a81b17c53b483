/*
 * Runs the interpolation over a table of texts and member facts, where `A$&` shows that a name
 * lands literally and unknown points turn a text about them into undefined.
 */
import { interpolatePlacementText } from './text-interpolation';

test.each([
  ['{statusTier} • {points} points', { tierName: 'GOLD TIER', points: 24180 }, 'Gold • 24,180 points'],
  ['{firstName}, {firstName} in {neighborhood}', { firstName: 'A$&' }, 'A$&, A$& in your neighborhood'],
  ['{{neighborhood.name}} since ’{year}', { neighborhood: 'Soho', accountCreatedOn: '2021-06-01' }, 'Soho since ’21'],
  ['[{firstName}{year}{statusTier}]', {}, '[]'],
  ['', {}, undefined],
  ['{points} points available', {}, undefined],
])('%j with %j', (text, facts, expected) => {
  expect(interpolatePlacementText(text, facts)).toBe(expected);
});
