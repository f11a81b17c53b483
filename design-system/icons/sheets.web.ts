/*
 * Fetches sheets of drawings on demand in a browser: readSheet gives undefined until loadSheet has
 * finished for a known name, and an empty table for an unknown one.
 */
import { sheets } from './drawings/sheets';
import type { Drawings } from './sheets';

const loaded = new Map<string, () => Drawings>();

export function readSheet(name: string): Drawings | undefined {
  return name in sheets ? loaded.get(name)?.() : {};
}

export async function loadSheet(name: string) {
  const { readDrawings } = await sheets[name as keyof typeof sheets]();
  loaded.set(name, readDrawings);
}
