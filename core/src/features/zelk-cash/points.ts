/** A point for each 3 cents of Zelk Cash. The order of the steps is the service's, down to its rounding. */
export const calculateZelkCardlessPoints = (cents: number): number => Math.floor((cents / 30 / 100) * 1000);
