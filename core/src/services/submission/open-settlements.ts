import { getCurrentMemberId, useCurrentMemberId } from '@core/features/auth/current-member';
import { DAY_MS } from '@core/services/time/durations';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

/** A split rent: the partner has charged the member, and the service hasn't taken it yet. */
export interface Settlement {
  livbleSessionId: string;
  settlementId: string;
}

interface StoredSettlement extends Settlement {
  memberId?: string;
  /** Absent in what an older version has stored. */
  keptAt?: number;
}

const KEY = 'livble-open-settlements';

// Kept across sign-outs, like open submissions: without it the rent would be due again.
const readAll = () => zelkStorage.getObject<StoredSettlement[]>(KEY) ?? [];

const othersThan = ({ settlementId }: Settlement) => readAll().filter((open) => open.settlementId !== settlementId);

export function keepSettlement({ livbleSessionId, settlementId }: Settlement) {
  const { keptAt = Date.now() } = readAll().find((open) => open.settlementId === settlementId) ?? {};
  const kept = { livbleSessionId, settlementId, memberId: getCurrentMemberId(), keptAt };
  zelkStorage.setObject(KEY, [...othersThan(kept), kept]);
}

/** The service has had a day to take it, and somebody has to look into it. */
export const isStuck = ({ keptAt = 0 }: { keptAt?: number }) => Date.now() - keptAt > DAY_MS;

export const removeSettlement = (settlement: Settlement) => zelkStorage.setObject(KEY, othersThan(settlement));

/** Of any member. */
export const hasOpenSettlements = () => readAll().length > 0;

export const getOpenSettlements = (): (Settlement & { keptAt?: number })[] =>
  readAll().filter(({ memberId }) => memberId === getCurrentMemberId());

export function useOpenSettlements(): (Settlement & { keptAt?: number })[] {
  const [stored = []] = useZelkObject<StoredSettlement[]>(KEY);
  const current = useCurrentMemberId();
  return stored.filter(({ memberId }) => memberId === current);
}
