import { type ChildProcess, spawn } from 'node:child_process';

interface Fault {
  method?: string;
  path: string;
  times?: number | 'always';
  fault: Record<string, unknown>;
}

/** The local service as a journey has it, for tests of the road to it. Start it before anything of the app is loaded. */
export class ServiceForTests {
  private constructor(
    private readonly child: ChildProcess,
    readonly origin: string,
  ) {}

  static async start(environment: Record<string, string> = {}): Promise<ServiceForTests> {
    const child = spawn(process.execPath, ['--import', 'tsx', 'local-service/main.ts', '--test-routes'], {
      env: { ...process.env, ...environment },
      stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
    });
    const { port } = await new Promise<{ port: number }>((resolve, reject) => {
      child.once('message', (message) => resolve(message as { port: number }));
      child.once('exit', () => reject(new Error('The local service did not start')));
    });
    const origin = `http://127.0.0.1:${port}`;
    process.env.EXPO_PUBLIC_SERVICE_ORIGIN = origin;
    return new ServiceForTests(child, origin);
  }

  stop(): Promise<unknown> {
    const ended = new Promise((resolve) => this.child.once('exit', resolve));
    this.child.kill();
    return ended;
  }

  private async ask(method: string, path: string, body?: unknown) {
    const answer = await fetch(`${this.origin}/-/control${path}`, {
      method,
      ...(body ? { body: JSON.stringify(body), headers: { 'content-type': 'application/json' } } : {}),
    });
    return answer.json();
  }

  reset = () => this.ask('POST', '/reset');
  push = (fault: Fault) => this.ask('POST', '/faults', fault);
  clearFaults = () => this.ask('DELETE', '/faults');
  setClock = (now: Date) => this.ask('POST', '/clock', { now: now.toISOString() });
  stopClock = (now: Date) => this.ask('POST', '/clock/stop', { now: now.toISOString() });
  world = (name: string) => this.ask('GET', `/world/${encodeURIComponent(name)}`);
  log = (): Promise<{ method: string; path: string; status: number; body?: unknown; memberId: string }[]> =>
    this.ask('GET', '/log');

  async countOf(path: string): Promise<number> {
    return (await this.log()).filter((entry) => entry.path === path).length;
  }
}
