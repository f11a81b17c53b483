import type { GlyphName } from './drawings/names';

export type IconWeight = 'regular' | 'bold' | 'fill';
export type KnownIconToken = `${GlyphName}-${IconWeight}`;

/** Tokens also come with content and service data, so any text is taken; known ones are offered while typing. */
export type IconToken = KnownIconToken | (string & {});
