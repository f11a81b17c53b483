import { World } from '../../local-service/kit/world.ts';
import { members } from '../../local-service/subsystems/start/members.ts';
import { BuildError, buildApp } from '../lib/app-build.ts';
import { findFreePort } from '../lib/ports.ts';
import { withProgress } from '../lib/progress.mjs';
import { startService } from '../lib/service.ts';

const FIRST_PORT = 4800;

export const findAppPort = () => findFreePort(Number(process.env.PORT) || FIRST_PORT);

export function printWelcome(url: string) {
  const [member] = members(new World());
  console.log(`
  Open      ${url}
  Sign in   ${member?.email}
  Password  ${member?.password}

  More demo members, sign-in codes and a reset are beside the phone, or at ${url}/-/web/demo

  Press Ctrl-C to stop.`);
}

export async function start() {
  const folder = await withProgress('Building the app', buildApp()).catch((error) => {
    if (!(error instanceof BuildError)) throw error;
    console.error(`The app could not be built:\n\n${error.message}`);
    process.exit(1);
  });
  const port = await findAppPort();
  const service = await startService({ folder, port, hasPhoneSize: true });
  printWelcome(service.url);
  service.process.stderr?.pipe(process.stderr);
  service.process.on('exit', () => {
    console.error('The local service ended.');
    process.exit(1);
  });
}
