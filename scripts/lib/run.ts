import { type ChildProcess, spawn } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { ROOT } from './prepare.mjs';

export interface Result {
  code: number;
  /** What the command wrote, both streams in their order. */
  output: string;
  seconds: number;
}

/** What children started by these tools see: the project's own commands first, and no bundler that asks or phones home. */
export const environment = {
  ...process.env,
  PATH: [join(ROOT, 'node_modules', '.bin'), process.env.PATH].join(delimiter),
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_GIT_STATUS: '1',
  CI: '1',
  NO_COLOR: '1',
  FORCE_COLOR: undefined,
  COLORS: 'false',
};

const running = new Set<ChildProcess>();

/** Whatever happens to this process, nothing that it started stays behind. */
export function endChildren() {
  for (const child of running) stop(child);
}
process.on('exit', endChildren);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => process.exit(signal === 'SIGINT' ? 130 : 143));
}

// A task runner that is ended does not always pass it on; then this process has a new parent.
const parent = process.ppid;
setInterval(() => process.ppid !== parent && process.exit(143), 500).unref();

/** Children lead a group of their own, so that their children end with them. */
export function stop(child: ChildProcess) {
  if (child.exitCode !== null || child.signalCode !== null || !child.pid) return;
  try {
    if (process.platform === 'win32') child.kill();
    else process.kill(-child.pid, 'SIGTERM');
  } catch {
    child.kill();
  }
}

interface Options {
  env?: Record<string, string | undefined>;
  cwd?: string;
}

/** Starts a Node script with the Node that runs this one. */
export function startNode(args: string[], { env, cwd = ROOT }: Options = {}): ChildProcess {
  const child = spawn(process.execPath, args, {
    cwd,
    env: { ...environment, ...env },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    detached: process.platform !== 'win32',
  });
  running.add(child);
  child.on('exit', () => running.delete(child));
  return child;
}

/** Runs a Node script to its end. */
export function runNode(args: string[], options?: Options): Promise<Result> {
  const started = performance.now();
  const child = startNode(args, options);
  const chunks: Buffer[] = [];
  child.stdout?.on('data', (chunk) => chunks.push(chunk));
  child.stderr?.on('data', (chunk) => chunks.push(chunk));
  return new Promise((resolve) => {
    child.on('close', (code) =>
      resolve({
        code: code ?? 1,
        output: Buffer.concat(chunks).toString('utf8'),
        seconds: (performance.now() - started) / 1000,
      }),
    );
  });
}

/** The script behind a package's command, to be run by `runNode`. */
export const bin = (path: string) => join(ROOT, 'node_modules', path);
