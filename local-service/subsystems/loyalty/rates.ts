/** What 100 points are worth, in cents, by conversion use case. */
const RATES: Readonly<Record<string, number>> = {
  AIP: 70,
  RENT: 55,
  RENT_CREDIT: 55,
  MOBILE_DINING_CHECKOUT: 55,
  STOREFRONT: 55,
  STATEMENT_CREDIT: 55,
  PAY_WITH_POINTS: 70,
  GIFT_CARD: 70,
  LYFT: 70,
  STUDENT_LOAN: 100,
  BLACKLANE: 100,
  BLADE: 100,
  TRAVEL_PORTAL: 125,
};

export const CONVERSION_USE_CASES = Object.keys(RATES);

function rateOf(useCase: string): number {
  const rate = RATES[useCase];
  if (!rate) throw new Error(`No conversion rate for ${useCase}`);
  return rate;
}

/** Rounded down to the cent. */
export const centsOfPoints = (points: number, useCase: string) => Math.floor((points * rateOf(useCase)) / 100);

/** The fewest points that are worth at least `cents`. */
export const pointsForCents = (cents: number, useCase: string) => Math.ceil((cents * 100) / rateOf(useCase));
