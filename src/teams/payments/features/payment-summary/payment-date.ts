import { interpolateText } from '@core/services/text/interpolation';

export const PAYMENT_DATE_COPY = {
  nextPaymentLabel: 'Next payment',
  oonMortgageArrivalWarning: 'The recipient will receive the funds within 3 business days after payment date.',
  checkShortMonthWarning:
    'For months with fewer than {day} days, the check will be sent on the last day of the month. These checks will not arrive before the 1st of the following month.',
  checkLateMonthWarning: 'Checks mailed on this date may not arrive before the 1st of the following month.',
};

export type ScheduledPaymentKind = 'check' | 'mortgage';

const FIRST_LATE_DAY = 23;
const FIRST_SHORT_MONTH_DAY = 28;

export function getPaymentDateWarning(kind: ScheduledPaymentKind, day: number, copy = PAYMENT_DATE_COPY) {
  if (kind === 'mortgage') return copy.oonMortgageArrivalWarning;
  if (day >= FIRST_SHORT_MONTH_DAY) return interpolateText(copy.checkShortMonthWarning, { day });
  return day >= FIRST_LATE_DAY ? copy.checkLateMonthWarning : undefined;
}
