/**
 * Pays rent hundreds of times over a bad line: `node scripts/bench/rent.mjs [payments] [seed]`.
 * The app's own modules run against the local service; in the end its ledger must hold what members were told.
 */
import { spawn } from 'node:child_process';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const ROOT = join(dirname(fileURLToPath(import.meta.url)), '../..');
const jest = join(ROOT, 'node_modules/jest/bin/jest.js');
const [payments = '600', seed] = process.argv.slice(2);

const run = spawn(
  process.execPath,
  [jest, 'src/teams/payments/features/pay-rent/submission/rent-payments.test.ts', '--testNamePattern=bad line'],
  {
    cwd: ROOT,
    stdio: 'inherit',
    env: { ...process.env, RENT_PAYMENTS: payments, ...(seed ? { RENT_SEED: seed } : {}) },
  },
);
run.on('exit', (code) => process.exit(code ?? 1));
