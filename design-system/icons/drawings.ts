import { useSyncExternalStore } from 'react';
import { drawings as first } from './drawings/first';
import type { IconToken, IconWeight } from './icon-token';
import { loadTable, readTable } from './tables';

/** Drawn for a token that we have no drawing for: a quiet ring that keeps the place. */
export const NEUTRAL_MARK =
  'M128 28a100 100 0 1 0 100 100A100 100 0 0 0 128 28Zm0 184a84 84 0 1 1 84-84a84 84 0 0 1-84 84Z';

const reported = new Set<string>();

function weightOf(token: string): IconWeight | undefined {
  const end = token.slice(token.lastIndexOf('-') + 1);
  return end === 'regular' || end === 'bold' || end === 'fill' ? end : undefined;
}

function unknown(token: string): string {
  if (__DEV__ && !reported.has(token)) {
    reported.add(token);
    console.warn(`No icon is drawn for "${token}".`);
  }
  return NEUTRAL_MARK;
}

/** The path of a token; nothing while its table is still on the way. */
function readDrawing(token: IconToken): string | undefined {
  const known = first[token];
  if (known) return known;
  const weight = weightOf(token);
  if (!weight) return unknown(token);
  const table = readTable(weight);
  return table && (table[token] ?? unknown(token));
}

const waiting = new Set<() => void>();
const asked = new Map<IconWeight, Promise<unknown>>();

function askFor(weight: IconWeight) {
  if (asked.has(weight)) return;
  const answer = loadTable(weight)
    .then(() => {
      for (const redraw of [...waiting]) redraw();
    })
    // A lost connection must not blank the icons for good: the next one that is drawn asks again.
    .catch(() => asked.delete(weight));
  asked.set(weight, answer);
}

const nothingToFollow = () => () => {};

export function useDrawing(token: IconToken): string | undefined {
  const weight = weightOf(token);
  const isLate = weight !== undefined && readDrawing(token) === undefined;
  const follow = (redraw: () => void) => {
    if (weight) askFor(weight);
    waiting.add(redraw);
    return () => void waiting.delete(redraw);
  };
  return useSyncExternalStore(isLate ? follow : nothingToFollow, () => readDrawing(token));
}
