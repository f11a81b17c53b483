import type { World } from '../../kit/world.ts';
import type { Entry } from './types.ts';

type Regular = Pick<Entry, 'description' | 'category' | 'merchantId'> & { typicalCents: number };

/** Where the demo members' past card purchases were made. */
export const regularsOf = (_world: World): Regular[] => [
  { description: 'Osteria Lina', category: 'DINING', typicalCents: 72_00 },
  { description: 'Lina’s Pantry', category: 'GROCERY', typicalCents: 54_00 },
  { description: 'Form Pilates', category: 'FITNESS', typicalCents: 38_00 },
];
