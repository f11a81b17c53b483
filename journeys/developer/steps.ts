import type { App } from '../lib/app.ts';

export async function openDeveloperOptions(app: App) {
  await app.page.getByTestId('profile-button').filter({ visible: true }).click();
  await app.press('Developer options');
}
