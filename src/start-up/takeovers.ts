/** A screen that greets the member right after the start, such as the news of a card that arrived. */
export interface Takeover {
  isDue(): boolean;
  show(): void;
}

/** The first that is due is shown; one line a feature. */
const takeovers: readonly Takeover[] = [];

export function showDueTakeover() {
  takeovers.find((takeover) => takeover.isDue())?.show();
}
