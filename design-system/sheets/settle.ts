/** What a list sheet remembers between two rests. */
export interface SettleMemory {
  index: number;
  isOpen: boolean;
  /** Has ever rested above its lowest detent. */
  hasRisen: boolean;
}

export interface Settlement {
  memory: SettleMemory;
  event?: 'opened' | 'closed';
  /** What listeners hear: the detent, or -1 when the sheet counts as closed. */
  index: number;
  isBelowTop: boolean;
}

export const UNSETTLED: SettleMemory = { index: -1, isOpen: false, hasRisen: false };

export function settle(
  memory: SettleMemory,
  settledIndex: number,
  topIndex: number,
  closeAtLowestDetent: boolean,
): Settlement {
  const index = Math.max(0, Math.min(settledIndex, topIndex));
  const isClosed = settledIndex < 0 || (closeAtLowestDetent && index === 0 && memory.hasRisen);
  const next = { index, isOpen: !isClosed, hasRisen: memory.hasRisen || index > 0 };
  const settlement: Settlement = { memory: next, index: isClosed ? -1 : index, isBelowTop: index < topIndex };
  if (next.isOpen !== memory.isOpen) settlement.event = next.isOpen ? 'opened' : 'closed';
  return settlement;
}
