import { getCurrentMemberId, useCurrentMemberId } from '@core/features/auth/current-member';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

/** A split rent: the partner has charged the member, and the service hasn't taken it yet. */
export interface Settlement {
  livbleSessionId: string;
  settlementId: string;
}

interface StoredSettlement extends Settlement {
  memberId?: string;
}

const KEY = 'livble-open-settlements';

// Kept across sign-outs, like open submissions: without it the rent would be due again.
const readAll = () => zelkStorage.getObject<StoredSettlement[]>(KEY) ?? [];

const othersThan = ({ settlementId }: Settlement) => readAll().filter((open) => open.settlementId !== settlementId);

export const keepSettlement = (settlement: Settlement) =>
  zelkStorage.setObject(KEY, [...othersThan(settlement), { ...settlement, memberId: getCurrentMemberId() }]);

export const removeSettlement = (settlement: Settlement) => zelkStorage.setObject(KEY, othersThan(settlement));

/** Of any member. */
export const hasOpenSettlements = () => readAll().length > 0;

export const getOpenSettlements = (): Settlement[] =>
  readAll().filter(({ memberId }) => memberId === getCurrentMemberId());

export function useOpenSettlements(): Settlement[] {
  const [stored = []] = useZelkObject<StoredSettlement[]>(KEY);
  const current = useCurrentMemberId();
  return stored.filter(({ memberId }) => memberId === current);
}
