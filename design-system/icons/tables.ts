import type { IconWeight } from './icon-token';

type Table = { drawings: Record<string, string> };

/** On phones the drawings are part of the one bundle and only need to be read. */
const tables: Record<IconWeight, () => Table> = {
  regular: () => require('./drawings/regular'),
  bold: () => require('./drawings/bold'),
  fill: () => require('./drawings/fill'),
};

export const readTable = (weight: IconWeight): Table['drawings'] | undefined => tables[weight]().drawings;
export const loadTable = async (weight: IconWeight) => tables[weight]().drawings;
