import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// A connection that goes down right after a payment must not keep the member from reading that it went through.

const RECEIPT =
  /(Success|Complete|Submitted)(Screen)?$|^(AutopaySettings|GenericNotice|VerifyBankOptions|VerifyEmail)$/;

/** Only links lead to it. */
const HAS_NO_FORM = 'GenericSuccess';

test('a screen that says that something is done comes with the form before it: name it in the form’s `lazyScreen`', () => {
  const routes = findSourceFiles(/\/routes\.ts$/).map((file) => readFileSync(join(ROOT, file), 'utf8'));
  const find = (pattern: RegExp) => [...routes.join('\n').matchAll(pattern)].map(([, name]) => name);
  const results = find(/import\('.*\/(\w+)'\)/g).filter((name) => RECEIPT.test(name ?? ''));
  const named = find(/(?:import\('[^']+'\),\s+|loadReceipt = )\(\) => import\('.*\/(\w+)'\)/g);
  expect(results.length).toBeGreaterThan(0);
  expect(results.filter((name) => name !== HAS_NO_FORM && !named.includes(name))).toEqual([]);
});
