import type { Browser } from 'playwright-core';
import { control, entry, seeMessage } from '../../journeys/concierge/chat.ts';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { type Bench, median } from './figures.ts';

const PATIENCE_MS = 120_000;
/** Each run adds two messages, and the short conversation has to stay short. */
const MAX_RUNS = 3;

/** The mean frame from the end of the next thinking indicator until its answer's feedback buttons show. */
const RECORD_FRAMES = `new Promise((resolve) => {
  const has = (selector) => document.querySelector('[data-testid=concierge-messages] ' + selector);
  const times = [];
  let hasThought = false;
  const tick = (time) => {
    const isThinking = has('[role=status]');
    hasThought ||= isThinking;
    if (hasThought && !isThinking) times.push(time);
    if (times.length < 2 || !has('[aria-label="Good answer"]')) return requestAnimationFrame(tick);
    resolve((time - times[0]) / (times.length - 1));
  };
  requestAnimationFrame(tick);
})`;

/** Opens a conversation and loads all of its messages. */
async function openConversation(browser: Browser, url: string, messageCount: number): Promise<App> {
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

  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });
  page.setDefaultTimeout(PATIENCE_MS);
  return app;
}

async function timeFrames(app: App): Promise<number> {
  await control(app, 'settings', { nextTurn: 'long' });
  await entry(app).fill('Hello');
  const [meanFrame] = await Promise.all([app.page.evaluate(RECORD_FRAMES), app.find('Send').click()]);
  return Number(meanFrame);
}

export const bench: Bench = {
  name: 'Streaming a concierge answer, processor slowed four times',
  async run({ browser, url, runs }) {
    const [short, long] = [await openConversation(browser, url, 5), await openConversation(browser, url, 500)];
    const few: number[] = [];
    const many: number[] = [];
    // In turns, so that a busy moment of this machine touches both.
    for (let run = 0; run < Math.min(runs, MAX_RUNS); run++) {
      few.push(await timeFrames(short));
      many.push(await timeFrames(long));
    }
    for (const { page } of [short, long]) await page.context().close();
    return [
      { label: 'Mean frame, 5 messages', value: median(few), unit: 'ms' },
      { label: 'Mean frame, 500', value: median(many), unit: 'ms' },
      { label: '500 to 5', value: median(many) / median(few), unit: '×', target: 1.5 },
    ];
  },
};
