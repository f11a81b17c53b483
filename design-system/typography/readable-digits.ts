/** "4321" as "4 3 2 1": a screen reader then says digits and not a number. */
export const fourDigitsToReadable = (lastFour?: string | number | null): string =>
  String(lastFour ?? '')
    .split('')
    .join(' ');
