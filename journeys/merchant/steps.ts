import type { App } from '../lib/app.ts';

export const ENTITY = '/public/merchants/:merchantId/entity';

/** The address that a press opens beside the app. */
export async function openedBy(app: App, name: string | RegExp) {
  await app.page.evaluate('window.opened = undefined; window.open = (url) => { window.opened = url; return {} }');
  await app.press(name);
  return (await (await app.page.waitForFunction('window.opened')).jsonValue()) as string;
}
