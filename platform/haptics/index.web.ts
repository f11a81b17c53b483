import type { HapticKind } from './types';

/** A browser's motor only buzzes, which feels like a call and not like a tap: nothing is better. */
export function triggerHaptic(_kind: HapticKind) {}
