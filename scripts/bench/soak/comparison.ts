import type { ServiceControl } from '../../../journeys/lib/control.ts';
import type { Entry } from '../../../local-service/subsystems/books/types.ts';
import { agrees, type Cost, costOf, isForCurrentHome, readEntries } from './books.ts';
import type { Kind } from './kinds.ts';
import type { Told } from './told.ts';

/** What the member wants once, however many presses it takes. */
export interface Wish {
  kind: Kind;
  amount: number;
  made: Entry[];
  /** What has happened, for the report of a violation. */
  steps: string[];
}

export const VIOLATIONS = ['made twice', 'unlike the button', 'reported wrongly', 'without an end'] as const;
export type Violation = (typeof VIOLATIONS)[number];

export interface Press {
  /** What the last screen stated. */
  promised: Cost;
  told: Told;
  /** Absent unless a receipt showed. */
  receipt?: Cost;
  /** Another home was current on the service. */
  isAway: boolean;
}

/** Holds what the member was shown against the service's books. */
export class Comparison {
  private known = new Set<string>();
  // By path, since a checkout also knows of what was paid with another method.
  /** What was carried out without the member having been told so. */
  private readonly untold = new Map<string, Entry[]>();
  /** Where a press with an unknown outcome has done nothing. */
  private readonly lost = new Set<string>();
  /** What the app may tell of once more: its notice may have passed too quickly to be read, or named another one. */
  private readonly glimpsed = new Map<string, Entry[]>();

  constructor(
    private readonly service: ServiceControl,
    private readonly report: (wish: Wish, violation: Violation, details: string) => void,
  ) {}

  /** Whether the app may still say by itself what became of an earlier press. */
  isNewsPossible = (path: string) => [this.untold, this.lost, this.glimpsed].some((paths) => paths.has(path));

  /** Takes what the books have gained since the last call. */
  async learn(): Promise<Entry[]> {
    const added = (await readEntries(this.service)).filter(({ id }) => !this.known.has(id));
    for (const { id } of added) this.known.add(id);
    return added;
  }

  startAfresh() {
    this.known = new Set();
    this.untold.clear();
    this.lost.clear();
    this.glimpsed.clear();
    return this.learn();
  }

  async judgePress(wish: Wish, press: Press) {
    const { made } = wish;
    const { path } = wish.kind;
    const { promised, told, receipt, isAway } = press;
    const added = await this.learn();
    made.push(...added);
    const report = (violation: Violation) =>
      this.report(
        wish,
        violation,
        JSON.stringify({ ...press, added: added.map((it) => [it.description, costOf(it)]) }),
      );

    if (added.length > 0 && made.length > 1) report('made twice');
    for (const entry of added) {
      const isAtHome = entry.category !== 'RENT' || (await isForCurrentHome(this.service, entry)) !== isAway;
      if (!agrees(entry, promised) || !isAtHome) report('unlike the button');
    }

    const untold = this.untold.get(path) ?? [];
    const glimpsed = this.glimpsed.get(path) ?? [];
    if (told === 'unknown') {
      this.untold.set(path, [...untold, ...added]);
      if (added.length === 0) this.lost.add(path);
      return;
    }
    // A repeated wish is answered by what an earlier press has done.
    const entry = told === 'receipt' ? (added[0] ?? untold.findLast((it) => agrees(it, promised))) : undefined;
    if (told === 'receipt') {
      if (!entry || !receipt || !agrees(entry, receipt)) report('reported wrongly');
    } else if (added.length > 0 || (told === 'went through earlier' && untold.length + glimpsed.length === 0)) {
      report('reported wrongly');
    }
    if (told !== 'receipt' && told !== 'went through earlier') return;
    this.untold.delete(path);
    this.glimpsed.set(path, [...glimpsed, ...untold.filter((it) => it !== entry)]);
  }

  /** The app has said by itself what became of an earlier press. */
  judgeNews(wish: Wish, isCalledMade: boolean, receipt: Cost = {}) {
    const { made } = wish;
    const { path } = wish.kind;
    const entries = [...made, ...(this.untold.get(path) ?? []), ...(this.glimpsed.get(path) ?? [])];
    const isRight = isCalledMade ? entries.some((entry) => agrees(entry, receipt)) : this.lost.has(path);
    if (!isRight) this.report(wish, 'reported wrongly', `News: ${JSON.stringify({ isCalledMade, receipt })}`);
    if (!isCalledMade) return;
    this.untold.delete(path);
    this.glimpsed.set(path, entries);
  }
}
