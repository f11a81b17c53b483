import type { CorvantaAutopayConfig } from '@core/features/autopay/types';
import {
  autopaySelectedDueDateWarning,
  useAutopayPaymentScheduleConstraints as constraintsOf,
  offeredPaymentTypes,
  type ScheduleInput,
  useAutopayData as sharesOf,
  useAutopayValidation as validationOf,
} from './rules';

type Share = Partial<CorvantaAutopayConfig>;

/** The member's own 25% is in the list too, and must never count. */
function rulesFor(others: Share[], input: Partial<ScheduleInput> = {}) {
  const autopayConfigs = [{ zelkMemberId: 'me', percentageOfBalance: 25 }, ...others].map(
    (share) => ({ zelkMemberId: 'other', percentageOfBalance: null, amount: null, ...share }) as CorvantaAutopayConfig,
  );
  const household = {
    ...sharesOf({ autopayConfigs, currentUserId: 'me' }),
    isCorvantaAutopay: true,
    isAutopaySplitAllowed: true,
    isAutopaySplit100: true,
    autopayPercentageSplitAllowed: true,
    autopayInFullRequired: false,
    ...input,
  };
  return { ...constraintsOf(household), ...validationOf(household) };
}

test.each<[Share[], Partial<ScheduleInput>, string[]]>([
  [[], {}, ['FULL', 'PERCENTAGE', 'FIXED']],
  [[], { autopayInFullRequired: true, isAutopaySplitAllowed: false }, ['FULL']],
  [[{ percentageOfBalance: 40 }], {}, ['PERCENTAGE']],
  [[{ percentageOfBalance: 40, amount: 0 }], {}, ['PERCENTAGE']],
  [[{ amount: 900 }], { autopayInFullRequired: true }, ['FIXED']],
  [[{ percentageOfBalance: 100 }], {}, []],
])('with roommates %j and %j the form offers %j', (others, input, offered) => {
  expect(offeredPaymentTypes(rulesFor(others, input))).toEqual(offered);
});

test('a share must fit what the others leave open', () => {
  const others = [{ percentageOfBalance: 30 }, { percentageOfBalance: 20 }];
  const { validatePercentage, capPercentageValue } = rulesFor(others);
  const outOfRange = 'Percentage must be between 1 and 100';
  expect([50, 51, 0, 101, Number.NaN].map((value) => validatePercentage(value).error)).toEqual([
    undefined,
    'Maximum 50% available',
    outOfRange,
    outOfRange,
    outOfRange,
  ]);
  expect(capPercentageValue(51)).toBe(50);

  const unsplit = rulesFor(others, { isAutopaySplit100: false, autopayPercentageSplitAllowed: false });
  expect([unsplit.validatePercentage(80).isValid, unsplit.capPercentageValue(80)]).toEqual([true, 80]);
});

test('a day after the one on which rent is due comes with a warning', () => {
  const warn = (paymentDayOfMonth: number, rentDueDay?: number) =>
    autopaySelectedDueDateWarning({ inNetwork: true, paymentDayOfMonth, rentDueDay });
  expect([warn(1, 1), warn(3)]).toEqual([undefined, undefined]);
  expect(warn(3, 1)).toMatch(/due on the 1st\. Paying on the 3rd may be late/);
  expect(warn(28, 1)).toMatch(/on the last day of the month\. .*Paying on the 28th may be late/);
});

test.each([
  [28, true, undefined, /the payment will be made on the last day/],
  [27, true, 'PHYSICAL_CHECK', /^$/],
  [28, false, 'PHYSICAL_CHECK', /the check will be sent on the last day/],
  [23, false, 'PHYSICAL_CHECK', /^Checks mailed on this date/],
  [22, false, 'PHYSICAL_CHECK', /^$/],
  [31, false, undefined, /^$/],
])(
  'day %i, in network: %s, landlord paid by %s',
  (paymentDayOfMonth, inNetwork, propertyManagerPaymentMethod, text) => {
    expect(autopaySelectedDueDateWarning({ paymentDayOfMonth, inNetwork, propertyManagerPaymentMethod }) ?? '').toMatch(
      text,
    );
  },
);
