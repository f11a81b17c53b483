import { ratingOf, sortScores, withScoreDifference } from './rules';

test.each([
  [719, 730, 11, false],
  [720, 715, -5, true],
  [720, 0, undefined, undefined],
  [undefined, 730, undefined, undefined],
])('a score of %s simulated as %s', (currentScore, simulatedScore, difference, isHighCredit) => {
  const simulation = withScoreDifference({ currentScore, simulatedScore });
  expect([simulation.simulatedScoreDifference, simulation.isHighCredit]).toEqual([difference, isHighCredit]);
});

test('the chart runs from the oldest score to the newest, in any order of the service', () => {
  const history = ['2026-12-01', '2026-10-01', '2026-11-01'].map((date) => ({ date }));
  expect(sortScores(history).map(({ date }) => date)).toEqual(['2026-10-01', '2026-11-01', '2026-12-01']);
});

test('a band begins at its lowest score', () => {
  expect([579, 580, 739, 740, 800].map(ratingOf)).toEqual(['POOR', 'FAIR', 'GOOD', 'VERY GOOD', 'EXCEPTIONAL']);
});
