import type { Browser } from 'playwright-core';
import { ServiceControl } from '../../../journeys/lib/control.ts';
import { ADA } from '../../../journeys/sign-in/steps.ts';
import { DAY_MS, MINUTE_MS } from '../../../local-service/kit/clock.ts';
import type { Cost } from './books.ts';
import { Comparison, type Violation, type Wish } from './comparison.ts';
import { OtherPhone } from './elsewhere.ts';
import { KINDS, type Kind } from './kinds.ts';
import { PATIENCE_MS, Phone, ReceiptShown } from './phone.ts';
import type { Random } from './random.ts';
import { CLOSE, GO_ON, NOTICES, TOLD, type Told } from './told.ts';
import { armTrouble } from './trouble.ts';

/** The world begins anew this often, before the member runs out of points and money. */
const ROUND_SIZE = 10;
const MOST_TRIES = 4;
/** The app tells once more what was on screen for a moment only. */
const READING_MS = 2000;
/** After these the member still doesn't have what they want. */
const UNFINISHED: string[] = ['not sent', 'check given up', 'refused', 'unknown'];

export interface SoakOptions {
  browser: Browser;
  url: string;
  random: Random;
  /** Whatever happens on the way, for the statistics. */
  onEvent: (event: string) => void;
  onViolation: (violation: Violation, details: string) => void;
}

/**
 * One member at one phone who pays and spends, while requests get lost, another phone spends the same money, the home
 * is switched, midnight passes and identity checks come. After every press, what the button said, what the member was
 * told and what the service's books hold are compared.
 */
export class Soak {
  private readonly service: ServiceControl;
  private readonly otherPhone: OtherPhone;
  private readonly comparison: Comparison;
  private readonly random: Random;
  private clockAhead = 0;
  /** Another home is current on the service. */
  private isAway = false;

  private constructor(
    private readonly phone: Phone,
    private readonly options: SoakOptions,
  ) {
    this.random = options.random;
    this.service = new ServiceControl(phone.url);
    this.otherPhone = new OtherPhone(phone.url, this.random);
    this.comparison = new Comparison(this.service, (wish, violation, details) => this.fail(wish, violation, details));
  }

  static start = async (options: SoakOptions) => new Soak(await Phone.start(options.browser, options.url), options);

  async run(submissions: number) {
    let isFresh = false;
    for (let done = 0; done < submissions; done += 1) {
      const kind = this.random.pick(KINDS);
      const wish: Wish = { kind, amount: kind.drawAmount(this.random), made: [], steps: [] };
      try {
        if (!isFresh || done % ROUND_SIZE === 0) await this.startRound();
        isFresh = true;
        await this.fulfill(wish);
      } catch (error) {
        const screen = await this.phone.readScreen().catch(() => 'no screen');
        this.fail(wish, 'without an end', `${error}\n${screen.replaceAll(/\n+/g, ' | ')}`);
        isFresh = false;
      }
      this.options.onEvent('submission');
    }
  }

  private fail({ kind, amount, steps }: Wish, violation: Violation, details: string) {
    this.options.onViolation(violation, `${kind.name} of ${amount} (${steps.join(', ')})\n${details}`);
  }

  private note(wish: Wish, event: string) {
    wish.steps.push(event);
    this.options.onEvent(event);
  }

  /** On an evening, often the last of a month. */
  private async startRound() {
    await this.service.clearFaults();
    await this.service.reset();
    const evening = new Date();
    if (this.random.chance(0.5)) evening.setUTCMonth(evening.getUTCMonth() + 1, 1);
    else evening.setTime(evening.getTime() + this.random.between(1, 20) * DAY_MS);
    // Ten minutes to midnight in New York's winter.
    evening.setUTCHours(4, 50, 0, 0);
    await this.moveClock(evening.getTime() - Date.now());
    await this.phone.startAfresh(this.clockAhead);
    this.isAway = false;
    await this.comparison.startAfresh();
  }

  private async moveClock(ahead: number) {
    this.clockAhead = ahead;
    await this.service.setClock(new Date(Date.now() + ahead));
  }

  /** What happens without the app's knowledge. */
  private async disturb(wish: Wish) {
    // What is left of an earlier press's trouble would meet the other phone.
    await this.service.clearFaults();
    const happening = this.random.pick(['spend', 'spend', 'home', 'midnight', 'day'] as const);
    if (happening === 'spend') {
      this.note(wish, await this.otherPhone.spend());
    } else if (happening === 'home') {
      this.note(wish, 'home switched');
      await this.otherPhone.leaveHome();
      this.isAway = true;
    } else {
      this.note(wish, happening === 'day' ? 'a day passed' : 'midnight passed');
      await this.moveClock(this.clockAhead + (happening === 'day' ? DAY_MS : 15 * MINUTE_MS));
      await this.phone.setClock(this.clockAhead);
    }
    await this.comparison.learn();
  }

  private async returnHome() {
    if (!this.isAway) return;
    await this.otherPhone.returnHome();
    this.isAway = false;
    // The app may have followed the switch, and would follow this one in the middle of the next payment.
    await this.phone.reload();
  }

  /** Presses until the member has it, knows that they don't, or gives up. */
  private async fulfill(wish: Wish) {
    let isReviewOpen = false;
    for (let tries = 0; tries < MOST_TRIES; tries += 1) {
      const hasReview: boolean = isReviewOpen || (await this.review(wish));
      const told: string = hasReview ? await this.press(wish) : 'receipt by itself';
      this.note(wish, told);
      // What the app has looked up by itself.
      const isFound = told === 'notice' || told === 'receipt by itself' || (await this.phone.hasShown(TOLD.unknown));
      if (isFound && told !== 'unknown') await this.phone.page.waitForTimeout(READING_MS);
      await this.closeNotice();
      if (!UNFINISHED.includes(told) || this.random.chance(0.2)) break;
      isReviewOpen = !this.isAway && told !== 'unknown' && this.random.chance(0.6);
      if (!isReviewOpen && this.random.chance(0.3) && (await this.payOtherFeature(wish))) break;
    }
    await this.service.clearFaults();
    // A receipt on which the app is closed may come back, as if nobody had read it.
    await this.phone.follow('/account');
    await this.returnHome();
  }

  /** It would lie over the next screen. The app takes it away by itself when the outcome becomes known. */
  private async closeNotice() {
    const close = this.phone.find(CLOSE).first();
    if (await close.isVisible()) await close.click({ timeout: 10_000 }).catch(() => {});
  }

  /** Something else is paid before the next try. Returns whether the app has said meanwhile that this one went through. */
  private async payOtherFeature(wish: Wish): Promise<boolean> {
    // One of which nothing is open, since a notice about that would be taken for one about this wish.
    const kinds = KINDS.filter(({ path }) => path !== wish.kind.path && !this.comparison.isNewsPossible(path));
    if (kinds.length === 0) return false;
    const kind = this.random.pick(kinds);
    this.note(wish, `meanwhile ${kind.name}`);
    const other: Wish = { kind, amount: kind.drawAmount(this.random), made: [], steps: [] };
    await this.service.clearFaults();
    this.phone.taken = '';
    await this.review(other);
    await this.pressButton(other);
    await this.closeNotice();
    await this.phone.follow('/account');
    await this.phone.takeShown();
    const isCalledMade = NOTICES.made.test(this.phone.taken);
    if (!wish.steps.includes('unknown') || !(isCalledMade || NOTICES.failed.test(this.phone.taken))) return false;
    this.comparison.judgeNews(wish, isCalledMade);
    return isCalledMade;
  }

  /** Goes to the last screen. Returns false if the app shows the receipt of an earlier press instead. */
  private async review(wish: Wish): Promise<boolean> {
    const { kind, amount, steps } = wish;
    await this.returnHome();
    if (steps.length > 0 && this.random.chance(0.5)) {
      this.note(wish, 'reload');
      await this.phone.reload();
    }
    // The last screen may still be open from the try before.
    await this.phone.follow('/account');
    this.phone.receipt = steps.includes('unknown') ? kind.receipt : undefined;
    try {
      await kind.review(this.phone, amount);
      return true;
    } catch (error) {
      if (!(error instanceof ReceiptShown)) throw error;
      this.comparison.judgeNews(wish, true, await this.readCost(kind.readReceipt));
      return false;
    } finally {
      this.phone.receipt = undefined;
    }
  }

  private async press(wish: Wish): Promise<Told | 'notice'> {
    if (wish.steps.includes('refused')) await this.phone.letToastsPass(TOLD.refused);
    await this.findButton(wish);
    if (this.random.chance(0.4)) await this.disturb(wish);
    const trouble = await armTrouble(this.service, wish.kind, this.random);
    if (trouble) this.note(wish, trouble);
    return this.pressButton(wish);
  }

  private async findButton({ kind }: Wish) {
    const button = this.phone.findReady(kind.button);
    await button.and(this.phone.page.locator(':not([aria-disabled=true]):not([disabled])')).waitFor();
    return button;
  }

  private async pressButton(wish: Wish): Promise<Told | 'notice'> {
    const { kind, steps } = wish;
    const button = await this.findButton(wish);
    const promised = await this.readCost(kind.readReview);

    // Also what showed and went away since the try before, such as a receipt that came late.
    const shown = await this.phone.takeShown();
    const isCalledMade = NOTICES.made.test(shown) || kind.receipt.test(shown);
    if (steps.includes('unknown') && (isCalledMade || NOTICES.failed.test(shown))) {
      this.comparison.judgeNews(wish, isCalledMade);
      return 'notice';
    }

    if (kind.isSwiped) await button.press('Enter');
    else await button.click({ clickCount: this.random.chance(0.3) ? 2 : 1 });
    const told = await this.answerQuestions(wish);
    const receipt = told === 'receipt' ? await this.readCost(kind.readReceipt) : undefined;
    await this.comparison.judgePress(wish, { promised, told, receipt, isAway: this.isAway });
    return told;
  }

  /** Goes on until the app has said how the press ended. */
  private async answerQuestions(wish: Wish): Promise<Told> {
    let texts: Partial<Record<Told, RegExp>> = { receipt: wish.kind.receipt, ...TOLD };
    const end = Date.now() + PATIENCE_MS;
    while (Date.now() < end) {
      const told = await this.phone.waitFor(texts);
      if (told === 'unknown' && !(await this.isLeftOpen())) continue;
      if (told === 'identity') {
        await this.phone.takeShown();
        await this.proveIdentity(wish);
        // Its first screen shows once more on the way back.
        texts = { ...texts, identity: undefined };
        continue;
      }
      if (told === 'reminder') {
        texts = { ...texts, reminder: undefined };
        // Its sheet takes the focus, and with it a press of Enter that comes at that moment.
        if (!(await this.isHeard(wish, texts))) await this.phone.findReady(wish.kind.button).press('Enter');
        continue;
      }
      const isQuestion = told === 'question' || told === 'earlier one open';
      // It may be about this very wish, which the member doesn't want twice.
      if (!isQuestion || wish.steps.includes('unknown')) return told;
      this.note(wish, told);
      await this.phone.takeShown();
      await this.phone.press(GO_ON);
    }
    throw new Error('The app doesn’t say how the press ended');
  }

  /** Whether the app has done something about the press: a heard one keeps the button busy until its outcome shows. */
  private async isHeard({ kind }: Wish, texts: Partial<Record<Told, RegExp>>): Promise<boolean> {
    const button = this.phone.findReady(kind.button);
    const isBack = await button.waitFor({ timeout: 10_000 }).then(
      () => true,
      () => false,
    );
    const outcomes = Object.values(texts).flatMap((text) => (text ? [text.source] : []));
    return !isBack || (await this.phone.hasShown(new RegExp(outcomes.join('|'))));
  }

  /**
   * Whether the screen leaves it at an unknown outcome. The notice of an earlier press also shows on the screen below
   * this one, and here until the receipt opens.
   */
  private async isLeftOpen(): Promise<boolean> {
    for (let reads = 0; reads < 3; reads += 1) {
      await this.phone.page.waitForTimeout(300);
      const screen = await this.phone.readScreen();
      if (TOLD['went through earlier'].test(screen)) return false;
      // A notice that has looked the press up by now is read at the next try.
      if (![TOLD.unknown, NOTICES.made, NOTICES.failed].some((text) => text.test(screen))) return false;
    }
    return true;
  }

  private async proveIdentity(wish: Wish) {
    if (this.random.chance(0.5)) await this.disturb(wish);
    if (this.random.chance(0.3)) {
      await this.phone.press('Close');
      return;
    }
    await this.phone.press('Enter my password');
    await this.phone.page.getByRole('textbox', { name: 'Password', exact: true }).fill(ADA.password);
    await this.phone.press('Continue');
  }

  /** The amounts may arrive after the rest of the screen. */
  private async readCost(read: Kind['readReview']): Promise<Cost> {
    const end = Date.now() + 10_000;
    for (;;) {
      const cost = read(await this.phone.readScreen());
      const amounts = Object.values(cost);
      if (amounts.length === 0 || amounts.some((amount) => amount > 0) || Date.now() > end) return cost;
      await this.phone.page.waitForTimeout(50);
    }
  }
}
