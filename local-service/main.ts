import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { contentFields } from './content.ts';
import { serve } from './kit/server.ts';
import { Service } from './kit/service.ts';
import { routes } from './routes.ts';
import { socket } from './socket.ts';
import { control } from './subsystems/control/control.ts';
import { memberOf } from './subsystems/identity/member-of.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '0' },
    /** A folder with the app's browser build. */
    app: { type: 'string' },
    /** Keeps that build at the size of a phone in a larger window. */
    'phone-size': { type: 'boolean', default: false },
    /** The address of a running bundler. */
    'app-url': { type: 'string' },
  },
});

const service = new Service({ routes, contentFields, socket, memberOf });
const server = serve(
  service,
  {
    folder: values.app && resolve(values.app),
    hasPhoneSize: values['phone-size'],
    address: values['app-url'],
  },
  process.env.NODE_ENV === 'production' ? null : control,
);

server.on('error', (error: NodeJS.ErrnoException) => {
  console.error(error.code === 'EADDRINUSE' ? `Port ${values.port} is in use.` : error.message);
  process.exit(error.code === 'EADDRINUSE' ? 48 : 1);
});

server.listen(Number(values.port), () => {
  const address = server.address();
  const port = typeof address === 'object' && address ? address.port : values.port;
  console.log(`Listening at http://localhost:${port}`);
  process.send?.({ port });
});

// Whoever started it as a child is gone.
process.on('disconnect', () => process.exit());
