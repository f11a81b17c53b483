const RATE = 0.03;
const LEAST = 3;
const CENTS = 100;

const roundToCents = (dollars: number) => Math.round(dollars * CENTS) / CENTS;

/** What paying by card costs, in dollars. Only the program's current card has no minimum. */
export function getZelkFeeAmount(amount: number, methodType = 'ZELK_MASTERCARD_V2'): number {
  if (amount <= 0) return 0;
  const fee = amount * RATE;
  return roundToCents(methodType === 'ZELK_MASTERCARD_V2' ? fee : Math.max(fee, LEAST));
}
