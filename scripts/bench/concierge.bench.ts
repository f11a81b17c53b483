import type { Browser } from 'playwright-core';
import { ask, control, seeMessage } from '../../journeys/concierge/chat.ts';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { type Bench, median } from './figures.ts';

const PATIENCE_MS = 120_000;

/** Records from the answer's first chunk until its feedback buttons show. */
const RECORD_FRAMES = `new Promise((resolve) => {
  const list = document.querySelector('[data-testid=concierge-messages]');
  const times = [];
  const tick = (time) => {
    times.push(time);
    if (!list.querySelector('[aria-label="Good answer"]')) return requestAnimationFrame(tick);
    resolve((time - times[0]) / (times.length - 1));
  };
  requestAnimationFrame(tick);
})`;

/** The mean frame while a long answer streams into a conversation whose messages are all loaded. */
async function timeFrames(browser: Browser, url: string, messageCount: number): Promise<number> {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  const app = new App(page, url);
  await app.signIn();
  const { conversationId } = await control(app, 'conversations', { messageCount });
  await page.goto(`${url}/concierge?conversationId=${conversationId}`);
  await seeMessage(app, `Answer ${messageCount}:`);

  await page.mouse.move(195, 400);
  const deadline = Date.now() + PATIENCE_MS;
  while (!(await app.isSeen(/^(Question 1$|Answer 1:)/))) {
    if (Date.now() > deadline) throw new Error('The first message never loaded.');
    await page.mouse.wheel(0, -5000);
    await page.waitForTimeout(200);
  }

  await control(app, 'settings', { nextTurn: 'long' });
  await ask(app, 'Hello');
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await seeMessage(app, /^Hi!/, PATIENCE_MS);
  const meanFrame = Number(await page.evaluate(RECORD_FRAMES));
  await context.close();
  return meanFrame;
}

export const bench: Bench = {
  name: 'Streaming a concierge answer, processor slowed four times',
  async run({ browser, url, runs }) {
    const few: number[] = [];
    const many: number[] = [];
    // In turns, so that a busy moment of this machine touches both.
    for (let run = 0; run < runs; run++) {
      few.push(await timeFrames(browser, url, 5));
      many.push(await timeFrames(browser, url, 500));
    }
    return [
      { label: 'Mean frame, 5 messages', value: median(few), unit: 'ms' },
      { label: 'Mean frame, 500', value: median(many), unit: 'ms' },
      { label: '500 to 5', value: median(many) / median(few), unit: '×', target: 1.5 },
    ];
  },
};
