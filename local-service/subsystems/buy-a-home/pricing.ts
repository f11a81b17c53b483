import type { Listing } from './listings.ts';

export const DOWN_PAYMENT_PERCENTS = { LowestDownPayment: 5, LowestRate: 20 } as const;
export type Optimization = keyof typeof DOWN_PAYMENT_PERCENTS;

const MONTHS = 360;

function interestRate(ficoScore: number, downPaymentPercent: number): number {
  const creditSteps = Math.max(0, Math.ceil((780 - ficoScore) / 40));
  return 5.875 + creditSteps * 0.125 + (downPaymentPercent < 20 ? 0.375 : 0);
}

/** A 30-year fixed loan, in whole dollars. The monthly payment is the sum of its lines. */
export function priceListing({ listPrice, monthlyHoa }: Listing, downPaymentPercent: number, ficoScore: number) {
  const downPayment = Math.round((listPrice * downPaymentPercent) / 100);
  const loan = listPrice - downPayment;
  const rate = interestRate(ficoScore, downPaymentPercent);
  const monthlyRate = rate / 1200;
  const lines = {
    principalAndInterest: Math.round((loan * monthlyRate) / (1 - (1 + monthlyRate) ** -MONTHS)),
    propertyTax: Math.round((listPrice * 0.009) / 12),
    homeInsurance: Math.round((listPrice * 0.003) / 12),
    mortgageInsurance: downPaymentPercent < 20 ? Math.round((loan * 0.005) / 12) : 0,
    hoa: monthlyHoa,
  };
  return {
    ...lines,
    monthlyPayment: Object.values(lines).reduce((sum, amount) => sum + amount),
    interestRate: rate,
    downPaymentPercent,
    downPayment,
    closingCosts: Math.round(listPrice * 0.025),
  };
}
