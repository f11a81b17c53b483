import { piece, type World } from '../../kit/world.ts';

export interface Activation {
  activatedAt: string;
  points: number;
}

/** Instant offers that members have activated, by member and offer. */
const activations = piece('instant-offers', (): Record<string, Record<string, Activation>> => ({}));

export function activationsOf(world: World, memberId: string): Record<string, Activation> {
  const all = activations(world);
  all[memberId] ??= {};
  return all[memberId];
}
