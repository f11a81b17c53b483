import type { ConciergePickupRecord } from '@core/features/concierge/types';
import type { ConciergePickup } from '../types';

/** A merchant to talk about, with the questions that the chat suggests for it. */
export const toConciergePickup = (pickup: ConciergePickupRecord, prompts: string[] = []): ConciergePickup => ({
  pickup,
  prompts: prompts.map((text) => ({ id: text, text, category: 'pickup' })),
});
