import { ratingOf, withScoreDifference } from './rules';

test.each([
  [719, 730, 11, false],
  [720, 715, -5, true],
  [720, 0, undefined, undefined],
  [undefined, 730, undefined, undefined],
])('a score of %s simulated as %s', (currentScore, simulatedScore, difference, isHighCredit) => {
  const simulation = withScoreDifference({ currentScore, simulatedScore });
  expect([simulation.simulatedScoreDifference, simulation.isHighCredit]).toEqual([difference, isHighCredit]);
});

test('a band begins at its lowest score', () => {
  expect([579, 580, 739, 740, 800].map(ratingOf)).toEqual(['POOR', 'FAIR', 'GOOD', 'VERY GOOD', 'EXCEPTIONAL']);
});
