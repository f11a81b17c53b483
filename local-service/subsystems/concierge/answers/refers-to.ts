/**
 * Whether a question is about what its conversation was opened for, such as a booking: "this flight" and "it", but not
 * "this week". Members go on in the same conversation about their rent or a table.
 */
export const refersTo = (text: string, names: string): boolean =>
  new RegExp(`\\b(it|this(?! (week|month|year|morning|afternoon|evening|\\w+day))|${names})\\b`).test(text);
