import type { ColorToken } from '@kit/theme/color-tokens';

export const MIN_SCORE = 300;
export const MAX_SCORE = 850;
const HIGH_CREDIT_SCORE = 720;

export const ScoreRatings = {
  EXCEPTIONAL: 'EXCEPTIONAL',
  'VERY GOOD': 'VERY GOOD',
  GOOD: 'GOOD',
  FAIR: 'FAIR',
  POOR: 'POOR',
} as const;
export type ScoreRating = keyof typeof ScoreRatings;

/** Oldest first, whatever the service's order: a chart the other way around turns every rise into a fall. */
export const sortScores = <Score extends { date: string }>(history: readonly Score[]): Score[] =>
  [...history].sort((one, other) => one.date.localeCompare(other.date));

/** Where a score lies on the scale, from 0 to 1. */
export const scorePosition = (score: number) => Math.min(1, Math.max(0, (score - MIN_SCORE) / (MAX_SCORE - MIN_SCORE)));

const band = (from: number, to: number, color: ColorToken) => ({
  from,
  to,
  range: `${from}–${to}`,
  color,
  progress: scorePosition(to),
});

export const RATING_BANDS = {
  EXCEPTIONAL: band(800, MAX_SCORE, 'validation/foreground/content/success'),
  'VERY GOOD': band(740, 799, 'validation/foreground/content/success'),
  GOOD: band(670, 739, 'visual/accent/accent-primary'),
  FAIR: band(580, 669, 'validation/foreground/content/warning'),
  POOR: band(MIN_SCORE, 579, 'validation/foreground/content/error'),
} satisfies Record<ScoreRating, unknown>;

export const ratingOf = (score: number): ScoreRating =>
  Object.values(ScoreRatings).find((rating) => score >= RATING_BANDS[rating].from) ?? 'POOR';

export const ratingName = (rating: ScoreRating) =>
  rating.toLowerCase().replace(/\b\w/g, (letter) => letter.toUpperCase());

export interface RentalSimulation {
  currentScore?: number;
  simulatedScore?: number;
  simulatedScoreDifference?: number;
  isHighCredit?: boolean;
}

export function withScoreDifference(simulation: RentalSimulation): RentalSimulation {
  const { currentScore, simulatedScore } = simulation;
  if (!currentScore || !simulatedScore) return simulation;
  return {
    ...simulation,
    simulatedScoreDifference: simulatedScore - currentScore,
    isHighCredit: currentScore >= HIGH_CREDIT_SCORE,
  };
}
