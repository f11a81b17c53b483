import { availableParallelism } from 'node:os';

export interface Outcome {
  passed: number;
  failed: number;
  /** Shown whole when anything failed. */
  output?: string;
  /** Tries what failed once more, when all other steps are done and the machine is quiet. */
  again?: () => Promise<Outcome>;
}

export interface Step {
  name: string;
  /** How many processor cores it keeps busy. */
  cores: number;
  /** Names of steps that have to be done before; when one failed, this one is not run and counts as failed. */
  after?: string[];
  run: () => Promise<Outcome>;
}

/** Several times what the longest step takes on a slow machine. A step that hangs must not hold up the result of all others. */
const PATIENCE_MINUTES = 15;

function withPatience(work: Promise<Outcome>): Promise<Outcome> {
  let timer: NodeJS.Timeout | undefined;
  const limit = new Promise<Outcome>((resolve) => {
    const output = `Not finished after ${PATIENCE_MINUTES} minutes.`;
    timer = setTimeout(() => resolve({ passed: 0, failed: 1, output }), PATIENCE_MINUTES * 60_000);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}

const worked = ({ failed }: Outcome) => failed === 0;

/** Runs the steps side by side as the machine allows, in their order where it does not. */
export async function runSteps(steps: Step[], cores = Math.max(4, availableParallelism())): Promise<Outcome> {
  const waiting = [...steps];
  const done = new Map<string, Outcome>();
  const running = new Set<Promise<void>>();
  let free = cores;

  async function run(step: Step) {
    const started = performance.now();
    console.log(`  … ${step.name}`);
    const outcome: Outcome = await withPatience(step.run()).catch((error) => ({
      passed: 0,
      failed: 1,
      output: String(error?.stack ?? error),
    }));
    const seconds = ((performance.now() - started) / 1000).toFixed(1);
    console.log(`${worked(outcome) ? '✓' : '✗'} ${step.name} (${seconds} s)`);
    if (!worked(outcome) && outcome.output) console.log(`\n${outcome.output.trim()}\n`);
    done.set(step.name, outcome);
  }

  while (waiting.length > 0 || running.size > 0) {
    const next = waiting.findIndex(
      (step) => Math.min(step.cores, cores) <= free && (step.after ?? []).every((name) => done.has(name)),
    );
    if (next < 0) {
      await Promise.race(running);
      continue;
    }
    const [step] = waiting.splice(next, 1);
    if (!step) continue;
    const missing = step.after?.find((name) => !worked(done.get(name) as Outcome));
    if (missing) {
      console.log(`✗ ${step.name}: needs ${missing}`);
      done.set(step.name, { passed: 0, failed: 1 });
      continue;
    }
    const taken = Math.min(step.cores, cores);
    free -= taken;
    const work = run(step).finally(() => {
      free += taken;
      running.delete(work);
    });
    running.add(work);
  }

  for (const [name, { again }] of done) {
    if (!again) continue;
    console.log(`\nOnce more, alone: ${name}`);
    await run({ name, cores, run: again });
  }

  const outcomes = [...done.values()];
  return {
    passed: outcomes.reduce((sum, { passed }) => sum + passed, 0),
    failed: outcomes.reduce((sum, { failed }) => sum + failed, 0),
  };
}
