/** The same run again for the same seed. */
export class Random {
  constructor(private state: number) {}

  next(): number {
    // `>>> 0` keeps the state unsigned, so the quotient is at least 0 and below 1.
    this.state = (Math.imul(this.state, 1_664_525) + 1_013_904_223) >>> 0;
    return this.state / 2 ** 32;
  }

  chance = (share: number) => this.next() < share;
  pick = <Item>(items: readonly Item[]) => items[Math.floor(this.next() * items.length)] as Item;
  /**
   * Both ends can come up: between(1, 20) gives 1 to 20.
   */
  between = (least: number, most: number) => least + Math.floor(this.next() * (most - least + 1));
}
