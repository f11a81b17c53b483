import type { DollarAmount } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { type AwardAmountStrategy, AwardUnit, type UserChoice } from './types';

const DOLLARS_PER_POINT = 0.02;

/** Leasing offices count four weeks as a month of rent. */
export const weeksToMonths = (weeks: number) => weeks / 4;
export const formatWeeksAsMonths = (weeks: number) => String(Number(weeksToMonths(weeks).toFixed(2)));
const monthsText = (weeks: number) => `${formatWeeksAsMonths(weeks)} ${weeksToMonths(weeks) <= 1 ? 'month' : 'months'}`;
const weeksText = (weeks: number) => `${weeks} ${weeks === 1 ? 'week' : 'weeks'}`;
export const getWeeksOffRentText = (weeks: number) => `${weeksText(weeks)} of rent off`;

/** A true week is 1/52 of a year's rent. Rounded to the cent. */
export const getTrueWeeksRentDollars = (weeks: number, monthlyRent = 0) =>
  Math.round((monthlyRent * 100 * 12 * weeks) / 52) / 100;

export const getRentFreeLabel = (strategy: AwardAmountStrategy, amount: number) =>
  `${strategy === 'TRUE_WEEKS_OF_RENT' ? weeksText(amount) : monthsText(amount)} rent free`;
export const getMonthFreeRentLabel = (amount = 0, strategy: AwardAmountStrategy = 'WEEKS_OF_RENT') =>
  getRentFreeLabel(strategy, amount);

/** Despite its name, this turns an amount in cents into dollars. */
export const convertAwardDollarsToCentsCore = (amount: number, strategy: AwardAmountStrategy) =>
  strategy === 'USD_CENTS' ? amount / 100 : amount;

export function getDollarAmountByStrategy(strategy: AwardAmountStrategy, amount: number, monthlyRent?: number): number {
  switch (strategy) {
    case 'WEEKS_OF_RENT':
      return (monthlyRent ?? 0) * weeksToMonths(amount);
    case 'TRUE_WEEKS_OF_RENT':
      return getTrueWeeksRentDollars(amount, monthlyRent);
    case 'USD_CENTS':
      return convertAwardDollarsToCentsCore(amount, strategy);
    case 'POINTS':
      return amount * DOLLARS_PER_POINT;
    default:
      return 0;
  }
}

/** "$50", and "$12.50" only where there are cents. */
export const formatAwardDollars = (dollars: DollarAmount) =>
  toCurrencyString(dollars, { onlyPreserveExistingDecimals: true });

export function mapUserChoiceAwardOptionsAndReturnTitleCore(option?: UserChoice): string | undefined {
  if (!option) return '';
  return option.userChoiceOptions
    ?.map(({ awardAmountStrategy: strategy, awardAmount: amount = 0, awardUnit }) => {
      if (strategy === 'TRUE_WEEKS_OF_RENT') return getWeeksOffRentText(amount);
      if (strategy === 'WEEKS_OF_RENT') return `${monthsText(amount)} of rent off`;
      if (strategy !== 'USD_CENTS') return `${formatNumber(amount)} points`;
      return `${formatAwardDollars(amount / 100)} ${awardUnit === AwardUnit.rent ? 'rent concession' : 'in gift cards'}`;
    })
    .join(' or ');
}

export const mapUserChoiceAwardOptionsAndReturnTitle = mapUserChoiceAwardOptionsAndReturnTitleCore;
