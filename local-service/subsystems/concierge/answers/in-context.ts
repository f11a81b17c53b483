import { PARTY } from './dining.ts';
import { normalize } from './merchants.ts';
import { CLOCK_TIME } from './when.ts';

const DAY = /\b(today|tonight|tomorrow|weekend|(sun|mon|tues|wednes|thurs|fri|satur)day)\b/;
const PART_OF_DAY = /\b(morning|brunch|lunch|noon|afternoon|evening|tonight|dinner)\b/;
/** What a question says of when, and for how many. */
const DETAILS = [DAY, PART_OF_DAY, CLOCK_TIME, PARTY];

const AROUND = /\b(and|ok|or|then|what about|how about|for|at|on|in|the|this|people|guests|of us|instead)\b/;
const DETAILS_AND_AROUND = new RegExp([...DETAILS, AROUND].map(({ source }) => source).join('|'), 'g');

const saysOnlyDetails = (text: string) =>
  DETAILS.some((detail) => detail.test(text)) && !/\w/.test(text.replace(DETAILS_AND_AROUND, ''));

export const THANKS = /^((ok(ay)?|cool|great|perfect)\W+)*(thanks|thank you)\b/;
const PRAISE =
  /(a lot|again|so|very|much|that|this|it|s|is|was|looks|sounds|helps|great|good|perfect|awesome|for|your|help)/;
/** Between a question and what follows it up, it changes nothing. */
const ONLY_THANKS = new RegExp(`${THANKS.source}(\\W+${PRAISE.source})*\\W*$`);

/**
 * What the last of a member's messages asks, as answerers read it. "What about Saturday?" goes on from the question
 * before, and "Book the second one" keeps its day, time and number of people.
 */
export function inContext(messages: readonly string[]): string {
  const text = normalize((messages.at(-1) ?? '').trim()).replace('make it', 'for');
  const isPick = /\bthe (first|second|third)\b/.test(text);
  const earlier = messages.slice(0, -1).filter((message) => !ONLY_THANKS.test(normalize(message.trim())));
  if (earlier.length === 0 || !(isPick || saysOnlyDetails(text))) return text;
  const before = inContext(earlier);
  const isNamed = (detail: RegExp) => detail.test(text);
  if (isPick) {
    const kept = DETAILS.flatMap((detail) => (isNamed(detail) ? [] : (detail.exec(before)?.[0] ?? [])));
    return [text, ...kept].join(' ');
  }
  return `${DETAILS.filter(isNamed).reduce((question, detail) => question.replace(detail, ''), before)} ${text}`;
}
