export const ownGlyphs = {};
