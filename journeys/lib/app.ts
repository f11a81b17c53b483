import type { Locator, Page } from 'playwright-core';
import { World } from '../../local-service/kit/world.ts';
import { MY_HOME_POP_UP } from '../../local-service/subsystems/residence/content.ts';
import { ADA_ID, members } from '../../local-service/subsystems/start/members.ts';
import { findBarriers } from './accessibility.ts';
import { storeSession } from './stored-session.ts';

type Role = Parameters<Page['getByRole']>[0];
type Name = string | RegExp;

const PATIENCE = 15_000;
/** The app tells once more what was on screen for a moment only. */
const READING_MS = 2000;

const HAS_STORED_SESSION = `new Promise((resolve) => {
  indexedDB.open('zelk-secure').onsuccess = ({ target: { result: database } }) => {
    database.transaction('items').objectStore('items').count('session').onsuccess = ({ target: { result } }) => {
      database.close();
      resolve(result > 0);
    };
  };
})`;

/** Where the browser build counts the dismissals of My Home's pop-up. */
export const POP_UP_COUNT_KEY = `zelk\\${MY_HOME_POP_UP.id}`;

/** The app as a member has it in the hand. */
export class App {
  /** What went wrong on the way and must not have. */
  readonly problems: string[] = [];
  private static hasCheckedHome = false;
  private readonly checked = new Set<string>();
  private readonly expected: RegExp[] = [];

  constructor(
    readonly page: Page,
    readonly url: string,
  ) {
    page.setDefaultTimeout(PATIENCE);
    page.on('pageerror', (error) => this.note(`Page error: ${error.stack ?? error}`));
    page.on('console', (message) => {
      if (message.type() !== 'error') return;
      // The browser itself reports every answer that is no success; those of the service are the journey's business.
      if (message.text().startsWith('Failed to load resource') && message.location().url.includes('/-/')) return;
      this.note(`Console error: ${message.text()}`);
    });
  }

  /** Console errors that belong to what the journey does. */
  expectError(pattern: RegExp) {
    this.expected.push(pattern);
  }

  /** Loads the app at a path, as a link or a typed address does. */
  async open(path: string) {
    await this.checkNewScreen();
    await this.page.goto(this.url + path);
    await this.hasDrawn();
  }

  async reload() {
    await this.page.reload();
    await this.hasDrawn();
  }

  private hasDrawn() {
    return this.page.waitForFunction('document.getElementById("root")?.innerText.trim()');
  }

  async goBack() {
    await this.checkNewScreen();
    await this.page.goBack();
  }

  find(name: Name, role: Role = 'button'): Locator {
    return this.page.getByRole(role, { name, exact: typeof name === 'string' }).filter({ visible: true });
  }

  /** The app ignores a press while the button is busy, and all keys while a sheet above it still closes. */
  findReady(name: Name, role: Role = 'button') {
    return this.find(name, role).and(this.page.locator(':not([aria-busy="true"], [inert] *)')).first();
  }

  /** What a button says once it can be pressed: before that, its amount may still change. */
  readButton(name: Name): Promise<string> {
    return this.findReady(name).innerText();
  }

  async press(name: Name, role: Role = 'button') {
    const control = this.findReady(name, role);
    await control.waitFor();
    await this.checkNewScreen();
    await control.click();
  }

  /**
   * Taps twice in the same place, whatever has come there meanwhile. As on a real screen, the second tap says when it was
   * made, not when a busy app got to it.
   */
  async pressDouble(name: Name) {
    const control = this.findReady(name);
    await control.click({ trial: true });
    const box = await control.boundingBox();
    if (!box) throw new Error(`${name} has no place on the screen.`);
    await this.page.evaluate(async ({ x, y, width, height }) => {
      const clientX = x + width / 2;
      const clientY = y + height / 2;
      const tap = { bubbles: true, pointerType: 'touch', detail: 1, clientX, clientY };
      // Sooner, the first tap would pass for the second one of what was pressed before.
      await new Promise((resolve) => setTimeout(resolve, 400));
      const first = new PointerEvent('click', tap);
      document.elementFromPoint(clientX, clientY)?.dispatchEvent(first);
      await new Promise((resolve) => setTimeout(resolve, 150));
      const second = new PointerEvent('click', tap);
      Object.defineProperty(second, 'timeStamp', { value: first.timeStamp + 150 });
      document.elementFromPoint(clientX, clientY)?.dispatchEvent(second);
    }, box);
  }

  /** Picks an outcome that a partner's stand-in folds under "Simulate". */
  async simulate(outcome: Name) {
    await this.press('Simulate');
    await this.press(outcome);
  }

  /** Opens the app as a member of the demo world who signed in earlier. The sign-in journeys press their way through. */
  async signIn(id = ADA_ID) {
    const member = members(new World()).find((candidate) => candidate.id === id);
    if (!member) throw new Error(`The demo world has no member ${id}.`);
    await this.checkNewScreen();
    await storeSession(this.page, this.url, member);
    await this.waitForStoredSession();
    await this.page.goto(this.url);
    await this.see(`Hello, ${member.firstName}`);
    // Nearly every journey starts on this screen; once a file is enough.
    if (App.hasCheckedHome) this.checked.add(this.path);
    App.hasCheckedHome = true;
  }

  /** The session is stored in the background, and a journey can reload faster than that. */
  async waitForStoredSession() {
    while (!(await this.page.evaluate(HAS_STORED_SESSION))) await this.page.waitForTimeout(20);
    // As for a returning member, the one-time pop-up stays out of the way.
    await this.page.evaluate((key) => localStorage.setItem(key, '1'), POP_UP_COUNT_KEY);
  }

  /** Waits until the address is this one. */
  async arriveAt(path: string) {
    await this.page.waitForURL((url) => url.pathname === path);
  }

  /** Types into the field with this label. */
  async fill(label: Name, text: string) {
    const field = this.page.locator('input, textarea, [contenteditable=true]');
    await this.page.getByLabel(label).and(field).filter({ visible: true }).first().fill(text);
  }

  /** Waits until the text can be read. */
  async see(text: Name) {
    await this.text(text).first().waitFor();
  }

  /** Reads the news of an earlier attempt, so that the same thing can be wanted once more. */
  async read(text: Name) {
    await this.see(text);
    await this.page.waitForTimeout(READING_MS);
  }

  async seeNoMore(text: Name) {
    await this.text(text).first().waitFor({ state: 'hidden' });
  }

  async isSeen(text: Name): Promise<boolean> {
    return (await this.text(text).count()) > 0;
  }

  /** Waits for the text. False where it has to be scrolled to, or lies under something else. */
  isInFront(text: Name): Promise<boolean> {
    return this.text(text).evaluate((found) => {
      const { left, top, height } = found.getBoundingClientRect();
      return found === found.ownerDocument.elementFromPoint(left + 2, top + height / 2);
    });
  }

  private text(text: Name) {
    return this.page.getByText(text).filter({ visible: true });
  }

  async isInSight(row: Locator): Promise<boolean> {
    return row.evaluateAll(([found]) => !!found && found.getBoundingClientRect().top > 0);
  }

  /** Scrolls the row's list to its end at once. A mouse wheel's scroll can come late, and undo what the list does next. */
  async scrollAway(row: Locator) {
    await row.hover();
    while (await this.isInSight(row)) {
      await row.evaluate((found) => {
        let list = found.parentElement;
        while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
        if (list) list.scrollTop = list.scrollHeight;
      });
      await this.page.waitForTimeout(50);
    }
  }

  async seeInSight(row: Locator) {
    while (!(await this.isInSight(row))) await this.page.waitForTimeout(50);
  }

  /** Every screen is checked once by itself, before the journey leaves it; call this for a sheet or another state. */
  async checkScreen(name = this.path) {
    this.checked.add(this.path);
    const barriers = await findBarriers(this.page);
    for (const barrier of barriers) this.note(`Barrier on ${name}: ${barrier}`);
  }

  async checkNewScreen() {
    const isPage = this.page.url().startsWith(this.url);
    if (isPage && !this.checked.has(this.path)) await this.checkScreen();
  }

  get path() {
    return new URL(this.page.url()).pathname;
  }

  private note(problem: string) {
    if (!this.expected.some((pattern) => pattern.test(problem))) this.problems.push(problem);
  }
}
