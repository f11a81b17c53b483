/*
 * Loads the icon table of a weight on demand in a browser; readTable can't wait, so it gives
 * undefined until loadTable has finished for that weight.
 */
import type { IconWeight } from './icon-token';

type Drawings = Record<string, string>;

const files = {
  regular: () => import('./drawings/regular'),
  bold: () => import('./drawings/bold'),
  fill: () => import('./drawings/fill'),
};

const loaded: Partial<Record<IconWeight, Drawings>> = {};

export const readTable = (weight: IconWeight): Drawings | undefined => loaded[weight];

export async function loadTable(weight: IconWeight): Promise<Drawings> {
  const { drawings } = await files[weight]();
  loaded[weight] = drawings;
  return drawings;
}
