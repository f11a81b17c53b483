/** The program's mark in the icons' 256-point box: three courses of bricks that make a Z. */
export const markCourses = [
  'M52 44L204 44A12 12 0 0 1 216 56L216 84A12 12 0 0 1 204 96L52 96A12 12 0 0 1 40 84L40 56A12 12 0 0 1 52 44Z',
  'M134 108L196 108A6 6 0 0 1 200 118L126 148L60 148A6 6 0 0 1 56 138Z',
  'M52 160L204 160A12 12 0 0 1 216 172L216 200A12 12 0 0 1 204 212L52 212A12 12 0 0 1 40 200L40 172A12 12 0 0 1 52 160Z',
] as const;

/** A brick seen from the front: its top face, then its front. */
export const brickFaces = [
  'M60 72L196 72A8 8 0 0 1 203 76L224 112L32 112L53 76A8 8 0 0 1 60 72Z',
  'M32 120L224 120L224 176A12 12 0 0 1 212 188L44 188A12 12 0 0 1 32 176Z',
] as const;

export const shieldPath =
  'M128 24L208 52A12 12 0 0 1 216 64L216 124C216 180 176 216 128 234C80 216 40 180 40 124L40 64A12 12 0 0 1 48 52Z';

/** A round table with one chair. */
export const tablePath =
  'M72 128A80 80 0 1 1 232 128A80 80 0 1 1 72 128ZM152 104A24 24 0 1 0 152 152A24 24 0 1 0 152 104ZM8 128A22 22 0 1 1 52 128A22 22 0 1 1 8 128Z';
