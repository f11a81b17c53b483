import { wholeDigits } from '@core/services/format/decimals';

/** What a change of the field's text means in points. */
export const readPointsChange = (typed: string, shown: string) => ({
  points: Number(wholeDigits(typed)) || 0,
  isDeleting: wholeDigits(typed).length < wholeDigits(shown).length,
});
