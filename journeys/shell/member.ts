import type { App } from '../lib/app.ts';
import { ADA, field, startSignIn } from '../sign-in/steps.ts';

/** Ada signs in from the first tab and is back on it. */
export async function signInAda(app: App) {
  await app.open('/');
  await startSignIn(app);
  await enterAda(app);
  await app.see('Hello, Ada');
  await app.see('24,180');
  await app.waitForStoredSession();
}

/** Goes through the sign-in prompt that is open. */
export async function enterAda(app: App) {
  await app.press('Use my password');
  await field(app, 'Email').fill(ADA.email);
  await field(app, 'Password').fill(ADA.password);
  await app.press('Sign in');
}

/** The tab that the bar marks as the selected one. */
export const selectedTab = (app: App) =>
  app.page.getByRole('tablist', { name: 'Home' }).getByRole('tab', { selected: true }).innerText();
