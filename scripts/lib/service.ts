import type { ChildProcess } from 'node:child_process';
import { startNode, stop } from './run.ts';

export interface RunningService {
  url: string;
  port: number;
  stop: () => void;
  /** What the service wrote: its own failures. */
  output: () => string;
  process: ChildProcess;
}

/** Starts the local service, test routes included, serving the app from a build folder or a running bundler. */
export function startService(options: {
  folder?: string;
  appUrl?: string;
  port?: number;
  /** Keeps the app at the size of a phone in a larger window. */
  hasPhoneSize?: boolean;
  /** A bundle by `buildService`, which starts faster than the sources. */
  script?: string;
}): Promise<RunningService> {
  const program = options.script
    ? ['--enable-source-maps', options.script]
    : ['--import', 'tsx', 'local-service/main.ts'];
  const args = [...program, '--test-routes', '--port', String(options.port ?? 0)];
  if (options.folder) args.push('--app', options.folder);
  if (options.hasPhoneSize) args.push('--phone-size');
  if (options.appUrl) args.push('--app-url', options.appUrl);

  const child = startNode(args);
  let written = '';
  child.stdout?.on('data', (chunk) => {
    written += chunk;
  });
  child.stderr?.on('data', (chunk) => {
    written += chunk;
  });

  return new Promise((resolve, reject) => {
    child.on('message', (message) => {
      const { port } = message as { port: number };
      resolve({
        url: `http://localhost:${port}`,
        port,
        stop: () => stop(child),
        output: () => written,
        process: child,
      });
    });
    child.on('exit', () => reject(new Error(`The local service did not start.\n${written}`)));
  });
}
