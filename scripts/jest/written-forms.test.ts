import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

/** Their texts are fixed with a hyphen. */
const WITH_HYPHEN =
  /checkout-session\/parts\/PaymentSummary|helicopter\/parts\/checkout|travel-core\/src\/(?:flights|hotels)\/payments/;

test.each<[string, RegExp, RegExp?]>([
  ['a day with its time is written with `DAY_AND_TIME`', /'ddd, MMM D\b.{1,8}h:mm A/, /time\/date-pattern/],
  ['a time of day is written as "6:30 PM" by `formatDate` or `formatClockTime`', /'AM' : 'PM'/, /time\/date-pattern/],
  [
    'an amount that is taken off is formatted as a negative one',
    /`[-–−]\$\{(?:format(?:Cents|Amount)|toCurrency)/,
    WITH_HYPHEN,
  ],
])('%s', (_form, byHand, except) => {
  const files = findSourceFiles(/./).filter((file) => !except?.test(file));
  expect(files.filter((file) => byHand.test(readFileSync(join(ROOT, file), 'utf8')))).toEqual([]);
});
