import type { App } from '../lib/app.ts';

/** From any home tab to one of the account's screens. */
export async function openAccount(app: App, row?: string) {
  await app.press(/^User profile/);
  await app.press('Your account');
  await app.see('Personal information');
  if (row) await app.press(new RegExp(`^${row}`));
}
