import { screenCard } from '../cards.ts';
import type { Answerer } from './types.ts';

export const ONE_MOMENT = ['One moment…'];

/** An answer that only shows the way to a screen. */
export const pointTo = (
  topic: string,
  matches: RegExp,
  text: string,
  icon: string,
  label: string,
  path: string,
): Answerer => ({
  topic,
  matches,
  thinking: ONE_MOMENT,
  reply: () => ({ text, cards: [screenCard({ title: topic, icon }, label, path)] }),
});
