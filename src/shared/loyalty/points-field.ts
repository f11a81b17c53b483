const digitsOf = (text: string) => text.replace(/\D/g, '');

/** What a change of the field's text means in points. */
export const readPointsChange = (typed: string, shown: string) => ({
  points: Number(digitsOf(typed)) || 0,
  isDeleting: digitsOf(typed).length < digitsOf(shown).length,
});
