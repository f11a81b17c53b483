/*
 * Starts the bundler and then the local service, and watches the service's folder. A burst of
 * changes ends in one restart, because each change resets the timer. The port is chosen once, so
 * the address printed at the start holds after restarts.
 */
import { once } from 'node:events';
import { watch } from 'node:fs';
import { join } from 'node:path';
import { startBundler } from '../lib/bundler.ts';
import { ROOT } from '../lib/prepare.mjs';
import { withProgress } from '../lib/progress.mjs';
import { type RunningService, startService } from '../lib/service.ts';
import { findAppPort, printWelcome } from './start.ts';

/** Editors write a file in several steps. */
const RESTART_DEBOUNCE_MS = 200;

/** Runs the app with hot reload, and restarts the local service whenever its code changes. */
export async function dev() {
  const appUrl = await withProgress('Starting the bundler', startBundler());
  const port = await findAppPort();
  let service: RunningService | undefined;

  async function restartService() {
    // The exit code is null while the process runs. Waiting for its exit frees the port, which the
    // next service takes again.
    if (service?.process.exitCode === null) {
      service.stop();
      await once(service.process, 'exit');
    }
    service = undefined;
    service = await startService({ appUrl, port, hasPhoneSize: true });
    service.process.stderr?.pipe(process.stderr);
  }

  await restartService();
  printWelcome(`http://localhost:${port}`);

  // Restarts queue up on this promise, so two never overlap. The error handler keeps the chain
  // resolved, so a service that fails to start can be restarted by the next change.
  let restarts = Promise.resolve();
  let timer: NodeJS.Timeout | undefined;
  watch(join(ROOT, 'local-service'), { recursive: true }, () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      restarts = restarts.then(restartService).then(
        () => console.log('The local service restarted with a fresh world. Reload the page and sign in again.'),
        (error: Error) => console.error(error.message),
      );
    }, RESTART_DEBOUNCE_MS);
  });
}
