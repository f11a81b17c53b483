import { World } from '../../local-service/kit/world.ts';
import { members } from '../../local-service/subsystems/start/members.ts';
import { BuildError, buildApp } from '../lib/app-build.ts';
import { findFreePort } from '../lib/ports.ts';
import { startService } from '../lib/service.ts';

const FIRST_PORT = 4800;

export async function start() {
  console.log('Preparing the app …');
  const folder = await buildApp().catch((error) => {
    if (!(error instanceof BuildError)) throw error;
    console.error(`The app could not be built:\n\n${error.message}`);
    process.exit(1);
  });
  const port = await findFreePort(Number(process.env.PORT) || FIRST_PORT);
  const service = await startService({ folder, port, hasPhoneSize: true });
  const [member] = members(new World());
  console.log(`
  Open      ${service.url}
  Sign in   ${member?.email}
  Password  ${member?.password}
  Codes and links that were sent: ${service.url}/-/web/messages

  Ctrl-C ends it.`);
  service.process.stderr?.pipe(process.stderr);
  service.process.on('exit', () => {
    console.error('The local service ended.');
    process.exit(1);
  });
}
