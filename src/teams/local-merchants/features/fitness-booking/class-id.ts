/** The cycling partner's own id of a class. */
export const getSoulCycleClassId = (zelkClassId: string): string => zelkClassId.slice(zelkClassId.lastIndexOf('=') + 1);

/** A seat id as the cycling partner takes it: a positive whole number, written out. */
export function validateAndConvertSeatId(seatId: unknown): string | undefined {
  const isDigits = typeof seatId === 'string' && /^\d+$/.test(seatId.trim());
  const number = isDigits ? Number(seatId) : seatId;
  return Number.isSafeInteger(number) && (number as number) > 0 ? String(number) : undefined;
}
