import { World } from '../local-service/kit/world.ts';
import { ADA_ID, members } from '../local-service/subsystems/start/members.ts';
import type { App } from './lib/app.ts';

const ada = members(new World()).find(({ id }) => id === ADA_ID);

/** Ada signs in from the first tab and is back on it. */
export async function signInAda(app: App) {
  await app.open('/');
  await app.press('Sign in');
  await enterAda(app);
  await app.see('Hello, Ada');
  await app.see('24,180');
}

/** Fills the sign-in screen that is open. */
export async function enterAda(app: App) {
  await app.press('Use my password');
  await app.fill('Email', ada?.email ?? '');
  await app.page.getByRole('textbox', { name: 'Password' }).fill(ada?.password ?? '');
  await app.press('Sign in');
}

/** The tab that the bar marks as the selected one. */
export const selectedTab = (app: App) =>
  app.page.getByRole('tablist', { name: 'Home' }).getByRole('tab', { selected: true }).innerText();
