import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join, relative } from 'node:path';
import type { JourneyResult } from '../../journeys/lib/run.ts';
import { ADVICE, checkFirstScript } from '../first-script/check.ts';
import { BuildError, buildApp } from '../lib/app-build.ts';
import { findBrowser, NO_BROWSER } from '../lib/browser.ts';
import { findRunningBundler } from '../lib/bundler.ts';
import { ROOT } from '../lib/prepare.mjs';
import { bin, runNode } from '../lib/run.ts';
import { buildService } from '../lib/service-build.ts';
import { type Outcome, runSteps, type Step } from '../lib/steps.ts';
import { checkUnusedExports } from '../unused-exports/check.ts';
import { findJourneys, runJourneyFile } from './journeys.ts';

const BUILD = 'browser build';

async function command(args: string[]): Promise<Outcome> {
  const { code, output } = await runNode(args);
  return code === 0 ? { passed: 1, failed: 0 } : { passed: 0, failed: 1, output };
}

interface Report {
  numPassedTests: number;
  numFailedTests: number;
  numRuntimeErrorTestSuites: number;
  testResults: { name: string; status: string; message: string }[];
}

/** One run of Jest; every test counts, and a file that could not even start counts as a failed one. */
async function jest(name: string, args: string[]): Promise<Outcome> {
  const report = join(ROOT, 'build', `${name}.json`);
  mkdirSync(join(ROOT, 'build'), { recursive: true });
  rmSync(report, { force: true });
  const { code, output } = await runNode([
    bin('jest/bin/jest.js'),
    '--ci',
    '--json',
    `--outputFile=${report}`,
    ...args,
  ]);
  try {
    const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites, testResults } = JSON.parse(
      readFileSync(report, 'utf8'),
    ) as Report;
    const failures = testResults.filter(({ status }) => status === 'failed');
    const failed = numFailedTests + numRuntimeErrorTestSuites;
    return {
      passed: numPassedTests,
      failed: code !== 0 && failed === 0 ? 1 : failed,
      output: failures.map((file) => `${relative(ROOT, file.name)}\n${file.message}`).join('\n\n') || output,
    };
  } catch {
    return { passed: 0, failed: 1, output };
  }
}

async function firstScript(): Promise<Outcome> {
  const problems = await checkFirstScript(ROOT).catch((error: Error) => [error.message]);
  if (problems.length === 0) return { passed: 1, failed: 0 };
  return { passed: 0, failed: 1, output: [...problems, ADVICE].join('\n\n') };
}

const unusedExports = (update = false): Step => ({
  name: 'unused exports',
  cores: 1,
  run: async () => {
    const problems = await checkUnusedExports({ update });
    return { passed: problems.length > 0 ? 0 : 1, failed: problems.length > 0 ? 1 : 0, output: problems.join('\n\n') };
  },
});

const checks: Step[] = [
  {
    name: 'formatting, lint and import arrows',
    cores: 1,
    run: () =>
      command([bin('@biomejs/biome/bin/biome'), 'ci', '--colors=off', '--max-diagnostics=none', '--error-on-warnings']),
  },
  {
    // Follows every import of the project, which takes ten times as long as all other rules; editors go without it.
    name: 'import cycles',
    cores: 1,
    run: () => command([bin('@biomejs/biome/bin/biome'), 'lint', '--colors=off', '--only=suspicious/noImportCycles']),
  },
  { name: 'first screen’s script', cores: 1, run: firstScript },
  { name: 'types', cores: 2, run: () => command([bin('typescript/bin/tsc'), '--noEmit']) },
  {
    // With the functions of a phone's engine in place of a browser's and Node's.
    name: 'types on phones',
    cores: 2,
    run: () => command([bin('typescript/bin/tsc'), '--noEmit', '--project', 'tsconfig.phones.json']),
  },
  unusedExports(),
];

const unit = (paths: string[] = []): Step[] => [
  { name: 'unit tests', cores: 4, run: () => jest('unit', ['--silent', '--maxWorkers=4', ...paths]) },
];

const git = (...args: string[]) =>
  execFileSync('git', args, { cwd: ROOT, encoding: 'utf8' }).split('\n').filter(Boolean);

/** What differs from the last commit, new files included; in a clean tree, what that commit changed. */
function findChangedFiles(): string[] {
  const differing = ['diff', '--name-only', '--diff-filter=d'];
  const files = [...git(...differing, 'HEAD'), ...git('ls-files', '--others', '--exclude-standard')];
  return files.length > 0 ? files : git(...differing, 'HEAD~1', 'HEAD');
}

function changed(): Step[] {
  const files = findChangedFiles();
  const lint = ['ci', '--colors=off', '--max-diagnostics=none', '--error-on-warnings', '--no-errors-on-unmatched'];
  const types = ['--noEmit', '--incremental', '--tsBuildInfoFile', join(ROOT, 'build', 'changed.tsbuildinfo')];
  return [
    {
      name: `formatting and lint of ${files.length} changed files`,
      cores: 1,
      run: () => command([bin('@biomejs/biome/bin/biome'), ...lint, ...files]),
    },
    { name: 'types', cores: 1, run: () => command([bin('typescript/bin/tsc'), ...types]) },
    {
      name: 'related unit tests',
      cores: 2,
      run: () => jest('related', ['--silent', '--maxWorkers=2', '--passWithNoTests', '--findRelatedTests', ...files]),
    },
  ];
}

const phone: Step[] = [
  {
    name: 'start of the phone side',
    cores: 2,
    run: () => jest('phone', ['--config=scripts/jest/phone/jest.config.js', '--maxWorkers=2', '--forceExit']),
  },
];

const build: Step[] = [
  {
    name: BUILD,
    cores: 4,
    run: async () => {
      try {
        await buildApp();
        return { passed: 1, failed: 0 };
      } catch (error) {
        if (!(error instanceof BuildError)) throw error;
        return { passed: 0, failed: 1, output: error.message };
      }
    },
  },
];

const bundles: Step[] = [
  {
    name: 'iOS and Android bundles',
    cores: 4,
    run: async () => {
      const folder = join(ROOT, 'build', 'phones');
      rmSync(folder, { recursive: true, force: true });
      const args = [bin('expo/bin/cli'), 'export', '--platform=ios', '--platform=android', '--output-dir', folder];
      const { code, output } = await runNode(args);
      // The exporter also exits with 0 when it is interrupted.
      const isComplete = code === 0 && existsSync(join(folder, 'metadata.json'));
      return isComplete ? { passed: 1, failed: 0 } : { passed: 0, failed: 1, output };
    },
  },
];

const isFailed = ({ problems }: JourneyResult) => problems.length > 0;

let serviceScript: Promise<string> | undefined;

async function runJourneys(file: string, browser: string, bundler?: string): Promise<Outcome> {
  serviceScript ??= buildService();
  const results = await runJourneyFile(file, browser, bundler ?? (await buildApp()), await serviceScript);
  const failures = results.filter(isFailed);
  return {
    passed: results.length - failures.length,
    failed: failures.length,
    output: failures.map(({ name, problems }) => `${name}\n  - ${problems.join('\n  - ')}`).join('\n\n'),
  };
}

async function journeys(words: string[] = [], bundler?: string): Promise<Step[]> {
  const browser = await findBrowser();
  const files = findJourneys(words);
  if (!browser) {
    return [{ name: 'journeys', cores: 1, run: async () => ({ passed: 0, failed: files.length, output: NO_BROWSER }) }];
  }
  return files.map((file) => ({
    name: `journey ${file.replace('.journey.ts', '')}`,
    // Much of its time goes by waiting.
    cores: 1.5,
    after: bundler ? [] : [BUILD],
    // A fault fails a journey twice. What fails once, on a machine that was busy for a moment, is told and tried again.
    run: async () => {
      const outcome = await runJourneys(file, browser, bundler);
      return outcome.failed > 0 ? { ...outcome, again: () => runJourneys(file, browser, bundler) } : outcome;
    },
  }));
}

const parts: Record<string, (words: string[]) => Step[] | Promise<Step[]>> = {
  lint: () => checks.slice(0, 1),
  types: () => checks.slice(1),
  unused: (words) => [unusedExports(words.includes('--update'))],
  unit,
  changed,
  phone: () => [...phone, ...bundles],
  build: () => build,
  journeys: async (args) => {
    const words = args.filter((word) => word !== '--dev');
    if (args.includes('--dev')) return journeys(words, await findRunningBundler());
    return [...build, ...(await journeys(words))];
  },
};

/** `npm test` runs everything; `npm test -- unit core/src/services` and `npm test -- journeys rent` run a part. */
export async function test([part, ...words]: string[]) {
  const chosen = part ? parts[part] : undefined;
  if (part && !chosen) {
    console.error(`There is no part "${part}": ${Object.keys(parts).join(', ')}.`);
    process.exit(2);
  }
  // The browser build comes first: the journeys wait for it. They come last, so that no long step runs on alone.
  const steps = chosen
    ? await chosen(words)
    : [...build, ...unit(), ...phone, ...bundles, ...checks, ...(await journeys())];
  const { passed, failed } = await runSteps(steps);
  console.log(`\n${passed} passed, ${failed} failed`);
  process.exit(failed > 0 ? 1 : 0);
}
