import { sheets } from './drawings/sheets';

export type Drawings = Record<string, string>;

/** On phones the drawings are part of the one bundle and only need to be read. */
export function readSheet(name: string): Drawings | undefined {
  return name in sheets ? sheets[name as keyof typeof sheets]().readDrawings() : {};
}

export const loadSheet = async (name: string) => readSheet(name);
