import { onRetryFailed } from '@platform/connectivity/failed-requests';
import { useSyncExternalStore } from 'react';
import { drawings as first } from './drawings/first';
import type { IconToken } from './icon-token';
import { sheetOf } from './sheet-of';
import { loadSheet, readSheet } from './sheets';

/** Drawn for a token that we have no drawing for: a quiet ring that keeps the place. */
export const NEUTRAL_MARK =
  'M128 28a100 100 0 1 0 100 100A100 100 0 0 0 128 28Zm0 184a84 84 0 1 1 84-84a84 84 0 0 1-84 84Z';

const reported = new Set<string>();

function unknown(token: string): string {
  if (__DEV__ && !reported.has(token)) {
    reported.add(token);
    console.warn(`No icon is drawn for "${token}".`);
  }
  return NEUTRAL_MARK;
}

const sheetNameOf = (token: string) => `${token.slice(token.lastIndexOf('-') + 1)}-${sheetOf(token)}`;

const shown = new Map<IconToken, string>();

/** The path of a token; nothing while its sheet is still on the way. */
function readDrawing(token: IconToken): string | undefined {
  const known = first[token] ?? shown.get(token);
  if (known) return known;
  const sheet = readSheet(sheetNameOf(token));
  const drawing = sheet && (sheet[token] ?? unknown(token));
  if (drawing) shown.set(token, drawing);
  return drawing;
}

const waiting = new Set<() => void>();
const asked = new Set<string>();

function askFor(sheet: string) {
  if (asked.has(sheet)) return;
  asked.add(sheet);
  loadSheet(sheet).then(
    () => {
      for (const redraw of [...waiting]) redraw();
    },
    // A lost connection must not blank the icons for good: the next one that is drawn asks again, or its return does.
    () => {
      asked.delete(sheet);
      const stop = onRetryFailed(() => {
        stop();
        askFor(sheet);
      });
    },
  );
}

const followNothing = () => () => {};

export function useDrawing(token: IconToken): string | undefined {
  const follow = (redraw: () => void) => {
    askFor(sheetNameOf(token));
    waiting.add(redraw);
    return () => void waiting.delete(redraw);
  };
  const isLate = readDrawing(token) === undefined;
  return useSyncExternalStore(isLate ? follow : followNothing, () => readDrawing(token));
}
