export const LowestDownPayment = 'LowestDownPayment';
export const LowestRate = 'LowestRate';
export type MortgageOptimization = typeof LowestDownPayment | typeof LowestRate;

export const LOWEST_DOWN_PAYMENT_PERCENT = 5;
export const STANDARD_DOWN_PAYMENT_PERCENT = 20;

export const MORTGAGE_OPTIONS = {
  [LowestDownPayment]: {
    label: 'Lowest down payment',
    note: `Put ${LOWEST_DOWN_PAYMENT_PERCENT}% down and keep more cash on hand`,
    downPaymentPercent: LOWEST_DOWN_PAYMENT_PERCENT,
  },
  [LowestRate]: {
    label: 'Lowest rate',
    note: `Put ${STANDARD_DOWN_PAYMENT_PERCENT}% down and pay less each month`,
    downPaymentPercent: STANDARD_DOWN_PAYMENT_PERCENT,
  },
};

/** What homes are priced and searched with until the member says otherwise. */
export const DEFAULT_ANNUAL_INCOME = 100_000;
export const DEFAULT_FICO_SCORE = 720;
export const DEFAULT_MAX_PAYMENT = 4500;

export const AffordabilityLevelMessage = {
  DTI_LOW: 'This home fits comfortably in your budget.',
  DTI_MEDIUM: 'This home is a stretch, but many lenders will still consider it.',
  DTI_HIGH: 'This payment would take up a lot of your income, so it may be hard to qualify.',
  DTI_VERY_HIGH: 'This home is likely out of reach for now. Try a lower price or a larger down payment.',
};
