import type { Browser } from 'playwright-core';
import { App } from '../../../journeys/lib/app.ts';
import { PHONE } from '../../../journeys/lib/phone.ts';
import { storeSession } from '../../../journeys/lib/stored-session.ts';
import { ADA_ID, DEMO_MEMBERS } from '../../../local-service/subsystems/start/members.ts';
import { TOLD } from './told.ts';

/** A loaded machine is slow, which is no fault of the app. */
export const PATIENCE_MS = 120_000;
const CLOCK_KEY = 'soak.clockAhead';

/**
 * Runs in the page before the app: the device's clock can be moved, the steps that show while rent is paid pass
 * quickly, and all text that newly shows is collected, so that no short notice is missed.
 */
const PREPARE_PAGE = `
  globalThis.__name = (given) => given;
  globalThis.clockAhead = Number(localStorage.getItem('${CLOCK_KEY}') ?? 0);
  const RealDate = Date;
  globalThis.Date = class extends RealDate {
    constructor(...parts) {
      if (parts.length === 0) super(RealDate.now() + clockAhead);
      else super(...parts);
    }
    static now() {
      return RealDate.now() + clockAhead;
    }
  };
  const wait = globalThis.setTimeout;
  globalThis.setTimeout = (work, ms, ...parts) => wait(work, ms === 2500 ? 100 : ms, ...parts);
  globalThis.shown = [];
  // The reminder lies over the form. An identity check has a "Continue" of its own.
  setInterval(() => {
    const reminder = [...document.querySelectorAll('[role=dialog]')].find(({ textContent }) => ${TOLD.reminder}.test(textContent));
    const buttons = [...(reminder?.querySelectorAll('button, [role=button]') ?? [])];
    buttons.find(({ textContent }) => textContent === 'Continue')?.click();
  }, 100);
  new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      if (type === 'characterData') shown.push(target.data);
      for (const node of addedNodes) if (!['STYLE', 'SCRIPT'].includes(node.nodeName)) shown.push(node.textContent);
    }
  }).observe(document, { childList: true, subtree: true, characterData: true });
`;

const START = { member: /Hello, Ada/, guest: /Get rewarded for paying rent/ };

/** The app has found out that an earlier press went through, and shows its receipt in place of the checkout. */
export class ReceiptShown extends Error {}

/** The app on Ada's phone. */
export class Phone extends App {
  /** Stops `press` when this can be read. */
  receipt?: RegExp;
  /** All that `takeShown` has given, until somebody empties it. */
  taken = '';

  static async start(browser: Browser, url: string) {
    const context = await browser.newContext(PHONE);
    await context.addInitScript(PREPARE_PAGE);
    const phone = new Phone(await context.newPage(), url);
    phone.page.setDefaultTimeout(PATIENCE_MS);
    // They cost more than all the rest.
    const devTools = await context.newCDPSession(phone.page);
    await devTools.send('Network.enable');
    await devTools.send('Network.setBlockedURLs', { urls: ['*/-/pictures/*', '*/-/tiles/*', '*/-/card-art/*'] });
    // On a loaded machine a read may take too long.
    // A sheet comes after the page, which may have a button of the same name.
    const retry = phone.find('Try again').last();
    const press = () => retry.click({ timeout: 10_000 }).catch(() => {});
    await phone.page.addLocatorHandler(phone.page.getByText(/^We couldn’t load/).first(), press, { noWaitAfter: true });
    return phone;
  }

  /** The journeys look for accessibility barriers. */
  override async checkNewScreen() {}

  override async press(name: string | RegExp, role?: Parameters<App['press']>[1]) {
    const control = this.findReady(name, role);
    if (!this.receipt) return control.click();
    const receipt = this.page.getByText(this.receipt).filter({ visible: true }).first();
    await control.or(receipt).first().waitFor();
    if (await receipt.isVisible()) throw new ReceiptShown();
    // It can still take the button's place.
    const isReplaced = receipt.waitFor().then(
      () => true,
      () => false,
    );
    const pressing = control.click();
    pressing.catch(() => {});
    if (await Promise.race([pressing, isReplaced])) throw new ReceiptShown();
  }

  /** Ada opens the app, of which this phone has kept nothing. */
  async startAfresh(clockAhead: number) {
    const ada = DEMO_MEMBERS.find(({ id }) => id === ADA_ID);
    if (!ada) throw new Error('The demo world has no Ada');
    await storeSession(this.page, this.url, ada);
    await this.page.evaluate(`localStorage.clear(); localStorage.setItem('${CLOCK_KEY}', ${clockAhead})`);
    await this.waitForStoredSession();
    await this.reload();
  }

  /** Starts the app again, on its first screen. */
  override async reload() {
    await this.page.goto(this.url);
    // On a loaded machine the app may give up reading its session, and starts without one.
    for (let tries = 1; (await this.waitFor(START)) === 'guest'; tries += 1) {
      if (tries === 5) throw new Error('The app doesn’t find its session');
      await this.page.reload();
    }
  }

  async setClock(clockAhead: number) {
    await this.page.evaluate(`clockAhead = ${clockAhead}; localStorage.setItem('${CLOCK_KEY}', ${clockAhead})`);
  }

  /** Follows a link without loading the app again. */
  async follow(path: string) {
    await this.page.evaluate(
      `history.pushState(null, '', '${path}'); dispatchEvent(new PopStateEvent('popstate', { state: null }))`,
    );
  }

  /** All that can be read, a line for each text. */
  readScreen = () => this.page.evaluate('document.body.innerText') as Promise<string>;

  /** What has shown since the last call. From here on, `waitFor` sees only what is new. */
  async takeShown() {
    const text = (await this.page.evaluate('shown.splice(0).join(`\\n`)')) as string;
    this.taken += text;
    return text;
  }

  /** Whether the text has shown since the last `takeShown`. */
  hasShown = async (text: RegExp) => text.test((await this.page.evaluate('shown.join(`\\n`)')) as string);

  /** A toast that repeats one on screen isn't drawn anew, so `waitFor` would miss it. Other texts may stay for good. */
  async letToastsPass(text: RegExp) {
    const toast = this.page.getByText(text).filter({ visible: true }).first();
    // It stays while the pointer rests on it.
    await this.page.mouse.move(1, 1);
    await toast.waitFor({ state: 'hidden', timeout: 6000 }).catch(() => {});
  }

  /** Waits for the first of the texts to show, and gives its name. */
  async waitFor<Name extends string>(texts: Partial<Record<Name, RegExp>>): Promise<Name> {
    const patterns = Object.entries<RegExp | undefined>(texts).flatMap(([name, text]) =>
      text ? [[name, text.source]] : [],
    );
    const found = await this.page.waitForFunction(
      (all) => {
        const text = (globalThis as unknown as { shown: string[] }).shown.join('\n');
        return all.find(([, source]) => new RegExp(source ?? '').test(text))?.[0];
      },
      patterns,
      { polling: 100 },
    );
    return (await found.jsonValue()) as Name;
  }
}
