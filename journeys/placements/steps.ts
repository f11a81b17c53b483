import type { App } from '../lib/app.ts';

/** Sections mount as the member scrolls toward them. */
export async function scrollTo(app: App, text: string | RegExp) {
  await app.page.mouse.move(8, 600);
  for (let turn = 0; turn < 80 && !(await app.isSeen(text)); turn++) {
    await app.page.mouse.wheel(0, 300);
    await app.page.waitForTimeout(150);
  }
  await app.page.getByText(text).first().scrollIntoViewIfNeeded();
}
