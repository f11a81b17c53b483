import { piece } from '../../kit/world.ts';

const seconds = (name: string, otherwise: number) => Number(process.env[name]) || otherwise;

/** A test changes these in its own world; whoever starts the service does it with the environment. */
export const settings = piece('identity.settings', () => ({
  accessTokenSeconds: seconds('ACCESS_TOKEN_SECONDS', 15 * 60),
  sessionSeconds: 30 * 24 * 60 * 60,
  codeSeconds: 10 * 60,
  codeTries: 5,
  passwordTries: 5,
  lockSeconds: 15 * 60,
}));
